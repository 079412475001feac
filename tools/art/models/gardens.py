"""The Sunken Gardens: stones in the grass, copper gone green, and below them the part of the city that has drowned."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from room import *  # noqa: E402,F403

build_for(quarters.GARDENS)

CUT = 0.44           # how much of a stone's corners is missing


def eight(x, z, half=0.94, cut=CUT):
    """The outline of a stone with eight sides."""
    return [(x + sx * (half - (0 if first else cut)), z + sz * (half - (cut if first else 0)))
            for sx, sz, first in ((1, -1, 0), (1, -1, 1), (1, 1, 1), (1, 1, 0), (-1, 1, 0), (-1, 1, 1), (-1, -1, 1), (-1, -1, 0))]


def floors():
    for name, seed in (("FloorA", 38), ("FloorB", 39)):
        m = model(name, seed=seed)
        m.tone = (0.95, 1.0)
        m.flat(rectangle(-2, 2, -2, 2), "moss", y=-0.05, gain=0.19)
        for i, (x, z) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))):
            shade = DARK * (0.86 + 0.16 * m.random.random())
            colour = m.random.choice(("flag", "flag", "slate"))
            if name == "FloorB" and i == 0:           # broken in two, with grass in the crack
                outline = eight(x, z)
                for part in ([*outline[0:4], (x + 0.10, z + 0.2)], [*outline[4:8], (x - 0.16, z - 0.1)]):
                    paving(m, part, colour, drop=0.02 * m.random.random(), gain=shade)
            else:
                paving(m, eight(x, z), colour, drop=0.015 * m.random.random(), gain=shade)
        bed(m)
        save(m)
    star(around_star)


def around_star(m, _):
    m.flat(rectangle(-2, 2, -2, 2), "moss", y=-0.05, gain=0.19)
    paving(m, eight(0, 0, half=1.94, cut=1.0), "flag", drop=0.012)


def stout(m):
    balusters(m, 5, 1.1)


def depths():
    """Roofs of the drowned city, and the water between them in the light of the moon. What hides most is made first."""
    m = model("Depths", seed=74)
    m.push(Matrix.Diagonal((-1, 1, 1, 1)))            # the game's x is the model's -x
    step, water = 9.5, -33
    for place in below(step):
        x, z = (k + 0.5 * (m.random.random() - 0.5) * step for k in place)
        w, d = (1.5 + 1.7 * m.random.random() for _ in range(2))
        top = water + 0.4 + 6.0 * m.random.random() ** 2
        house(m, x, z, w, d, top, water + 0.1, "roof")
        m.flat(rectangle(x - w - 0.35, x + w + 0.35, z - d - 0.35, z + d + 0.35), "3a7c82", y=water + 0.1, glow=True)
    m.flat(rectangle(-60, 90, -60, 90), "143e49", y=water, glow=True)
    save(m)


def ivy():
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


def flowers():
    m = model("Flowers", seed=89)
    m.tone = (0.55, 1.0)
    for x, r in ((-1.45, 0.30), (-0.95, 0.40), (0.55, 0.36), (1.10, 0.28)):
        m.rock(r, "moss" if r > 0.3 else "3f6f62", x, r * 0.45, 0.52, rough=0.3, squash=(1.2, 0.9, 0.8))
    for x, y, z in ((-1.35, 0.40, 0.74), (-0.90, 0.56, 0.76), (-1.10, 0.34, 0.84), (0.50, 0.52, 0.74), (0.72, 0.38, 0.80), (1.15, 0.38, 0.70)):
        with m.at(x, y, z, pitch=40):
            m.tube([ring(0, 0.03, n=5), ring(0.08, 0.11, n=5)], "f2a5c0", caps=(False, True))
    save(m)


def cypresses():
    m = model("Cypresses", seed=85)
    m.tone = (0.35, 1.05)
    with m.at(0.2, -1.6, -2.5):
        crag(m, 2.3, 1.3)
    for x, z, top, r in ((-1.2, -2.2, 7.0, 0.80), (0.55, -2.9, 8.3, 0.92), (1.6, -2.0, 5.9, 0.62)):
        rows = ((0, 0.5), (0.16, 1.0), (0.42, 0.92), (0.72, 0.55), (1, 0.02))
        with m.at(x, -1.6, z, yaw=40 * x):
            m.tube([ring(top * k, r * w, n=7, turn=14 * i) for i, (k, w) in enumerate(rows)], ["2f6660", "37726a", "2f6660", "3f7f74"], caps=(False, False))
    save(m)


FAMILY = {"FloorA": floors, "Wall": walls, "Pillar": lambda: pillar(8), "Stairs": stairs, "Railing": lambda: railings(stout), "Arch": arch, "Depths": depths, "Ivy": ivy, "Flowers": flowers, "Cypresses": cypresses}

if __name__ == "__main__":
    build_chosen(FAMILY)
