"""What a room's row in LevelRoom.csv and its floor plan must agree on."""
from plans import MONSTER_TYPES

FIGHTS = ('Transition', 'Encounter', 'Challenge')
DROPPED_AT_ONCE = ('Rewards', 'Recover', 'Challenge')  # rewards that lie in the room from the start


def mistakes(plan, row):
    kind, marks = row['LevelType'], list(plan.cells.values())
    if sorted(row['EntranceDirs'].split('|')) != sorted(plan.entrances):
        yield f'EntranceDirs: the plan of {plan.name} has the ways in {"|".join(plan.entrances)}'
    if row['ExitDirs'] != '|'.join(plan.exits):
        yield f'ExitDirs: the plan of {plan.name} has the ways out {"|".join(plan.exits)}'
    if marks.count('R') != (kind in DROPPED_AT_ONCE):
        yield f'LevelType: {plan.name} has {marks.count("R")} reward points'
    if kind == 'Recover' and marks.count('F') != 1:
        yield f'LevelType: {plan.name} needs one spring'
    if kind == 'Boss' and marks.count('w') != 1:
        yield f'LevelType: {plan.name} needs a place for the boss'
    for mark, monsters in MONSTER_TYPES.items():
        if kind in FIGHTS and mark not in marks:
            yield f'LevelType: {plan.name} lacks spawn points for {monsters}'
