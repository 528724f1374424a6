"""How the journal fills. A player's journal value is the number, in this list, of the last level that he has won.

Only a scene's scripts can raise it, so the meta file of each level of the story holds `journal_scripts(name)`."""
from pieces.searching.tags import action, tag

# By the names of their files.
CHAPTER = ("intro", "chart_room", "fish_market", "tide_pools", "rope_loft", "rafters", "tea_house", "tiles",
           "chapel_window", "ferry_landing", "boat", "lighthouse")
WITHOUT_SCENE = ("tide_pools",)  # The next level writes their entry when it starts.


def journal_scripts(name, *finish_actions):
    """Nothing for a level outside the story. A scene has only one list of finish actions, so its own go in here."""
    if name not in CHAPTER:
        return ""
    number = CHAPTER.index(name)
    owed = tag("StartActions", action("journal", level=number - 1)) if CHAPTER[number - 1] in WITHOUT_SCENE else ""
    return owed + tag("FinishActions", *finish_actions, action("journal", level=number))
