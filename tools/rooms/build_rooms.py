#!/usr/bin/env python3
"""Builds the room scenes from their floor plans: build_rooms.py CONTENT OUT

Plans are in content/rooms.txt, what their signs mean stands here. The build runs this; the game reads OUT. What is wrong
with the plans stands in OUT/faults.json: the game tells it together with all other mistakes of the content.
"""
import csv
import json
import math
import random
import sys
from pathlib import Path

import checks
from plans import MONSTER_TYPES, read_plans

sys.path.append(str(Path(__file__).resolve().parents[1]))
import quarters  # noqa: E402

TILE = 4
INTO = {'+x': (-1, 0, 270), '+z': (0, -1, 180), '-x': (1, 0, 90), '-z': (0, 1, 0)}  # from an edge into the room: x, z, yaw
BESIDE = {'+x': (-1, 0), '+z': (0, 1), '-x': (1, 0), '-z': (0, -1)}  # the plan's row and column behind an edge
FAR = ('+x', '+z')
WALKED = 3.3  # metres from a door to the hero's place behind it; nearer to the door, the door would hide the hero
POST = 1.86  # from a railing's middle to its last post
WARDEN = 409
ROOM_LIGHT = {  # by type of room: another sun, and the colour of the light from behind
    'Home': (('#FFA066', 1.0), '#FF9A6A'),
    'Recover': (('#8CEBD0', 0.8), '#7FE8D0'),
    'Rewards': (('#FFBE58', 0.9), '#FFB45A'),
    'Challenge': (('#FF7E96', 0.6), '#FF8A70'),
    'Boss': (('#A070FF', 0.5), '#FF6A4A'),
}
FIGURES_LIGHT, BEHIND = '#FFF1DC', '#8FA6FF'
AIR = 4  # metres outside of a room's edges where sparks and the like float: nothing glows where one fights
THINGS = {
    'P': 'Pillar',
    'O': 'Brazier',
    'V': 'Vase',
    'n': 'NeedleTrap',
    'b': 'BombTrap',
    'F': 'Spring',
    'G': 'RestartFire',
    'H': 'HubShrine',
    '1': 'FigureArtemis',
    '2': 'FigureFelix',
    'T': 'StoryTrigger',
}
FACING = {'F': 225, 'G': 225, '1': 225, '2': 225}  # towards the camera
KNOWN = {*'. SERdw', *MONSTER_TYPES, *THINGS}
UNREADABLE = "rooms.txt: the file is missing or can't be read"
STARRED = 'RFGHw'  # these tiles have a floor with a bronze star
FILLED = STARRED + 'n'  # these tiles have no space for decoration at their railings
OWN = (  # templates in which each quarter has its own models
    'FloorA', 'FloorB', 'FloorC', 'Wall', 'WallLamp', 'WallBroken', 'Railing', 'RailingLamp', 'Pillar', 'Gate', 'Entrance',
)


FLAT = [90, 0, 0]  # rotation of pictures on the floor


def component(kind, **members):
    return {'kind': kind, **members}


def thing(name, components=(), children=(), **more):
    """One object of a scene, without empty members."""
    entry = {'name': name, **more}
    if components:
        entry['components'] = list(components)
    if children:
        entry['children'] = list(children)
    return entry


def box(size, **more):
    return component('BoxCollider', Center=[0, 0, 0], Size=list(size), **more)


def picture(name, sprite, size, rotation, position, tint):
    """A picture in the world, with its size in metres."""
    image = component('Image', Picture=sprite, Tint=tint, TakesHits=False)
    return thing(name, [image], rect={'Size': list(size)}, position=position, rotation=rotation)


class Room:
    def __init__(self, plan, cameraOffset, quarter=quarters.TERRACES):
        self.plan, self.lot, self.cameraOffset, self.quarter = plan, random.Random(plan.name), cameraOffset, quarter
        rows, columns = zip(*plan.floor)
        self.middle = (min(rows) + max(rows)) / 2, (min(columns) + max(columns)) / 2
        self.size = (max(rows) - min(rows) + 1) * TILE, (max(columns) - min(columns) + 1) * TILE
        self.outside = self.flood((min(rows) - 2, min(columns) - 2), (max(rows) + 2, max(columns) + 2))

    def own(self, template):
        """The quarter's variant of a template, if it has one."""
        return template + self.quarter.suffix if template in OWN else template

    def model(self, name):
        return f'models/{name}{self.quarter.suffix}.glb'

    def flood(self, low, high):
        """The cells outside of the room. Other cells without a floor are holes."""
        seen, edge = set(), [low]
        while edge:
            cell = edge.pop()
            if cell not in seen and cell not in self.plan.floor and all(low[i] <= cell[i] <= high[i] for i in (0, 1)):
                seen.add(cell)
                edge += [(cell[0] + r, cell[1] + c) for r, c in BESIDE.values()]
        return seen

    def place(self, cell, x=0, z=0):
        """A cell's position: up in the plan is +x, right is +z."""
        return [(self.middle[0] - cell[0]) * TILE + x, 0, (cell[1] - self.middle[1]) * TILE + z]

    def edge(self, cell, side, inward=0):
        x, z, _ = INTO[side]
        return self.place(cell, x * (inward - TILE / 2), z * (inward - TILE / 2))

    def marked(self, marks):
        return sorted(cell for cell, mark in self.plan.cells.items() if mark in marks)

    # ---- objects of a room

    def floors(self):
        for cell in sorted(self.plan.floor):
            tile = 'FloorC' if self.plan.cells[cell] in STARRED else self.lot.choice(['FloorA', 'FloorA', 'FloorB'])
            yield {'template': self.own(tile), 'position': self.place(cell), 'rotation': [0, self.lot.randrange(4) * 90, 0]}

    def door(self, cell, side):
        """The doorstep behind an edge, if one belongs to this tile."""
        beside = cell[0] + BESIDE[side][0], cell[1] + BESIDE[side][1]
        return self.plan.cells.get(beside) == ('E' if side in FAR else 'S')

    def borders(self):
        for cell in sorted(self.plan.floor):
            for side, (row, column) in BESIDE.items():
                beside = cell[0] + row, cell[1] + column
                if beside in self.plan.floor or self.door(cell, side):
                    continue
                hides = (cell[0] - 1, cell[1] + 1) in self.plan.floor  # a wall would hide this tile
                wall = side in FAR and beside in self.outside and not hides
                name = self.lot.choice(['Wall'] * 5 + ['WallBroken']) if wall else 'Railing'
                at = {'position': self.edge(cell, side), 'rotation': [0, INTO[side][2], 0]}
                ornaments = self.quarter.ornaments
                if self.isLit(cell, side, name):
                    yield self.lamp(cell, side, name + 'Lamp')
                    name += 'Lamp'
                elif name in ornaments and (wall or self.plan.cells[cell] not in FILLED):
                    yield thing('Ornament', model=self.model(ornaments[name]), **at)
                if wall and sum(cell) % 3 == 0 and self.isFree(beside):
                    yield thing('Skyline', model=self.model(self.quarter.behind), **at)
                if self.quarter.air and beside in self.outside and sum(cell) % 2:
                    air = component('ParticleSystem', Area=TILE / 2, **self.quarter.air)
                    yield thing('Air', [air], position=self.edge(cell, side, -AIR))
                higher = {'scale': [1, 1.006, 1]} if wall and side[1] == 'x' else {}  # avoids flickering at corners, where two walls overlap
                yield {'template': self.own(name), **at, **higher}

    def isFree(self, cell):
        """Whether tall scenery at this place hides no floor."""
        return not any((cell[0] - up, cell[1] + right) in self.plan.cells for up in range(3) for right in range(3))

    def isLit(self, cell, side, name):
        """Every second wall and every third railing has a lamp."""
        along = cell[1] if side[1] == 'x' else cell[0]
        return along % 2 == 0 if name == 'Wall' else name == 'Railing' and along % 3 == 0

    def lamp(self, cell, side, name):
        """The light of a wall's or railing's lamp."""
        x, z, yaw = INTO[side]
        if name == 'WallLamp':
            position = self.edge(cell, side, 1.1)
        else:  # on the railing's right post
            position = self.edge(cell, side)
            position[0] += POST * math.cos(math.radians(yaw))
            position[2] -= POST * math.sin(math.radians(yaw))
        position = [round(position[0], 2), 1.9, round(position[2], 2)]
        tint, strength = self.quarter.lamps
        light = component('Light', Tint=tint, Intensity=strength, Range=7)
        return thing('Lamp', [light], position=position)

    def doors(self, sides):
        for cell in sorted(self.plan.floor):
            for side in sides:
                if self.door(cell, side):
                    yield cell, side, 'RightSide' if side[1] == 'x' else 'LeftSide'

    def startPoints(self):
        for cell, side, name in self.doors(('-x', '-z')):
            yield {
                'name': name,
                'template': self.own('Entrance'),
                'position': self.edge(cell, side, WALKED),
                'rotation': [0, INTO[side][2], 0],
                'set': {'RoomStartPoint': {'direction': name}},
            }

    def exits(self):
        for cell, side, name in self.doors(FAR):
            yield {
                'name': name,
                'template': self.own('Gate'),
                'position': self.edge(cell, side),
                'rotation': [0, INTO[side][2], 0],
                'set': {'GameLevelEntrance': {'nextRoomStartPointDir': name}},
            }

    def spawnPoints(self):
        """The first wave uses points next to an entrance only when no others are free."""
        held = [(cell, 0 if side == '-x' else 1) for cell, side, _ in self.doors(('-x', '-z'))]
        for index, cell in enumerate(self.marked('clsw')):
            mark = self.plan.cells[cell]
            point = {'MonsterType': MONSTER_TYPES.get(mark, 'CloseRange'), **({'MonsterID': WARDEN} if mark == 'w' else {})}
            if any(cell[axis] == door[axis] for door, axis in held):
                point['IsValidWhenFirstWave'] = True
            yield thing(str(index + 1), [component('MonsterGenPoint', **point)], position=self.place(cell))

    def furniture(self):
        for cell in self.marked(THINGS):
            mark = self.plan.cells[cell]
            turn = FACING.get(mark, self.lot.randrange(8) * 45 if mark in 'PVb' else 0)
            yield {'template': self.own(THINGS[mark]), 'position': self.place(cell), **({'rotation': [0, turn, 0]} if turn else {})}
        for cell in self.marked('d'):
            yield self.darts(cell)

    def darts(self, cell):
        """A dart trap: the head is on the tile, its plate between this tile and the next one towards the middle."""
        across = (self.middle[0] - cell[0]) ** 2 > (self.middle[1] - cell[1]) ** 2
        side = ('+x' if cell[0] < self.middle[0] else '-x') if across else ('+z' if cell[1] > self.middle[1] else '-z')
        x, z, yaw = INTO[side]
        return {'template': 'DartTrap', 'position': self.place(cell, x * TILE / 2, z * TILE / 2), 'rotation': [0, yaw, 0]}

    def cameraArea(self):
        """The volume where the camera can be: the inner part of the room, moved by the camera's offset from the hero.
        A small room is in view as a whole when the camera stays at its middle, or a little above it: the hero's health
        would cover the exit on the left."""
        x, y, z = self.cameraOffset
        inner = [length - 2 * TILE if length > 3 * TILE else 1 for length in self.size]
        if inner == [1, 1]:
            x, z = x + 1, z + 1
        return thing('@CameraReachableArea', [box([inner[0], 12, inner[1]], IsTrigger=True)], position=[x, y, z])

    def hall(self):
        """The visible parts of the room, for scenes with their own light."""
        return [
            thing('Floor', children=list(self.floors())),
            thing('Borders', children=list(self.borders())),
            *([thing('Things', children=things)] if (things := self.things()) else []),
        ]

    def things(self):
        return list(self.furniture()) + list(DECORATION.get(self.plan.name, lambda _: [])(self))

    def scene(self, kind):
        (sun, strength), behind = ROOM_LIGHT.get(kind, (self.quarter.sun, BEHIND))
        turn = (quarters.TERRACES if kind in ROOM_LIGHT else self.quarter).sunTurn
        lights = [('Sun', sun, strength, turn), ('HeroSun', FIGURES_LIGHT, 1.4, [30, 0, 0]), ('HeroFill', behind, 1.6, [10, 200, 0])]
        environment = thing(
            'Environment',
            [
                component(
                    'MapEnvironmentSetting',
                    m_SceneMainLight='Sun',
                    m_CharacterMainLight='HeroSun',
                    m_CharacterAdditionalLight='HeroFill',
                    m_GroundHeight=0,
                    m_ShadowColor='#0F0D24',
                )
            ],
            [thing(name, [component('Light', Tint=tint, Intensity=power)], rotation=turn) for name, tint, power, turn in lights],
        )
        rewards = [thing(str(index + 1), [component('RewardGenPoint')], position=self.place(cell)) for index, cell in enumerate(self.marked('R'))]
        gameplay = [
            thing('@StartPoint', children=list(self.startPoints())),
            thing('@RoomEntrance', children=list(self.exits())),
            thing('@MonsterGen', children=list(self.spawnPoints())),
            *([thing('@RewardGen', children=rewards)] if rewards else []),
            self.cameraArea(),
        ]
        depths = thing('Depths', model=self.model('Depths'))
        return {'objects': [thing('@Gameplay', children=gameplay), environment, *self.hall(), depths]}


def mural(room):
    """The signs of four gods, painted on the floor around the fire."""
    for index, (god, x, z) in enumerate((('Zeus', 1, 1), ('Athena', 1, -1), ('Hephaistos', -1, -1), ('Hermes', -1, 1))):
        yield picture(f'Painting{index + 1}', f'{god}_symbol_large', [1.7, 1.7], FLAT, [x * 2, 0.05, z * 2], '#FFFFFF70')


DECORATION = {'Room_Mural': mural}


def write(file, tree):
    file.write_text(json.dumps(tree, indent=1) + '\n', encoding='utf-8')


def write_sources(out, files, isSound):
    """Lists the files for which the build runs this script again. Their folders are among them, since a file that is added
    may have an old date. While there are mistakes, the list has a file that never exists, "mended": the script then runs
    with every build."""
    folders = sorted({file.parent for file in files})
    files = (out / 'catalogue.json', *files, *folders, *([] if isSound else [out / 'mended']))
    names = [str(file).replace('$', '$$').replace(' ', '\\ ') for file in files]
    (out / 'sources.d').write_text(f'{names[0]}: {" ".join(names[1:])}\n', encoding='utf-8')


def read_text(file):
    """The file's text, or None when it can't be read."""
    try:
        return file.read_text(encoding='utf-8-sig')
    except (OSError, UnicodeDecodeError):
        return None


def read_rooms(text):
    """Rows of the table of rooms, with their lines in the file. tools/pack_tables reports unreadable cells."""
    lines = [(number, line) for number, line in enumerate(text.splitlines(), 1) if not line.startswith('#')]
    rows = csv.DictReader(line for _, line in lines)
    needed = {'SceneRes', 'LevelType', 'EntranceDirs', 'ExitDirs'}
    if not needed <= set(rows.fieldnames or []):
        return []
    return [(number, row) for (number, _), row in zip(lines[1:], rows) if all(row[column] is not None for column in needed)]


def camera_offset(text):
    """The camera's offset from the hero, from the first scene. The game itself reports mistakes in that scene."""
    try:
        edge = list(json.loads(text)['objects'])
        while edge:
            entry = edge.pop()
            edge += entry.get('children', [])
            for part in entry.get('components', []):
                if part['kind'] == 'VirtualCamera':
                    x, y, z = (float(part) for part in part['FollowOffset'])
                    return [x, y, z]
    except (ValueError, KeyError, TypeError, AttributeError):
        pass
    return [0, 0, 0]


def plan_of(row):
    """The plan's name: the scene's name without the suffix of a quarter."""
    suffixes = [quarter.suffix for quarter in quarters.OTHERS if row['SceneRes'].endswith(quarter.suffix)]
    return row['SceneRes'].removesuffix(suffixes[0]) if suffixes else row['SceneRes']


def own_scene(row):
    """The scene that the row's theme makes of the plan. tools/pack_tables reports unknown themes."""
    theme = row.get('ThemeID')
    return plan_of(row) + quarter_of(theme).suffix if not theme or theme in quarters.BY_THEME else row['SceneRes']


def quarter_of(theme):
    return quarters.BY_THEME.get(theme, quarters.TERRACES)


def find_faults(plans, rooms):
    """Mistakes in the plans, and differences between them and the table of rooms."""
    for name, plan in plans.items():
        yield from (f'rooms.txt: {name}: {fault}' for fault in plan.faults)
        yield from (f'rooms.txt: {name}: nothing is marked "{mark}"' for mark in sorted(set(plan.cells.values()) - KNOWN))
    for line, row in rooms:
        if plan := plans.get(plan_of(row)):
            if row['SceneRes'] != own_scene(row):
                yield f'tables/LevelRoom.csv:{line}: SceneRes: another theme has this scene, theme {row["ThemeID"] or 1} has {own_scene(row)}'
            yield from (f'tables/LevelRoom.csv:{line}: {mistake}' for mistake in checks.mistakes(plan, row))


def main(content, out):
    out.mkdir(parents=True, exist_ok=True)
    sources = [content / name for name in ('rooms.txt', 'tables/LevelRoom.csv', 'scenes/FirstScene.json')]
    plan, table, scene = sources
    text = read_text(plan)
    if not text and (out / 'catalogue.json').exists():  # keeps the rooms of the last build
        write(out / 'faults.json', [UNREADABLE])
        write_sources(out, sources, isSound=False)
        return (out / 'catalogue.json').touch()
    plans = read_plans(text or '')
    rooms = read_rooms(read_text(table) or '')
    faults = list(find_faults(plans, rooms)) if text else [UNREADABLE]
    offset, catalogue = camera_offset(read_text(scene)), []

    def build(name, kind, tree):
        write(out / f'{name}.json', tree)
        catalogue.append({'address': name, 'kind': kind, 'file': f'{name}.json'})

    for quarter in quarters.OTHERS:
        models = {f'models/{part}.glb': f'models/{part}{quarter.suffix}.glb' for part in quarters.PARTS}
        for name in OWN:
            build(name + quarter.suffix, 'template', {'template': name, 'models': models})

    scenes = {row['SceneRes']: (plan_of(row), row['LevelType'], row.get('ThemeID')) for _, row in rooms if row['SceneRes'] == own_scene(row)}
    used = {plan for plan, _, _ in scenes.values()}
    for name, plan in plans.items():
        if not name.startswith('Room_') and plan.floor:
            build(name, 'template', thing(name, children=Room(plan, offset).hall()))
        elif name not in used:
            scenes[name] = name, None, None
    for name, (plan, kind, theme) in scenes.items():
        if plan in plans and plans[plan].floor:
            build(name, 'scene', Room(plans[plan], offset, quarter_of(theme)).scene(kind))
    write(out / 'faults.json', faults)
    write_sources(out, sources, isSound=not faults)
    write(out / 'catalogue.json', catalogue)


if __name__ == '__main__':
    if len(sys.argv) != 3:
        raise SystemExit(__doc__)
    main(Path(sys.argv[1]), Path(sys.argv[2]))
