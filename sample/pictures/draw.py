"""Draws one picture of the game: draw.py SOURCE PICTURE.png [PIECES.d]

SOURCE is a Python file whose `svg` holds the picture. PIECES.d gets the files that it was put together from,
in the form that make reads."""
import pathlib
import runpy
import subprocess
import sys

source, picture, *pieces = map(pathlib.Path, sys.argv[1:])
svg = runpy.run_path(str(source))["svg"]
picture.parent.mkdir(parents=True, exist_ok=True)
subprocess.run(["rsvg-convert", "-o", picture], input=svg.encode(), check=True)
for file in pieces:
    file.parent.mkdir(parents=True, exist_ok=True)
    used = (module.__file__ for name, module in sys.modules.items() if name.startswith("pieces."))
    file.write_text(f"{picture}: {' '.join(sorted(used))}\n")
