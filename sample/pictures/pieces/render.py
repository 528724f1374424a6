"""From SVG to PNG. What was drawn once is kept in build/drawn, so that a changed piece redraws only where it shows."""
import base64
import hashlib
import os
import pathlib
import struct
import subprocess

DRAWN = pathlib.Path(__file__).parents[3] / "build/drawn"


def render(svg):
    """The bytes of the PNG."""
    kept = DRAWN / (hashlib.sha1(svg.encode()).hexdigest() + ".png")
    if not kept.exists():
        DRAWN.mkdir(parents=True, exist_ok=True)
        fresh = kept.with_suffix(f".{os.getpid()}")
        subprocess.run(["rsvg-convert", "-o", fresh], input=svg.encode(), check=True)
        fresh.rename(kept)
    return kept.read_bytes()


def drawn(svg):
    """The finished picture as a part of another: quick to cut up, and its blurs are whole up to the cut."""
    png = render(svg)
    width, height = struct.unpack(">II", png[16:24])
    return f'<image width="{width}" height="{height}" href="data:image/png;base64,{base64.b64encode(png).decode()}"/>'
