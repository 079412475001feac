"""The quarters of the city: what tools/rooms and tools/art must both know. docs/quarters.md tells how to change one."""
from dataclasses import dataclass, field


@dataclass(frozen=True)
class Quarter:
    suffix: str  # ends the names of its scenes, templates and models
    sun: tuple[str, float]  # colour and strength
    lamps: tuple[str, float]
    behind: str  # model of the scenery behind its walls
    sunTurn: tuple[int, int, int] = (52, 20, 0)  # rotation: where the sun's light leads
    ornaments: dict[str, str] = field(default_factory=dict)  # models on walls and at railings that have no lamp
    colours: dict[str, str] = field(default_factory=dict)  # in place of those in tools/art/models/kit.py
    air: dict = field(default_factory=dict)  # a particle system that floats beside the rooms


TERRACES = Quarter(suffix='', sun=('#A9BEFF', 0.5), lamps=('#FF9E4C', 6), behind='Ruin')
BRONZE = Quarter(
    suffix='_Bronze',
    sun=('#FFCDA6', 0.6),
    sunTurn=(38, 128, 0),
    lamps=('#FF9C50', 5),
    behind='Chimney',
    ornaments={'Wall': 'Shields', 'Railing': 'Embers'},
    colours={
        'indigo': '353039', 'slate': '585f70', 'stone': '75666a', 'pale': '9c7048', 'soil': '6b4e48', 'flag': '474d5d',
        'moss': '5c4a40', 'bronze': 'a8763e', 'brass': 'd0a05a', 'cliff': '2c2028', 'deep': '42180f', 'roof': '2e2530',
    },
    air={'Picture': 'Fx_Dot', 'Tint': '#FF9A3C', 'Size': [0.3, 0.12], 'Life': 5, 'Rate': 2, 'Rise': 0.9, 'Speed': 0.2},
)
GARDENS = Quarter(
    suffix='_Gardens',
    sun=('#7CD6E6', 0.5),
    lamps=('#FFD2A0', 5),
    behind='Cypresses',
    ornaments={'Wall': 'Ivy', 'Railing': 'Flowers'},
    colours={
        'indigo': '26434a', 'slate': '5d7784', 'stone': '93a8a4', 'pale': '62a898', 'soil': '6d8280', 'flag': '4d6a7c',
        'moss': '3c7f78', 'bronze': '4f9c8a', 'brass': '86cdb4', 'copper': '3c7870',
        'cliff': '17303a', 'deep': '0f2a34', 'roof': '264a52',
    },
    air={'Picture': 'Fx_Dot', 'Tint': '#C8FFB0', 'Size': [0.28, 0.28], 'Life': 7, 'Rate': 0.8, 'Rise': 0.15, 'Speed': 0.4},
)
OATHS = Quarter(
    suffix='_Oaths',
    sun=('#CED0FF', 0.55),
    sunTurn=(50, 70, 0),
    lamps=('#D4DCFF', 2.5),
    behind='OathHand',
    ornaments={'Wall': 'OathTablet', 'Railing': 'Candles'},
    colours={
        'indigo': '322c40', 'slate': '888390', 'stone': '928d96', 'pale': 'a39ea6', 'soil': '7f7a82', 'flag': '36304a',
        'bronze': 'c09a48', 'brass': 'e8c878', 'copper': '98783c', 'flame': 'e6ecff',
        'cliff': '1c1836', 'deep': '15112a', 'roof': '443c6c',
    },
    air={'Picture': 'Fx_Dot', 'Tint': '#E8DCFF90', 'Size': [0.12, 0.12], 'Life': 7, 'Rate': 0.8, 'Rise': -0.4, 'Speed': 0.2},
)
OTHERS = (BRONZE, GARDENS, OATHS)
BY_THEME = {'1': TERRACES, '2': BRONZE, '3': GARDENS, '4': OATHS}  # the column ThemeID of the table of rooms
PARTS = (  # the models that each quarter has of its own
    'FloorA', 'FloorB', 'FloorC', 'Wall', 'WallLamp', 'WallBroken', 'Pillar', 'Stairs', 'Railing', 'RailingLamp', 'Arch', 'Depths',
)
