"""Compares a room's row in LevelRoom.csv with its floor plan."""
from math import dist

from plans import MONSTER_TYPES

FIGHTS = ('Transition', 'Encounter', 'Challenge')
KINDS = (*FIGHTS, 'Home', 'Recover', 'Rewards', 'Boss')
DROPPED_AT_ONCE = ('Rewards', 'Recover', 'Challenge')  # rewards that lie in the room from the start


def is_read(sides):
    """False for unknown names, which tools/pack_tables reports."""
    return set(sides.split('|')) <= {'LeftSide', 'RightSide', ''}


def ways(direction, sides):
    return f'has the ways {direction} {"|".join(sides)}' if sides else f'has no way {direction}'


def spread(cells):
    """The greatest distance between two of the cells, in tiles."""
    return max((dist(a, b) for a in cells for b in cells), default=0)


def mistakes(plan, row):
    kind, marks = row['LevelType'], list(plan.cells.values())
    if is_read(row['EntranceDirs']) and sorted(row['EntranceDirs'].split('|')) != sorted(plan.entrances):
        yield f'EntranceDirs: the plan of {plan.name} {ways("in", plan.entrances)}'
    if is_read(row['ExitDirs']) and row['ExitDirs'] != '|'.join(plan.exits):
        yield f'ExitDirs: the plan of {plan.name} {ways("out", plan.exits)}'
    if kind not in KINDS:
        return
    if marks.count('R') != (kind in DROPPED_AT_ONCE):
        yield f'LevelType: {plan.name} has {marks.count("R")} reward points'
    if kind == 'Recover' and marks.count('F') != 1:
        yield f'LevelType: {plan.name} needs one spring'
    if kind == 'Boss' and marks.count('w') != 1:
        yield f'LevelType: {plan.name} needs a place for the boss'
    for mark, monsters in MONSTER_TYPES.items():
        # Monsters don't appear within 3 m of the hero, who could otherwise hold up the fight by standing at the only point.
        if kind in FIGHTS and spread([cell for cell, own in plan.cells.items() if own == mark]) < 2:
            yield f'LevelType: {plan.name} needs two spawn points for {monsters} that are at least 2 tiles apart'
