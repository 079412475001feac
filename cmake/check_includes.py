"""Fails when a source of src/ includes a folder that stands above its own, or belongs to no folder: see src/README.md.

    check_includes.py src/CMakeLists.txt [STAMP]

The list file gives the order: a folder may include those that the file adds earlier, and those of its own ring.
"""
import re
import sys
from pathlib import Path

list_file = Path(sys.argv[1])
root = list_file.parent
text = re.sub(r"#.*", "", list_file.read_text())
folders = re.findall(r"add_subdirectory\((\S+)\)", text)
ring = [name.replace("_", "/", 1) for name in " ".join(re.findall(r"ashvane_ring\(([^)]*)\)", text)).split()]
level = {folder: i for i, folder in enumerate(folders)}
level.update({folder: max(level[other] for other in ring) for folder in ring})


def folder_of(path):
    """The deepest folder of the list that contains this file; '' for outside headers."""
    while path and path not in level:
        path = path.rpartition("/")[0]
    return path


INCLUDE = re.compile(r'^#include "([^"]+)/', re.MULTILINE)
mistakes = []
for folder in folders:
    for source in sorted((root / folder).rglob("*.[ch]*")):
        text = source.read_text()
        for include in INCLUDE.finditer(text):
            other = folder_of(include[1])
            if other and level[other] > level[folder]:
                line = text.count("\n", 0, include.start()) + 1
                mistakes.append(f'{source}:{line}: error: "{folder}" stands below "{other}" and must not know it')
for source in sorted(root.rglob("*.[ch]*")):
    folder = source.parent.relative_to(root)
    if not folder_of(folder.as_posix()):
        mistakes.append(f'{source}: error: "{folder}" needs a CMakeLists.txt and a line in src/CMakeLists.txt')
if mistakes:
    print("\n".join(mistakes))
    print("src/README.md shows what stands on what. Ask through an interface of your own folder, or raise an event.")
    sys.exit(1)
if len(sys.argv) > 2:
    Path(sys.argv[2]).touch()
