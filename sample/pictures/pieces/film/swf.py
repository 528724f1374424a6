"""Writes SWF files that move pictures about. Places are pixels."""
import math
import struct
import zlib

TWIPS = 20
END, SHOW_FRAME, SHAPE, BACKGROUND, PICTURE, PLACE, REMOVE = 0, 1, 2, 9, 21, 26, 28


def _bits(value, count):
    return format(value & (1 << count) - 1, f"0{count}b")


def _bytes(bits):
    return int(bits + "0" * (-len(bits) % 8), 2).to_bytes((len(bits) + 7) // 8, "big")


def _numbers(values, unit, size_bits=5):
    """Signed numbers of equal size, preceded by that size."""
    whole = [round(value * unit) for value in values]
    size = max(value.bit_length() for value in whole) + 1
    return _bits(size, size_bits) + "".join(_bits(value, size) for value in whole)


def _rectangle(left, top, width, height):
    return _bytes(_numbers((left, left + width, top, top + height), TWIPS))


def matrix(x, y, across=1, down=1, turn=0):
    cos, sin = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    turning = "1" + _numbers((across * sin, -down * sin), 65536) if turn else "0"
    return _bytes("1" + _numbers((across * cos, down * cos), 65536) + turning + _numbers((x, y), TWIPS))


def tint(red, green, blue, alpha):
    return _bytes("01" + _numbers((red, green, blue, alpha), 256, 4))


def _tag(code, body=b""):
    if len(body) < 63:
        return struct.pack("<H", code << 6 | len(body)) + body
    return struct.pack("<HI", code << 6 | 63, len(body)) + body


def _outline(left, top, width, height):
    """A rectangle's edges, filled with the first fill."""
    bits = "000011" + _numbers((left, top), TWIPS) + "1"
    for upright, length in ((0, width), (1, height), (0, -width), (1, -height)):
        bits += f"1111110{upright}" + _bits(round(length * TWIPS), 17)
    return b"\x10" + _bytes(bits + "000000")


class Writer:

    def __init__(self, width, height, rate, background):
        self.head = _rectangle(0, 0, width, height) + struct.pack("<H", rate << 8)
        self.tags = [_tag(BACKGROUND, bytes.fromhex(background[1:]))]
        self.last_id, self.frames, self.shown = 0, 0, {}

    def picture(self, png, left, top, width, height):
        """Returns the id of a shape that shows the picture in this rectangle."""
        self.last_id += 2
        bitmap, shape = struct.pack("<H", self.last_id - 1), struct.pack("<H", self.last_id)
        columns, rows = struct.unpack(">II", png[16:24])
        fill = b"\x41" + bitmap + matrix(left, top, TWIPS * width / columns, TWIPS * height / rows)
        area = left, top, width, height
        self.tags.append(_tag(PICTURE, bitmap + png))
        self.tags.append(_tag(SHAPE, shape + _rectangle(*area) + b"\1" + fill + b"\0" + _outline(*area)))
        return self.last_id

    def frame(self, shown):
        """`shown` has (shape, matrix, tint) for each depth. Only what differs from the last frame is written."""
        self.tags += (_tag(REMOVE, struct.pack("<H", depth)) for depth in sorted(self.shown.keys() - shown.keys()))
        for depth, (shape, place, colours) in shown.items():
            if self.shown.get(depth) != (shape, place, colours):
                flags = 0x0e | (depth in self.shown)
                self.tags.append(_tag(PLACE, struct.pack("<BHH", flags, depth, shape) + place + colours))
        self.tags.append(_tag(SHOW_FRAME))
        self.frames, self.shown = self.frames + 1, shown

    def file(self):
        body = self.head + struct.pack("<H", self.frames) + b"".join(self.tags) + _tag(END)
        return b"CWS\x08" + struct.pack("<I", len(body) + 8) + zlib.compress(body, 1)
