"""Writes the function that registers a folder's kinds, with a call for each CONTENT_KIND and SCREEN of its sources.

    collect_kinds.py AddCombatKinds OUTPUT SOURCE...
"""
import re
import sys
from pathlib import Path

LINE = re.compile(r"^\s*(?:CONTENT_KIND(?:_NAMED)?|SCREEN)\(([^,]+),\s*(\w+)", re.MULTILINE)

function, output, *sources = sys.argv[1:]
kinds = sorted(kind for source in sources for _, kind in LINE.findall(Path(source).read_text()))
text = "namespace Ashvane {\n"
text += "".join(f"void AddKind_{kind}();\n" for kind in kinds)
text += f"void {function}();\n\nvoid {function}() {{\n"
text += "".join(f"    AddKind_{kind}();\n" for kind in kinds)
text += "}\n}  // namespace Ashvane\n"
path = Path(output)
if not path.exists() or path.read_text() != text:  # an unchanged file isn't written, which saves compiling it again
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text)
