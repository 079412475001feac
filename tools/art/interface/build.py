#!/usr/bin/python3
"""Draws the interface's sprites into content/interface: build.py [part of a name ...]
Needs rsvg-convert (librsvg2-bin) and optipng."""
import importlib
import os
import struct
import subprocess
import sys
import zlib
from concurrent.futures import ThreadPoolExecutor

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [HERE, os.path.dirname(HERE)]
sys.dont_write_bytecode = True

import catalogue  # noqa: E402

OUT = catalogue.CONTENT / "interface"
GROUPS = ["wishes", "frames", "controls", "props", "effects", "portraits", "title", "cat", "scenery"]
LABELS = {god + "_symbol": ["DynamicSprite"] for god in ("Zeus", "Athena", "Hephaistos")}  # loaded by this label


# Colour of the fully transparent pixels: the same as the glow's, since filtering would otherwise leave a dark seam.
CLEAR = {"Fx_Dot": b"\xff\xff\xff", "Fx_Ring": b"\xff\xff\xff", "Fx_Spark": b"\xff\xff\xff", "Fx_Smoke": b"\xff\xff\xff", "Fx_Slash": b"\xff\xff\xff",
         "Fx_Sweep": b"\xff\xff\xff", "Fx_Gash": b"\xff\xff\xff", "Fx_Fan100": b"\xff\xff\xff", "Fx_Fan170": b"\xff\xff\xff",
         "Fx_Disc": b"\xff\xff\xff", "Fx_Lane": b"\xff\xff\xff", "Fx_Aim": b"\xff\xff\xff",
         "Selected": b"\xff\xb0\x58"}


def chunks(data):
    at = 8
    while at < len(data):
        n = struct.unpack(">I", data[at:at + 4])[0]
        yield data[at + 4:at + 8], data[at + 8:at + 8 + n]
        at += n + 12


def fill_clear(path, colour):
    """Gives fully transparent pixels a colour (8-bit RGBA only)."""
    with open(path, "rb") as f:
        parts = list(chunks(f.read()))
    head = parts[0][1]
    w, h = struct.unpack(">II", head[:8])
    raw = zlib.decompress(b"".join(d for t, d in parts if t == b"IDAT"))
    rows, last = [], bytearray(w * 4)
    for y in range(h):
        kind, row = raw[y * (w * 4 + 1)], bytearray(raw[y * (w * 4 + 1) + 1:(y + 1) * (w * 4 + 1)])
        for i in range(w * 4):
            a, b, c = row[i - 4] if i > 3 else 0, last[i], last[i - 4] if i > 3 else 0
            if kind == 4:
                p = a + b - c
                near = min((abs(p - a), 0, a), (abs(p - b), 1, b), (abs(p - c), 2, c))[2]
            else:
                near = (0, a, b, (a + b) // 2)[kind]
            row[i] = (row[i] + near) & 255
        last = row
        out = bytearray(row)
        for i in range(0, w * 4, 4):
            if out[i + 3] == 0:
                out[i:i + 3] = colour
        rows.append(b"\0" + bytes(out))
    with open(path, "wb") as f:
        f.write(b"\x89PNG\r\n\x1a\n")
        for t, d in ((b"IHDR", head), (b"IDAT", zlib.compress(b"".join(rows), 9)), (b"IEND", b"")):
            f.write(struct.pack(">I", len(d)) + t + d + struct.pack(">I", zlib.crc32(t + d)))


def rasterise(job):
    name, text = job
    path = str(OUT / (name + ".png"))
    subprocess.run(["rsvg-convert", "--unlimited", "-o", path], input=text.encode(), check=True)
    if name in CLEAR:
        fill_clear(path, CLEAR[name])
    subprocess.run(["optipng", "-quiet", "-o2", "-nb", "-nc", "-np", "-strip", "all", path], check=True)
    return name


def main():
    wanted = sys.argv[1:]
    entries, jobs = [], []
    for group in GROUPS:
        for name, text, nine, use in importlib.import_module("drawing." + group).sprites():
            slices = {"slice": dict(zip(("left", "top", "right", "bottom"), nine))} if nine else {}
            labels = {"labels": LABELS[name]} if name in LABELS else {}
            entries.append({"address": name, "kind": "sprite", "file": name + ".png", **labels, **slices, "about": use})
            if not wanted or any(w in name or w == group for w in wanted):
                jobs.append((name, text))
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        list(pool.map(rasterise, jobs))
    catalogue.write("interface", entries)
    print(len(jobs), "sprites drawn")


if __name__ == "__main__":
    main()
