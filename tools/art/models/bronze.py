"""The Bronze Quarter: plates of iron between rails of bronze, above streets in which bronze runs."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from room import *  # noqa: E402,F403

build_for(quarters.BRONZE)


def rail(m):
    """Half of the rail at an edge. With the halves of other tiles it makes a grid of 4 m."""
    m.flat([(-2, 2), (2, 2), (1.91, 1.91), (-1.91, 1.91)], "pale", y=0.004, gain=0.33)


def plate(m, drop=0.0):
    paving(m, [(0.42, 0.04), (1.87, 0.04), (1.87, 1.87), (0.04, 1.87), (0.04, 0.42)], m.random.choice(("flag", "flag", "slate")), drop=drop, gain=DARK * (0.94 + 0.14 * m.random.random()))


def grate(m):
    for i in range(5):
        paving(m, rectangle(0.05 + 0.37 * i, 0.33 + 0.37 * i, 0.05, 1.86), "flag", bevel=0.03, gain=DARK * 0.88)


def floors():
    """Four plates to a tile; in some tiles one of them is a grate."""
    for name, seed, grates in (("FloorA", 34, ()), ("FloorB", 35, (0,))):
        m = model(name, seed=seed)
        m.tone = (0.95, 1.0)
        for corner in range(4):
            with m.at(yaw=90 * corner):
                rail(m)
                if corner in grates:
                    grate(m)
                    continue
                plate(m)
                for x, z in ((1.68, 1.68), (0.24, 1.68), (1.68, 0.24)):      # rivets
                    m.flat([(x - 0.06, z), (x, z - 0.06), (x + 0.06, z), (x, z + 0.06)], "stone", y=0.004, gain=0.42)
        with m.at(yaw=45):
            paving(m, rectangle(-0.21, 0.21, -0.21, 0.21), "bronze", bevel=0.06, gain=0.17)
        bed(m)
        save(m)
    star(around_star)


def around_star(m, _):
    for corner in range(4):
        with m.at(yaw=90 * corner):
            rail(m)
            plate(m, drop=0.012)


def plates(m, keep=lambda x, row: True):
    """Iron plates between ribs of bronze."""
    for row in range(3):
        for column in range(3):
            x, y = -1.333 + 1.333 * column, 0.42 + 0.733 * row
            if keep(x - 0.6, row):
                out = 0.29 + 0.02 * m.random.random()
                m.tube([ring(y + 0.02, 0.62, out, x=x, square=True), ring(y + 0.71, 0.62, out, x=x, square=True)], m.random.choice(("slate", "slate", "flag", "soil")), caps=(False, True))
    for x in (-2, -0.667, 0.667, 2):
        if keep(x, 1):
            m.box((0.16, 2.2 if keep(x, 2) else 1.4, 0.72), "bronze", x=x, y=0.42, caps=(False, True))


def crosses(m):
    """Two crossed bars between the posts and one in the middle."""
    for x in (-0.88, 0.88):
        for lean in (-1, 1):
            m.sweep([(x - 0.80 * lean, 0.18, 0), (x + 0.80 * lean, 0.82, 0)], 0.055, "stone", caps=(False, False))
    m.box((0.14, 0.70, 0.20), "slate", y=0.15, caps=(False, False))


def pillar():
    """A riveted shaft of iron."""
    m = model("Pillar", seed=43)
    m.fades = 1
    m.tone = (0.70, 0.95)
    m.block((1.30, 0.34, 1.30), "indigo", bevel=0.08, caps=(False, True))
    m.tube([ring(0.34, 0.52, square=True), ring(0.62, 0.44, square=True)], "bronze", caps=(False, False))
    m.tube([ring(0.62, 0.40, square=True), ring(4.55, 0.34, square=True)], "slate", caps=(False, False))
    for y in (1.55, 2.55, 3.55):
        m.block((0.92 - 0.03 * y, 0.16, 0.92 - 0.03 * y), "bronze", bevel=0.03, y=y, caps=(True, True))
    for side in range(4):                             # a rib on each side
        with m.at(yaw=90 * side):
            m.box((0.16, 3.9, 0.10), "flag", y=0.62, z=0.38, taper=0.86, caps=(False, False))
    m.tube([ring(4.50, 0.36, square=True), ring(4.82, 0.62, square=True)], "bronze", caps=(False, True))
    m.box((1.36, 0.30, 1.36), "slate", y=4.82, taper=0.94)
    save(m)


def depths():
    """Foundries in the smoke. Bronze runs through the streets between them and lights their walls from below."""
    m = model("Depths", seed=73)
    m.push(Matrix.Diagonal((-1, 1, 1, 1)))            # the game's x is the model's -x
    step, street = 9.5, -34
    m.mist = (street, -24)
    for x, z in below(step):
        w, d = (2.1 + 0.9 * m.random.random() for _ in range(2))
        top = street + 3.5 + 5.5 * m.random.random()
        house(m, x, z, w, d, top, street, "roof")
        if m.random.random() < 0.3:                   # a chimney
            house(m, x + w * 0.4, z + d * 0.3, 0.5, 0.5, top + 4.5, top, "roof")
    m.mist = None
    for k in range(-5, 9):
        middle = (k + 0.5) * step
        first, last = max(-52, middle - 75, -22 - middle), min(82, middle + 75, 120 - middle)
        widths = [0.7 + 0.7 * m.random.random() for _ in range(int((last - first) / 8) + 2)]
        for i, (one, other) in enumerate(zip(widths, widths[1:])):
            x = first + 8 * i
            for half, y, colour in ((0.7, 0.05, "a04a18"), (1.7, 0, "5e200e")) if k % 2 else ((0.8, 0, "4c1a0f"),):
                outline = [(x, middle - half * one), (x, middle + half * one), (x + 8, middle + half * other), (x + 8, middle - half * other)]
                m.flat(outline, colour, y=street + y, glow=True)
    m.flat(rectangle(-60, 90, -60, 90), "34140f", y=street - 0.1, glow=True)
    save(m)


def shields():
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


def embers():
    m = model("Embers", seed=88)                      # a channel of the smelters runs below the floor
    for i in range(5):
        x = -0.72 + 0.36 * i
        m.face([(x - 0.11, 0.02, 1.15), (x + 0.11, 0.02, 1.15), (x + 0.11, 0.02, 0.55), (x - 0.11, 0.02, 0.55)], "ember", glow=True, gain=0.3)
    for x, z, w, d in ((0, 0.48, 0.98, 0.06), (0, 1.22, 0.98, 0.06), *((-0.90 + 0.36 * i, 0.85, 0.06, 0.32) for i in range(6))):
        m.tube([ring(-0.01, w, d, x=x, z=z, square=True), ring(0.05, w, d, x=x, z=z, square=True)], "iron", caps=(False, True), gain=0.5)
    save(m)


def chimney():
    m = model("Chimney", seed=83)                     # chimney of a forge below the room
    m.tone = (0.45, 0.95)
    with m.at(0, -1.5, -2.6):
        crag(m, 1.5, 1.2)
        m.box((2.1, 4.3, 2.0), "soil", taper=0.80, caps=(False, False))
        for y, half in ((2.2, 0.97), (4.2, 0.89)):
            m.box((half * 2, 0.24, half * 1.92), "bronze", y=y)
        m.tube([ring(4.4, 0.62, n=8), ring(6.3, 0.48, n=8), ring(6.5, 0.62, n=8), ring(6.75, 0.62, n=8)], ["copper", "copper", "bronze"], caps=(False, False))
        m.tube([ring(6.75, 0.62, n=8), ring(6.55, 0.44, n=8)], "copper", caps=(False, False))
        m.face(ring(6.55, 0.44, n=8)[::-1], "ember", glow=True)
        for x in (-0.42, 0.42):                       # the fire behind its grate
            m.face([(x - 0.2, 3.5, 0.90), (x + 0.2, 3.5, 0.90), (x + 0.2, 4.05, 0.86), (x - 0.2, 4.05, 0.86)], "ember", glow=True)
    save(m)


FAMILY = {"FloorA": floors, "Wall": lambda: walls(plates), "Pillar": pillar, "Stairs": stairs, "Railing": lambda: railings(crosses), "Arch": arch, "Depths": depths,
          "Shields": shields, "Embers": embers, "Chimney": chimney}

if __name__ == "__main__":
    build_chosen(FAMILY)
