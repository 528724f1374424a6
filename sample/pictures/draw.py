"""Draws pictures of the game: draw.py SOURCE FOLDER [DONE]

SOURCE is a Python file. It defines either `svg`, which becomes the PNG of the same name in FOLDER, or `files`, which
gives each file below FOLDER its content: an SVG for a name that ends in ".png", bytes or text for the others.
DONE.d lists the pieces that were used, in the form that make reads."""
import pathlib
import runpy
import sys

from pieces.render import render

source, folder, *done = map(pathlib.Path, sys.argv[1:])
made = runpy.run_path(str(source))
for name, content in (made.get("files") or {source.stem + ".png": made["svg"]}).items():
    if isinstance(content, str):
        content = render(content) if name.endswith(".png") else content.encode()
    (folder / name).parent.mkdir(parents=True, exist_ok=True)
    (folder / name).write_bytes(content)
for file in done:
    file.parent.mkdir(parents=True, exist_ok=True)
    used = filter(None, (module.__file__ for name, module in sys.modules.items() if name.startswith("pieces.")))
    pathlib.Path(f"{file}.d").write_text(f"{file}: {' '.join(sorted(used))}\n")
    file.touch()
