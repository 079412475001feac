"""The Stair of Oaths: polished marble and gold, above a stair for giants."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from room import *  # noqa: E402,F403

build_for(quarters.OATHS)


def squares(m, drop=0.0):
    """A dark square at an angle to the tile, so that the camera sees it upright, and a quarter of each light one around it."""
    m.chips = 0                                       # the four quarters must look alike
    paving(m, [(0, -1.96), (1.96, 0), (0, 1.96), (-1.96, 0)], "flag", bevel=0.06, drop=drop, gain=DARK * 0.80)
    for side in range(4):
        with m.at(yaw=90 * side):
            for corners in (((0.04, 2), (1.02, 1.02), (1.02, 2)), ((1.02, 1.02), (2, 0.04), (2, 1.02)), ((1.02, 1.02), (2, 1.02), (2, 2), (1.02, 2))):
                m.flat(list(corners), "slate", gain=DARK * 0.86)         # in parts, so that the light of lamps is even


def floors():
    for name, seed in (("FloorA", 36), ("FloorB", 37)):
        m = model(name, seed=seed)
        m.tone = (0.95, 1.0)
        squares(m)
        for side in range(4):
            with m.at(yaw=90 * side):
                m.flat([(0, 1.62), (1.62, 0), (1.54, 0), (0, 1.54)], "bronze", y=0.004, gain=0.40)
        if name == "FloorB":                          # cracks
            for line in ([(-1.05, 0.55), (-0.40, 0.25), (0.05, 0.42), (0.62, -0.10), (1.22, -0.28)], [(-0.20, 0.34), (-0.05, -0.35), (0.22, -0.90)], [(1.10, 1.95), (1.35, 1.55), (1.62, 1.50), (1.95, 1.15)]):
                for (x0, z0), (x1, z1) in zip(line, line[1:]):
                    m.flat([(x0, z0), (x1, z1), (x1 + 0.025, z1 + 0.03), (x0 + 0.025, z0 + 0.03)], "pale", y=0.004, gain=0.18)
        bed(m)
        save(m)
    star(lambda m, _: squares(m, drop=0.012))


def panels(m, keep=lambda x, row: True):
    """Tall slabs with a line of gold."""
    for row, (y, high) in enumerate(((0.42, 0.60), (1.05, 0.85), (1.92, 0.70))):
        for column in range(2):
            x = -1.0 + 2.0 * column
            if keep(x - 0.5, row):
                m.tube([ring(y, 0.98, 0.30, x=x, square=True), ring(y + high, 0.98, 0.30, x=x, square=True)], ("soil", "stone", "stone")[row], caps=(False, True), gain=0.78)


def slabs(m):
    for i in range(5):
        m.box((0.44, 0.70, 0.12), "stone", x=-1.36 + 0.68 * i, y=0.16, taper=(0.8, 1), caps=(False, False))


def depths():
    """A stair for giants leads up through the dark."""
    m = model("Depths", seed=72)
    m.mist = (-52, -14)
    m.push(Matrix.Diagonal((-1, 1, 1, 1)))
    deep, high, wide = 5.0, 1.7, 19

    def front(x0, x1, low, top, z, colour, **kw):
        m.face([(x0, low, z), (x0, top, z), (x1, top, z), (x1, low, z)], colour, glow=True, **kw)

    with m.at(yaw=45):                                # z leads away from the camera
        for i in range(22):
            z, y = -26 + deep * i, -45 + high * i
            joints = sorted([-wide, wide, *(wide * (1.8 * m.random.random() - 0.9) for _ in range(3))])
            for a, b in zip(joints, joints[1:]):      # the blocks of a step
                shade = 0.85 + 0.3 * m.random.random()
                m.flat(rectangle(a + 0.08, b - 0.08, z + 0.45, z + deep), "roof", y=y, glow=True, gain=shade)
                m.flat(rectangle(a + 0.08, b - 0.08, z, z + 0.45), "8a80bc", y=y, glow=True, gain=shade)
                front(a, b, y - high, y, z, "cliff", gain=shade)
            for x in (-wide - 2.2, wide + 2.2):       # a post at each end
                front(x - 1.5, x + 1.5, y - 5, y + 2.6, z, "roof", gain=0.6)
                m.flat(rectangle(x - 1.5, x + 1.5, z, z + 3), "roof", y=y + 2.6, glow=True, gain=1.1)
    save(m)


def tablet():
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


def candles():
    m = model("Candles", seed=90)                     # candles in front of the tablet
    for x, z, high in ((-0.62, 0.55, 0.34), (-0.40, 0.74, 0.20), (-0.22, 0.52, 0.48), (0.04, 0.70, 0.28), (0.95, 0.56, 0.38), (1.16, 0.70, 0.18)):
        m.tube([ring(0, 0.11, n=6, x=x, z=z), ring(0.04, 0.065, n=6, x=x, z=z), ring(high, 0.06, n=6, x=x, z=z)], "linen", caps=(False, True))
        m.tube([ring(high + 0.01, 0.012, n=4, x=x, z=z), ring(high + 0.07, 0.045, n=4, x=x, z=z), ring(high + 0.22, 0.004, n=4, x=x, z=z)], "lilac", caps=(False, False), glow=True)
    save(m)


def hand():
    m = model("OathHand", seed=87)                    # raised to swear; one finger has broken off
    m.tone = (0.40, 1.0)
    with m.at(0, -1.5, -2.7, yaw=-12):
        crag(m, 1.5, 1.2)
        m.tube([ring(0, 0.95, 0.80, n=8), ring(3.0, 0.66, 0.52, n=8), ring(3.35, 0.72, 0.50, n=8)], "stone", caps=(False, False))
        m.tube([ring(2.55, 0.80, 0.66, n=8), ring(2.85, 0.78, 0.64, n=8)], "bronze")
        m.tube([ring(3.30, 0.72, 0.48, n=8), ring(4.10, 1.02, 0.44, n=8), ring(5.00, 1.00, 0.36, n=8)], "stone", caps=(False, True))
        for i, (length, spread) in enumerate(((1.30, -9), (0.45, -3), (1.65, 2), (1.25, 9))):
            with m.at(-0.72 + 0.48 * i, 4.92, 0, roll=-spread):
                m.tube([ring(0, 0.235, 0.22, n=6), ring(length * 0.55, 0.225, 0.21, n=6), ring(length, 0.15, 0.14, n=6)], "stone", caps=(False, True))
        with m.at(0.86, 3.85, 0.05, roll=-42):
            m.tube([ring(0, 0.28, 0.25, n=6), ring(0.75, 0.24, 0.22, n=6), ring(1.25, 0.14, n=6)], "stone", caps=(False, True))
    save(m)


FAMILY = {"FloorA": floors, "Wall": lambda: walls(panels), "Pillar": pillar, "Stairs": stairs, "Railing": lambda: railings(slabs), "Arch": arch, "Depths": depths,
          "OathTablet": tablet, "Candles": candles, "OathHand": hand}

if __name__ == "__main__":
    build_chosen(FAMILY)
