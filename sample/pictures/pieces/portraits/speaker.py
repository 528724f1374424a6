"""The files of somebody who speaks in dialogs: the still figure, and the patches with which it talks and blinks."""
from pieces.portraits.face import canvas, patch
from pieces.searching.tags import tag

GAPES = {"shut": 0, "ajar": 3.5, "half": 6.5, "open": 10}
LIDS = {"open": 0, "half": .5, "shut": 1}
PHRASES = ("ajar half ajar open half shut half ajar shut", "half open ajar half shut ajar open half ajar shut")


def speaker(name, paint, eyes, mouth, flip=False):
    """`paint(gape, shut)` gives the figure; `eyes` and `mouth` are the boxes (x, y, width, height) in which it changes."""
    if flip:
        eyes, mouth = ((300 - x - width, y, width, height) for x, y, width, height in (eyes, mouth))

    def animation(part, window, frames, fps, context=None, **pause):
        frames = frames.split()
        return tag("Anim", *(tag("frame", path=f"people/{name}/{part}_{frame}") for frame in frames),
                   tag("ComplexEffect", tag("Effect", name="animation", start=0, end=(len(frames) - .5) / fps, fps=fps), **pause),
                   offset=window[:2], context=context)

    still = f"people/{name}/still"
    groups = (tag("Anim", tag("frame", path=still), offset=(0, 0)),
              "".join(animation("mouth", mouth, phrase, 9, "talk") for phrase in PHRASES) + animation("mouth", mouth, "shut", 1),
              animation("eyes", eyes, "open half shut half open", 18, timeout=1.6, timeoutrand=2.5))
    return {f"{name}.xml": tag("Still", path=still) + tag("Animations", *(tag("Group", one) for one in groups)),
            f"{name}/still.png": canvas(paint(0, 0), flip),
            **{f"{name}/mouth_{key}.png": patch(paint(gape, 0), mouth, flip) for key, gape in GAPES.items()},
            **{f"{name}/eyes_{key}.png": patch(paint(0, shut), eyes, flip) for key, shut in LIDS.items()}}
