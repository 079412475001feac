#!/usr/bin/env python3
"""Simulates 10,000 runs and prints statistics of them: balance.py [RUNS]

The rules of rooms, doors, rewards, wishes and waves are the game's; the player is an average one (run.py). The exit
code is 1 when a run got stuck.
"""
import json
import subprocess
import sys
from collections import Counter
from multiprocessing import Pool
from pathlib import Path
from tempfile import TemporaryDirectory

import run
from data import Data

ROOT = Path(__file__).resolve().parent.parent.parent
SHARES = 20
COLUMNS = ['Chapter', 'fights', 'seconds a fight', 'monsters', 'health lost', 'damage a second', 'a Husk falls in', 'a Brute', 'average player ends here']
HUSK, BRUTE = 1, 3


def read_tables():
    """Reads the tables of `content` as the game does: packed by the last build's packer."""
    packers = sorted(ROOT.glob('build/*/tools/pack_tables/pack_tables'), key=lambda path: path.stat().st_mtime)
    if not packers:
        raise SystemExit('Build the game first, with ./play')
    with TemporaryDirectory() as folder:
        subprocess.run([packers[-1], ROOT / 'content', folder], check=True)
        faults = json.loads(Path(folder, 'faults.json').read_text())
        if faults:
            raise SystemExit('\n'.join(faults))
        return json.loads(subprocess.run([packers[-1], f'{folder}/TableData.bytes'], check=True, capture_output=True).stdout)


def report(statistics, data):
    runs = statistics['runs']

    def each(name):
        return statistics[name] / runs

    print(f'{runs} runs; on average {each("rooms"):.1f} rooms, {each("monsters"):.0f} monsters ({each("elites"):.0f} elite), {each("waves"):.0f} waves,')
    print(f'{each("rewards"):.1f} rewards, {each("seconds") / 60:.1f} minutes')
    for word, what in (('room ', 'Rooms'), ('reward ', 'Rewards'), ('wish ', 'Wishes taken')):
        names = [name for name, _ in statistics.most_common() if name.startswith(word)]
        print(f'{what}: ' + ', '.join(f'{name[len(word):]} {each(name):.2f}' for name in names))
    print(f'\n| {" | ".join(COLUMNS)} |\n{"|---" * len(COLUMNS)}|')
    for chapter, row in data.chapters.items():
        fights = statistics[f'fights {chapter}']
        seconds, damage, monsters, power = (statistics[f'fight {what} {chapter}'] / fights for what in ('seconds', 'damage', 'monsters', 'power'))
        husk, brute = (data.monsters[row['Themes'][0] * 100 + kind]['NormalHP'] / power for kind in (HUSK, BRUTE))
        ends = 100 * each(f'falls in chapter {chapter}')
        print(f'| {chapter} | {fights / runs:.1f} | {seconds:.0f} | {monsters:.0f} | {damage:.0f} | {power:.0f} '
              f'| {husk:.1f} s | {brute:.1f} s | {ends:.0f} % |')
    print(f'\nThe Warden takes {each("boss seconds"):.0f} s with his greeting; by then the hero hits {1 + each("strength"):.1f} times as hard.')
    print(f'{100 * each("reached the end"):.0f} % of average players win.\n')


def main(runs):
    data = Data(read_tables())
    with Pool() as pool:
        shares = pool.map(run.play, [(data, runs // SHARES, seed) for seed in range(SHARES)], chunksize=1)
    report(sum((statistics for statistics, _ in shares), Counter()), data)
    deadEnds = sum((ends for _, ends in shares), Counter())
    print(f'Dead ends: {sum(deadEnds.values())}')
    for end, count in deadEnds.most_common(20):
        print(f'  {count} x {end}')
    return 1 if deadEnds else 0


if __name__ == '__main__':
    sys.exit(main(int(sys.argv[1]) if len(sys.argv) > 1 else 10000))
