"""Writes the catalogue of a folder of art: addresses for the game, and notes for its users."""
import json
from pathlib import Path

CONTENT = Path(__file__).resolve().parents[2] / 'content'


def write(folder, entries):
    lines = ',\n'.join('  ' + json.dumps(entry, ensure_ascii=False) for entry in sorted(entries, key=lambda e: e['address']))
    (CONTENT / folder / 'catalogue.json').write_text(f'[\n{lines}\n]\n', encoding='utf-8')


def read(folder):
    return json.loads((CONTENT / folder / 'catalogue.json').read_text(encoding='utf-8'))
