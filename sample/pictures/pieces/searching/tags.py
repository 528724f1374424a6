"""The elements of a scene's files, as text."""
from xml.sax.saxutils import quoteattr


def tag(element, /, *children, **attributes):
    """Attributes that are None are left out; True is written as 1, a tuple with commas."""

    def text(value):
        if isinstance(value, tuple):
            return ",".join(map(text, value))
        return value if isinstance(value, str) else f"{value:g}"

    head = element + "".join(f" {key}={quoteattr(text(value))}" for key, value in attributes.items() if value is not None)
    body = "".join(f"  {row}\n" for row in "".join(children).splitlines())
    return f"<{head}>\n{body}</{element}>\n" if body else f"<{head}/>\n"


def action(keyword, *children, **attributes):
    return tag("Action", *children, name=keyword, **attributes)


def states(first, *later):
    """The things that show an object's states; "switchlayer" goes on to the next."""
    return tag("Layer", name=first, active=True) + "".join(tag("Layer", name=name) for name in later)


def completes(chore, **attributes):
    """Once its chore is done, the object has nothing more to offer, and the pointer ignores it."""
    return action("completetask", task=chore, **attributes) + action("objectstate", active=False)


def sounds(*names):
    return tag("Sounds", *(tag("Sound", id=name, path=f"sounds/{name}.ogg") for name in names))


def says(*messages):
    """What the player reads after a click on an object with empty hands: the first one whose condition holds. Each is a
    text's id, or a pair of that and its condition."""
    pairs = ((each, None) if isinstance(each, str) else each for each in messages)
    return tag("Messages", *(tag("Click", message=message, condition=condition, object="[none]") for message, condition in pairs))


def hint_waits(condition, message):
    """While the condition holds, a hint for the object costs nothing and says the message instead."""
    return tag("Hint", tag("Message", flags=condition, msg=message))


def done(*tasks):
    """The condition that all these tasks are completed."""
    return " and ".join(f"[{task}_completed]" for task in tasks)
