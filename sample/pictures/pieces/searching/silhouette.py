"""Which part of a picture a drawing covers."""
import ctypes
import struct

from pieces.look import picture, place
from pieces.render import render

STEP = 2  # Pixels of the picture to one of the silhouette.
_png = ctypes.CDLL("libpng16.so.16")


def _opacities(png, count):
    """One byte for each pixel, through the simplified reading calls of libpng."""
    header = ctypes.create_string_buffer(struct.pack("PI", 0, 1), 128)
    pixels = ctypes.create_string_buffer(4 * count)
    _png.png_image_begin_read_from_memory(header, png, ctypes.c_size_t(len(png)))
    struct.pack_into("I", header, struct.calcsize("P3I"), 3)  # The format: RGBA.
    if not _png.png_image_finish_read(header, None, pixels, 0, None):
        raise ValueError("a drawn picture cannot be read back")
    return pixels.raw[3::4]


class Silhouette:
    """`bounds` (left, top, right, bottom) hold all that shows; `solid` has a bit for each spot that is opaque."""

    def __init__(self, drawing, width, height):
        across, down = width // STEP, height // STEP
        opacities = _opacities(render(picture(across, down, place(0, 0, drawing, size=1 / STEP))), across * down)
        rows = {y: row for y in range(down) if (row := opacities[y * across:(y + 1) * across]).strip(b"\0")}
        if not rows:
            raise ValueError("nothing of this shows: " + drawing[:200])
        left = across - max(len(row.lstrip(b"\0")) for row in rows.values())
        right = max(len(row.rstrip(b"\0")) for row in rows.values())
        self.bounds = tuple(STEP * edge for edge in (left, min(rows), right, max(rows) + 1))
        self.solid = int.from_bytes(opacities.translate(bytes(129) + b"\1" * 127), "little")

    def part_under(self, other):
        return (self.solid & other.solid).bit_count() / max(1, self.solid.bit_count())

    def is_near(self, other, distance):
        """Whether the rectangles around both come that close to each other."""
        (left, top, right, bottom), (its_left, its_top, its_right, its_bottom) = self.bounds, other.bounds
        return (max(left, its_left) - min(right, its_right) < distance
                and max(top, its_top) - min(bottom, its_bottom) < distance)

    def area(self, margin=0):
        """Left, top, width and height."""
        left, top, right, bottom = self.bounds
        return left - margin, top - margin, right - left + 2 * margin, bottom - top + 2 * margin
