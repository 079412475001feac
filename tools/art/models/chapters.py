"""Decoration that differs between chapters: ornaments on the walls, and scenery behind the walls.

All are placed like a wall, so they stand along x and the room is towards +z. A wall reaches from z -0.45 to 0.45 and up to
y 3; scenery behind it begins below the room's floor.
"""
import math
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *  # noqa: E402,F403


def ledge(m, width, depth):
    """The rock below scenery behind a wall. It darkens towards its foot."""
    m.tube([ring(-16, width * 1.5, depth * 1.4, n=7), ring(-7, width * 1.15, depth * 1.2, n=7, turn=12), ring(0.15, width, depth, n=7)],
           ["100f23", "1d1c38"], caps=(False, True), glow=True)


def terraces():
    m = model("Ruin", seed=81)                        # the remains of a colonnade
    m.tone = (0.45, 0.95)
    with m.at(0, -1.5, -2.3):
        ledge(m, 2.1, 1.0)
    for x, top, tilt in ((-1.25, 5.4, 0), (1.15, 4.3, 4)):
        with m.at(x, -1.5, -2.3, roll=tilt):
            flutes = [ring(y, r, n=10) for y, r in ((0, 0.58), (top, 0.50))]
            flutes = [[q if k % 2 else Vector((q.x * 0.86, q.y, q.z * 0.86)) for k, q in enumerate(row)] for row in flutes]
            m.tube(flutes, "slate", caps=(False, True))
            if tilt == 0:
                m.tube([ring(top - 0.05, 0.52, n=10), ring(top + 0.25, 0.74, n=10)], "bronze", caps=(False, True))
                m.box((1.75, 0.5, 1.5), "stone", x=0.25, y=top + 0.25, taper=0.95)
            else:
                m.rock(0.52, "slate", y=top, rough=0.3, squash=(1, 0.5, 1))
    save(m)


def bronze():
    m = model("Shields", seed=82)                     # the product of the smiths' quarter, hung on the wall
    m.tone = (0.85, 1.05)
    for lean in (-34, 34):
        with m.at(0, 1.62, 0.50, roll=lean):
            m.sweep([(0, -1.25, 0), (0, 1.05, 0)], 0.045, "wood")
            m.tube([ring(1.05, 0.10, 0.04, n=4), ring(1.50, 0.004, n=4)], "brass")
    with m.at(0, 1.62, 0.48, pitch=90):
        m.tube([ring(0, 0.74, n=12), ring(0.10, 0.74, n=12), ring(0.16, 0.60, n=12)], ["copper", "brass"], caps=(False, False))
        m.tube([ring(0.13, 0.62, n=12), ring(0.30, 0.20, n=12), ring(0.36, 0.08, n=12)], ["rust", "brass"], caps=(False, True))
    save(m)

    m = model("Embers", seed=88)                      # a channel of the smelters runs below the floor
    for i in range(5):
        x = -0.72 + 0.36 * i
        m.face([(x - 0.11, 0.02, 1.15), (x + 0.11, 0.02, 1.15), (x + 0.11, 0.02, 0.55), (x - 0.11, 0.02, 0.55)], "ember", glow=True, gain=0.3)
    for x, z, w, d in ((0, 0.48, 0.98, 0.06), (0, 1.22, 0.98, 0.06), *((-0.90 + 0.36 * i, 0.85, 0.06, 0.32) for i in range(6))):
        m.tube([ring(-0.01, w, d, x=x, z=z, square=True), ring(0.05, w, d, x=x, z=z, square=True)], "iron", caps=(False, True), gain=0.5)
    save(m)

    m = model("Chimney", seed=83)                     # chimney of a forge below the room
    m.tone = (0.45, 0.95)
    with m.at(0, -1.5, -2.6):
        ledge(m, 1.5, 1.2)
        m.box((2.1, 4.3, 2.0), "soil", taper=0.80, caps=(False, False))
        for y, half in ((2.2, 0.97), (4.2, 0.89)):
            m.box((half * 2, 0.24, half * 1.92), "bronze", y=y)
        m.tube([ring(4.4, 0.62, n=8), ring(6.3, 0.48, n=8), ring(6.5, 0.62, n=8), ring(6.75, 0.62, n=8)], ["copper", "copper", "bronze"], caps=(False, False))
        m.tube([ring(6.75, 0.62, n=8), ring(6.55, 0.44, n=8)], "copper", caps=(False, False))
        m.face(ring(6.55, 0.44, n=8)[::-1], "ember", glow=True)
        for x in (-0.42, 0.42):                       # the fire behind its grate
            m.face([(x - 0.2, 3.5, 0.90), (x + 0.2, 3.5, 0.90), (x + 0.2, 4.05, 0.86), (x - 0.2, 4.05, 0.86)], "ember", glow=True)
    save(m)


def gardens():
    m = model("Ivy", seed=84)
    m.tone = (0.60, 1.05)
    for x, low, wide in ((-1.45, 1.5, 0.34), (-0.70, 0.7, 0.42), (0.15, 1.3, 0.36), (0.95, 2.0, 0.30)):
        m.sweep([(x, 2.95, 0.42), (x + 0.10, (2.8 + low) / 2, 0.50), (x - 0.04, low, 0.46)], [wide, wide * 0.9, 0.02], "3f6f62", n=5)
    for x, r in ((-1.35, 0.42), (-0.55, 0.52), (0.35, 0.46), (1.15, 0.34)):
        m.rock(r, "moss", x, 2.98, 0.16, rough=0.25, squash=(1.25, 0.55, 1.2))
    for x, y, z in ((-1.30, 2.35, 0.83), (-0.58, 1.75, 0.92), (-0.85, 2.75, 0.80), (0.22, 2.30, 0.86), (0.98, 2.62, 0.78), (0.45, 3.18, 0.40)):
        with m.at(x, y, z, pitch=70):
            m.tube([ring(0, 0.03, n=5), ring(0.09, 0.13, n=5)], "f2a5c0", caps=(False, True))
    save(m)

    m = model("Flowers", seed=89)
    m.tone = (0.55, 1.0)
    for x, r in ((-1.45, 0.30), (-0.95, 0.40), (-0.30, 0.30), (0.55, 0.36), (1.10, 0.28)):
        m.rock(r, "moss" if r > 0.3 else "3f6f62", x, r * 0.45, 0.52, rough=0.3, squash=(1.2, 0.9, 0.8))
    for x, y, z in ((-1.35, 0.40, 0.74), (-0.90, 0.56, 0.76), (-1.10, 0.34, 0.84), (0.50, 0.52, 0.74), (0.72, 0.38, 0.80), (1.15, 0.38, 0.70)):
        with m.at(x, y, z, pitch=40):
            m.tube([ring(0, 0.03, n=5), ring(0.08, 0.11, n=5)], "f2a5c0", caps=(False, True))
    save(m)

    m = model("Cypresses", seed=85)
    m.tone = (0.35, 1.05)
    with m.at(0.2, -1.6, -2.5):
        ledge(m, 2.3, 1.3)
    for x, z, top, r in ((-1.2, -2.2, 7.0, 0.80), (0.55, -2.9, 8.3, 0.92), (1.6, -2.0, 5.9, 0.62)):
        rows = ((0, 0.5), (0.16, 1.0), (0.42, 0.92), (0.72, 0.55), (1, 0.02))
        with m.at(x, -1.6, z, yaw=40 * x):
            m.tube([ring(top * k, r * w, n=7, turn=14 * i) for i, (k, w) in enumerate(rows)], ["3f7562", "46826a", "3f7562", "4c8c6e"], caps=(False, False))
    save(m)


def oaths():
    m = model("OathTablet", seed=86)                  # a tablet with an oath, broken in two
    m.tone = (0.85, 1.05)
    for outline in ([(-0.82, 0.62), (0.10, 0.62), (-0.14, 1.30), (0.16, 1.82), (0.02, 2.50), (-0.42, 2.56), (-0.82, 2.36)],
                    [(0.20, 0.62), (0.82, 0.62), (0.82, 2.36), (0.46, 2.52), (0.12, 2.46), (0.26, 1.82), (-0.04, 1.30)]):
        m.plate(outline, 0.14, "pale", z=0.40, back=False)
    for i in range(5):
        y = 0.92 + 0.30 * i
        for a, b in ((-0.66, -0.24), (0.36, 0.68 - 0.10 * (i % 3))):
            m.face([(a, y, 0.548), (b, y, 0.548), (b, y + 0.09, 0.548), (a, y + 0.09, 0.548)], "lilac", glow=True, gain=0.8)
    save(m)

    m = model("Candles", seed=90)                     # candles in front of the tablet
    for x, z, high in ((-0.62, 0.55, 0.34), (-0.40, 0.74, 0.20), (-0.22, 0.52, 0.48), (0.04, 0.70, 0.28), (0.95, 0.56, 0.38), (1.16, 0.70, 0.18)):
        m.tube([ring(0, 0.11, n=6, x=x, z=z), ring(0.04, 0.065, n=6, x=x, z=z), ring(high, 0.06, n=6, x=x, z=z)], "linen", caps=(False, True))
        m.tube([ring(high + 0.01, 0.012, n=4, x=x, z=z), ring(high + 0.07, 0.045, n=4, x=x, z=z), ring(high + 0.22, 0.004, n=4, x=x, z=z)], "lilac", caps=(False, False), glow=True)
    save(m)

    m = model("OathHand", seed=87)                    # raised to swear; one finger has broken off
    m.tone = (0.40, 1.0)
    with m.at(0, -1.5, -2.7, yaw=-12):
        ledge(m, 1.5, 1.2)
        m.tube([ring(0, 0.95, 0.80, n=8), ring(3.0, 0.66, 0.52, n=8), ring(3.35, 0.72, 0.50, n=8)], "stone", caps=(False, False))
        m.tube([ring(2.55, 0.80, 0.66, n=8), ring(2.85, 0.78, 0.64, n=8)], "bronze")
        m.tube([ring(3.30, 0.72, 0.48, n=8), ring(4.10, 1.02, 0.44, n=8), ring(5.00, 1.00, 0.36, n=8)], "stone", caps=(False, True))
        for i, (length, spread) in enumerate(((1.30, -9), (0.45, -3), (1.65, 2), (1.25, 9))):
            with m.at(-0.72 + 0.48 * i, 4.92, 0, roll=-spread):
                m.tube([ring(0, 0.235, 0.22, n=6), ring(length * 0.55, 0.225, 0.21, n=6), ring(length, 0.15, 0.14, n=6)], "stone", caps=(False, True))
        with m.at(0.86, 3.85, 0.05, roll=-42):
            m.tube([ring(0, 0.28, 0.25, n=6), ring(0.75, 0.24, 0.22, n=6), ring(1.25, 0.14, n=6)], "stone", caps=(False, True))
    save(m)


FAMILY = {"Ruin": terraces, "Shields": bronze, "Ivy": gardens, "OathTablet": oaths}

if __name__ == "__main__":
    for name, build in FAMILY.items():
        if chosen(name):
            build()
