"""Backgrounds of cut-scenes: layers of the temple city that stand one behind the other."""
import random

from .draw import *
from .title import SKY, STONE, WARM, beacon, clouds, rock, temple


def sky():
    """Night above, the last light below; no clouds."""
    s = ""
    cuts = [-40, 150, 290, 410, 520, 620, 705, 780, 850]
    for c, y in zip(SKY, cuts):
        s += poly([(0, y), (480, y + 14), (960, y - 10), (1440, y + 12), (1920, y), (1920, 1080), (0, 1080)], c)
    rng = random.Random(5)
    for _ in range(120):
        x, y, q = rng.uniform(0, 1920), rng.uniform(0, 1) ** 1.5 * 620, rng.choice((1.8, 1.8, 2.6, 3.8))
        s += poly([(x, y - q * 1.5), (x + q, y), (x, y + q * 1.5), (x - q, y)], "#7d7ab5" if q < 3 else "#fff0d0")
    mx, my = 1420, 260
    for r, c in ((150, mix(SKY[1], SKY[2], .7)), (116, mix(SKY[2], SKY[3], .7)), (84, "#ffe9c4")):
        s += poly(ngon(14, r, 0, mx, my), c)
    s += poly(ngon(14, 84, 0, mx, my)[0:7] + [(mx + 8, my + 8)], "#f3cfa0") + poly(ngon(7, 20, 0, mx + 24, my + 28), "#dca97e")
    return svg(960, 540, s, "0 0 1920 1080")


def city():
    """The temple city on its mountain."""
    outer, inner = (STONE[1], STONE[2], STONE[3]), (STONE[2], STONE[3], STONE[4])
    s = rock(960, 700, 1020, 300, outer, 2, 13)
    for x, w, h in ((500, 38, 120), (1432, 38, 104)):
        s += beacon(x, 704, w, h, outer)
    s += temple(580, 706, 130, 6, outer) + temple(1345, 706, 140, 6, outer)
    s += rock(960, 600, 620, 130, inner, 4, 9)
    s += beacon(700, 604, 38, 128, inner) + beacon(1220, 604, 38, 128, inner) + temple(775, 606, 130, 6, inner) + temple(1145, 606, 130, 6, inner)
    s += rock(960, 520, 380, 96, (STONE[2], STONE[3], STONE[5]), 9, 7)
    s += temple(960, 522, 330, 8, (STONE[2], STONE[4], STONE[5]))
    for i in range(9):
        w, y = 30 + i * 7, 522 + i * 21
        s += poly([(960 - w, y), (960 + w, y), (960 + w + 7, y + 21), (960 - w - 7, y + 21)], WARM[0] if i % 2 else "#b0683c")
    s += poly("830,711 1090,711 1112,728 808,728", STONE[5]) + poly("808,728 1112,728 1100,746 820,746", STONE[3])
    return svg(1024, 640, s, "320 290 1280 800")


def outskirts():
    """Dark temples far behind the city."""
    far, s = (SKY[4], SKY[5], SKY[6]), ""
    for x, y, w, h in ((250, 200, 380, 190), (1640, 210, 420, 180), (1180, 228, 240, 150), (700, 232, 260, 130)):
        s += rock(x, y, w, h, far, x, 7)
    for x, y, w in ((200, 200, 150), (335, 202, 90), (1600, 210, 170), (1750, 212, 100), (1180, 228, 120), (700, 232, 120)):
        s += temple(x, y, w, 6, far, False)
    return svg(1280, 280, s + beacon(1500, 212, 24, 110, far) + beacon(410, 202, 22, 90, far), "0 0 1920 420")


def bank(colours, seed):
    """A bank of clouds that fills the picture below its upper edge."""
    return svg(1280, 320, clouds(110, 250, 76, colours, seed, 480), "0 0 1920 480")


def puff():
    """A single cloud, for the foreground."""
    s = ""
    heap = [(-150, 20, 62), (-84, -14, 84), (4, -38, 104), (96, -10, 82), (160, 22, 56)]
    for colour, sink, size in (("#c9a0a8", 0, 1), ("#8a6488", 16, .95), ("#5a3f78", 44, .86)):
        for i, (x, y, r) in enumerate(heap):
            s += poly(ngon(11, r * size, i * 13, x, y + sink, r * size * .74), colour)
    return svg(512, 256, s, "-256 -140 512 256")


def sprites():
    yield "Scenery_Sky", sky(), None, "cut-scenes: evening sky with moon, opaque"
    yield "Scenery_Outskirts", outskirts(), None, "cut-scenes: temples far away"
    yield "Scenery_City", city(), None, "cut-scenes: the temple city on its mountain"
    yield "Scenery_Clouds", bank(("#7a4468", "#96506a", "#c9806a"), 3), None, "cut-scenes: bank of clouds in the last light"
    yield "Scenery_CloudsNear", bank(("#2a2054", "#3d2d68", "#6a4a7c"), 8), None, "cut-scenes: darker bank of clouds before it"
    yield "Scenery_Cloud", puff(), None, "cut-scenes: one cloud"
