"""Reads floor plans."""

MONSTER_TYPES = {'c': 'CloseRange', 'l': 'LongRange', 's': 'Sprint'}
OUTSIDE = ' SE'
TRAPS = 'nbdT'  # these start when the hero steps on them


class Plan:
    def __init__(self, name, lines):
        self.name = name
        self.cells = {
            (row, column): mark for row, line in enumerate(lines) for column, mark in enumerate(line) if mark != ' '
        }
        self.floor = {cell for cell, mark in self.cells.items() if mark not in OUTSIDE}
        self.entrances, self.exits, self.faults = [], [], []
        for cell, mark in self.cells.items():
            if mark in 'SE':
                self.openDoor(cell, mark)
        self.faults += [f'line {row + 1} is blank' for row, line in enumerate(lines) if not line.strip()]
        if not self.floor:
            self.faults.append('no floor')
        elif self.floor != self.reached():
            self.faults.append('floor in separate pieces')

    def openDoor(self, cell, mark):
        """An entrance lies below or left of its floor tile, an exit above or right of it."""
        row, column = cell
        step = -1 if mark == 'S' else 1
        sides = {'RightSide': (row + step, column), 'LeftSide': (row, column - step)}
        beside = [side for side, tile in sides.items() if tile in self.floor]
        if len(beside) != 1:
            self.faults.append(f'{mark} in line {row + 1} touches {len(beside)} tiles')
        if any(self.cells[sides[side]] in TRAPS for side in beside):
            self.faults.append(f'{mark} in line {row + 1} leads over a trap')
        (self.entrances if mark == 'S' else self.exits).extend(beside)

    def reached(self):
        seen, edge = set(), [next(iter(self.floor))]
        while edge:
            cell = edge.pop()
            if cell in self.floor and cell not in seen:
                seen.add(cell)
                edge += [(cell[0] + r, cell[1] + c) for r, c in ((0, 1), (1, 0), (0, -1), (-1, 0))]
        return seen


def read_plans(text):
    """Returns the plans by name. A second plan with the same name is reported as a fault."""
    plans, name, lines, blank = {}, None, [], []
    for line in text.splitlines() + ['End']:
        if line.startswith('#'):
            continue
        if line[:1].isalpha():
            if name in plans:
                plans[name].faults.append('a second plan has this name')
            elif name:
                plans[name] = Plan(name, lines)
            name, lines, blank = line.split()[0], [], []
        elif not line.strip():
            blank.append(line)
        elif name:  # blank lines before and after a plan don't belong to it
            lines += [*blank, line] if lines else [line]
            blank = []
    return plans
