#!/usr/bin/python3
"""Renders the game's sounds into content/sounds: build.py [part of an address ...]

Needs python3-numpy, python3-scipy and vorbis-tools. The same script gives the same files.
"""
import os
import subprocess
import sys
import zlib
from multiprocessing import Pool
from pathlib import Path

os.environ.setdefault('OMP_NUM_THREADS', '1')

import numpy as np

import music
import synth as s
from effects import EFFECTS

sys.path.insert(0, str(Path(__file__).resolve().parents[1]))
import catalogue

OUT = catalogue.CONTENT / 'sounds'
PEAK = 10 ** (-3 / 20)
PUNCH = -14.0                                           # loudest tenth of a second, LUFS
# Volume of each piece. In a fight, blows and warnings are 6 LU louder than the music.
MUSIC = {'login': .4, 'home': .4, 'story': .5, 'battle': .32, 'boss': .32}

SCORE = {
    'MU_Login': ('title screen', 'login', True),
    'MU_Home_FadeIn': ('arriving home, leads into MU_Home_Loop', 'home', False),
    'MU_Home_Loop': ('home, between two runs', 'home', True),
    'MU_Story': ('the story before the game, in step with its cut-scene', 'story', False),
}
for _name, _what in (('Battle', 'battle'), ('Boss', 'boss fight')):
    for _part, _about, _loop in (
            ('FadeIn', 'entering the room, leads into Before', False),
            ('Before', 'waiting for the fight', True),
            ('Trigger', 'the fight breaks out, leads into During', False),
            ('During', 'the fight', True),
            ('FadeOut', 'the fight is won, follows During', False)):
        SCORE[f'MU_{_name}_{_part}'] = (f'{_what}: {_about}', _what.split()[0], _loop)


def loudest(x):
    n = s.size(.1)
    total = np.concatenate(([0], np.cumsum(s.weigh(np.pad(x, (n, n))) ** 2)))
    return -0.691 + 10 * np.log10(np.max(total[n:] - total[:-n]) / n)


def turn(x):
    """Lets a loop begin and end where the sound crosses zero quietly: elsewhere its first and last samples tick."""
    return np.roll(x, -np.argmin(sum(np.abs(np.roll(x, i)) for i in range(-3, 5))))


def finish(x, loop):
    """Equal peaks, near-equal punch, quiet ends."""
    if not loop:
        x = s.high(x, 35)
        loud = np.flatnonzero(np.abs(x) > np.abs(x).max() * 10 ** (-46 / 20))
        last = np.flatnonzero(np.abs(x) > np.abs(x).max() * 10 ** (-54 / 20))[-1]
        x = x[max(0, loud[0] - s.size(.001)):last + 1]
    x = x / np.abs(x).max()
    if loop:
        x = turn(s.soft(x * 1.4, .6, 1))
    for _ in range(0 if loop else 6):                   # round the peaks off while the sound is too quiet
        lack = PUNCH - loudest(x * PEAK)
        if lack < .5:
            break
        x = s.soft(x * 10 ** (min(lack, 1.5) / 20), .5, 1)
        x /= np.abs(x).max()
    if not loop:
        x = s.edges(x, .0008, min(.12, .25 * len(x) / s.SR))
        x = np.pad(x, (s.size(.003), s.size(.006)))     # some decoders lose the first or last samples
    x *= PEAK / np.abs(x).max()
    return x * 10 ** (np.clip(PUNCH + 1.5 - loudest(x), -2, 0) / 20)


def encode(address, x):
    """Returns the peak after decoding. x is (channels, samples)."""
    path = str(OUT / f'{address}.ogg')
    pcm = (np.clip(x, -1, 1).T * 32767).round().astype('<i2').tobytes()
    subprocess.run(['oggenc', '-Q', '-r', '-B', '16', '-C', str(len(x)), '-R', str(s.SR), '-q', '3',
                    '-s', str(zlib.crc32(address.encode()) & 0x7fffffff), '-o', path, '-'], input=pcm, check=True)
    back = subprocess.run(['oggdec', '-Q', '-R', '-o', '-', path], capture_output=True, check=True).stdout
    return np.abs(np.frombuffer(back, '<i2').astype(float)).max() / 32768


def write(address, x):
    x = np.atleast_2d(x)
    want, gain = np.abs(x).max(), 1.0
    for _ in range(4):
        off = encode(address, x * gain) / want          # the codec moves peaks a little
        if len(x) == 2 or abs(off - 1) < .03:
            break
        gain /= off
    return round(x.shape[1] / s.SR, 3)


def render(job):
    kind, name = job
    if kind == 'music':
        return {a: write(a, x) for a, x in getattr(music, name)().items()}
    e = EFFECTS[name]
    return {name: write(name, finish(e['make'](s.seed(name)), e['loop']))}


def main(wanted):
    def asked(a):
        return not wanted or any(w in a for w in wanted)
    pieces = dict.fromkeys(piece for a, (_, piece, _) in SCORE.items() if asked(a))
    jobs = [('music', p) for p in pieces] + [('effect', a) for a in EFFECTS if asked(a)]
    seconds = {e['address']: e['seconds'] for e in catalogue.read('sounds')} if wanted else {}
    with Pool() as pool:
        for done in pool.imap_unordered(render, jobs):
            seconds.update(done)
    # The game keeps everything under this label loaded, so that a blow is heard in its own frame.
    rows = [(a, e['loop'], e['volume'], e['about'], dict(labels=['SoundEffect']) | (dict(takes=e['takes']) if e['takes'] else {}))
            for a, e in EFFECTS.items()]
    rows += [(a, loop, MUSIC[piece], about, {}) for a, (about, piece, loop) in SCORE.items()]
    catalogue.write('sounds', [
        dict(address=a, kind='audio clip', file=f'{a}.ogg', seconds=seconds[a], loop=loop, volume=volume, **more, about=about)
        for a, loop, volume, about, more in rows if a in seconds])
    print(f'{len(jobs)} rendered, {sum(f.stat().st_size for f in OUT.glob("*.ogg")) / 1e6:.2f} MB in all')


if __name__ == '__main__':
    main(sys.argv[1:])
