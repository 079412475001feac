"""The cat of the rebirth screen, its legs and tail apart so that they can turn, and its footprint."""
from .draw import *

FUR, LIGHT_FUR, DARK, CREAM, COLLAR = "#e8893a", "#f9b56a", "#b55f26", "#ffe0b4", "#23bdb9"

# size, use, facets (colour, corners), drawn in this order
PICTURES = {
    "Cat_Body": ((300, 190), "body with head", [
        (DARK, "212,40 206,6 238,24"),
        (FUR, "254,24 280,4 284,38"),
        (FUR, "44,96 72,64 150,58 206,66 226,100 214,140 150,150 82,148 46,130"),
        (DARK, "46,130 82,148 150,150 214,140 224,114 150,124 82,122"),
        (LIGHT_FUR, "72,64 150,58 206,66 190,84 110,80 62,86"),
        (CREAM, "206,72 240,84 242,112 214,140 198,104"),
        (FUR, "208,38 236,24 272,28 290,52 284,78 252,92 222,82 206,58"),
        (LIGHT_FUR, "236,24 272,28 290,52 262,44 230,46 208,38"),
        (DARK, "222,82 252,92 284,78 288,64 250,74 214,68"),
        (CREAM, "268,62 290,56 284,78 264,80"),
        (INK, "286,52 296,57 288,64"),
        ("#74ecdc", "258,48 272,46 270,58 260,58"),
        (COLLAR, "208,86 222,84 252,94 246,106 226,102 204,96"),
    ]),
    "Cat_Leg": ((34, 92), "one leg", [
        (FUR, "6,4 28,4 25,56 31,80 31,88 7,88 9,56"),
        (DARK, "6,4 14,4 15,88 7,88 9,56"),
        (CREAM, "7,78 31,78 31,88 7,88"),
    ]),
    "Cat_Tail": ((120, 110), "tail", [
        (FUR, "116,82 84,88 50,72 30,40 34,8 18,6 6,44 26,88 76,106 116,102"),
        (LIGHT_FUR, "34,8 18,6 6,44 30,40"),
        (DARK, "26,88 76,106 116,102 116,92 80,98 50,72"),
    ]),
    "Cat_Paw": ((34, 26), "footprint", [
        ("#ffd46b", "8,12 16,8 20,13 16,21 8,20"),
        ("#ffd46b", "3,4 8,3 8,8 4,9"),
        ("#ffd46b", "12,1 17,1 16,6 12,6"),
        ("#ffd46b", "21,3 26,4 24,9 20,8"),
        ("#ffd46b", "26,11 31,13 28,17 24,15"),
    ]),
}


def sprites():
    for name, (size, use, facets) in PICTURES.items():
        outlined = facets if name != "Cat_Paw" else []
        ink = "".join(poly(p, INK, 'stroke="%s" stroke-width="7" stroke-linejoin="round"' % INK) for _, p in outlined)
        yield name, svg(*size, ink + "".join(poly(p, colour) for colour, p in facets)), None, "rebirth cat: " + use
