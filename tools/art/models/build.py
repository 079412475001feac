#!/usr/bin/python3
"""Models everything in content/models: build.py [heroes monsters room bronze gardens oaths props]

Needs blender and python3-numpy. Takes about 20 s.
"""
import json
import os
import struct
import subprocess
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path[:0] = [os.path.dirname(HERE), os.path.dirname(os.path.dirname(HERE))]
sys.dont_write_bytecode = True

import catalogue  # noqa: E402
import quarters  # noqa: E402

OUT = catalogue.CONTENT / "models"

# Metres and seconds; models face +z, y is up.
MODELS = {
    "heroes": {
        "Artemis": "archer; bow string on joint nock, arrow on joint arrow",
        "Felix": "broad swordsman",
        "Cat": "companion of Felix",
    },
    "monsters": {
        "Husk": "thin melee soldier",
        "Lancer": "armoured, charges with a lance",
        "Slinger": "throws the stones that circle it",
        "Brute": "fat, slow, with a hammer",
        "Wisp": "flies at 1.3 m; the origin is on the ground",
        "Warden": "boss with cleaver and mace",
    },
    "room": {
        "FloorA": "4 m floor tile, plain",
        "FloorB": "4 m floor tile, cracked and overgrown",
        "FloorC": "4 m floor tile with a bronze star",
        "Wall": "4 m wall along x, 3 m high; fades",
        "WallBroken": "4 m wall, fallen in; fades",
        "Pillar": "5 m pillar; fades",
        "Stairs": "4 m long, climb 1 m towards -z",
        "WallLamp": "4 m wall with a lamp; fades",
        "Railing": "4 m railing along x",
        "RailingLamp": "4 m railing with a lamp on its post at +x",
        "Depths": "roofs of the dead city far below a room",
        "Arch": "doorway along x for Gate, 2.5 m wide; fades",
        "Gate": "two leaves that open towards -z; Active: open, light shows the way out",
        "Brazier": "fire bowl",
        "HubShrine": "heart of the hub, 5.8 m across",
        "Ruin": "columns behind a wall",
    },
    "bronze": {
        "Shields": "on a wall",
        "Embers": "in the floor at a railing",
        "Chimney": "behind a wall",
    },
    "gardens": {
        "Ivy": "on a wall",
        "Flowers": "at the foot of a railing",
        "Cypresses": "behind a wall",
    },
    "oaths": {
        "OathTablet": "on a wall",
        "Candles": "at the foot of a railing",
        "OathHand": "behind a wall",
    },
    "props": {
        "StatueZeus": "god flagstone of Zeus",
        "StatueAthena": "god flagstone of Athena",
        "StatueHermes": "god flagstone of Hermes",
        "StatueHephaestus": "god flagstone of Hephaestus",
        "Fruit": "reward: intensify; around its own centre",
        "Hammer": "reward: remould; around its own centre",
        "BloodCrystal": "reward: blood crystal; around its own centre",
        "Crate": "reward: building material",
        "Spring": "healing spring",
        "ExitMarker": "frame for the picture of the next reward, 0.64 m inside; around its own centre",
        "NeedleTrap": "2 m plate with needles; StepOn, Uplift, Damage follow each other",
        "DartTrap": "spits darts towards +z from 0.8 m",
        "BombTrap": "Pre swells for 1.2 s, Explode throws the shell",
        "Vase": "breaks",
        "Portal": "seal on the floor out of which foes rise",
        "Arrow": "shot, flies towards +z",
        "StoneShot": "shot, flies towards +z",
        "FireOrb": "shot of heroes, flies towards +z",
        "GrimOrb": "shot of monsters, flies towards +z",
    },
}

for quarter in quarters.OTHERS:
    family = quarter.suffix[1:].lower()
    own = {**{part: MODELS["room"][part] for part in quarters.PARTS}, **MODELS[family]}
    MODELS[family] = {name + quarter.suffix: about for name, about in own.items()}


def describe(name, about):
    """Reads a model's description from its file. box: in the first frame; strike: when a blow or shot lands."""
    with open(OUT / (name + ".glb"), "rb") as file:
        head = file.read(20)
        doc = json.loads(file.read(struct.unpack("<I", head[12:16])[0]))
    accessors, parts = doc["accessors"], [p for m in doc["meshes"] for p in m["primitives"]]
    corners = [accessors[p["attributes"]["POSITION"]] for p in parts]
    box = [[round(pick(c[end][i] for c in corners), 2) for i in range(3)] for end, pick in (("min", min), ("max", max))]
    clips = []
    for clip in doc.get("animations", []):
        extras = clip.get("extras", {})
        seconds = max((accessors[s["input"]]["max"][0] for s in clip["samplers"]), default=0)
        strike = {"strike": round(extras["strike"], 3)} if "strike" in extras else {}
        clips.append({"name": clip["name"], "seconds": round(seconds, 3), "loops": bool(extras.get("loop")), **strike})
    return {
        "address": f"models/{name}.glb",
        "kind": "model",
        "file": name + ".glb",
        "about": about,
        "triangles": sum(accessors[p["indices"]]["count"] for p in parts) // 3,
        "box": doc["meshes"][0].get("extras", {}).get("box", box),
        **({"clips": clips} if clips else {}),
    }


def main(families):
    for family in families or MODELS:
        made = subprocess.run(
            ["blender", "-b", "--factory-startup", "--python-exit-code", "1", "-P", os.path.join(HERE, family + ".py")],
            env={**os.environ, "MODELS_OUT": str(OUT), "PYTHONDONTWRITEBYTECODE": "1"}, capture_output=True, text=True)
        if made.returncode != 0:
            sys.exit(made.stdout + made.stderr)
        print("\n".join(line for line in made.stdout.splitlines() if "triangles" in line))
    catalogue.write("models", [describe(name, about) for group in MODELS.values() for name, about in group.items()])


if __name__ == "__main__":
    main(sys.argv[1:])
