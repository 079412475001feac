"""Shared library of the model scripts: shapes, colours, rigs, clips, export.

Everything is authored in the axes of the exported file: x to the model's left, y up, z forward,
metres, feet at the origin. All joints rest unrotated, so a joint's axes are the model's axes.
"""
import json
import math
import os
import random
import struct
import sys

import bpy
import numpy as np
from mathutils import Matrix, Quaternion, Vector

sys.path.append(os.path.abspath(os.path.join(os.path.dirname(__file__), "../..")))
import quarters  # noqa: E402

FPS = 24
OUT = os.environ["MODELS_OUT"]

COLOURS = {
    # stone and night
    "night": "23264a", "indigo": "343a6e", "slate": "5a6384", "stone": "7d86a3", "pale": "a9b0c4", "chalk": "d5d8e2",
    "soil": "4a4460", "moss": "4f7a6c", "flag": "535b7c", "cliff": "1d1c38", "deep": "100f23",
    # warm
    "bronze": "b9793a", "brass": "e0a850", "copper": "8c4f2c", "leather": "7a4b34", "hide": "553528", "wood": "8a5a3a",
    "ivory": "f3ead8", "linen": "d9c9ac", "skin": "eab48c", "sand": "cfae7e", "saffron": "f0942e", "rust": "a8482a",
    "steel": "b8c4d8", "iron": "6d7690", "coal": "2b2836",
    # monsters
    "bone": "efe6da", "oldbone": "c9bbad", "violet": "8e4fa3", "dusk": "5f3a80", "murk": "45295f", "mauve": "b58ccc", "blood": "9c2743",
    # glows
    "ember": "ff8a2a", "flame": "ffc45a", "red": "ff3b2e", "moon": "bfe8ff", "lilac": "d79bff", "spirit": "8ad8ff",
    "zeus": "ffd34a", "athena": "35d6c8", "hermes": "6fe06a", "hephaestus": "ff6a2c", "white": "ffffff",
}

QUARTER = quarters.TERRACES


def build_for(quarter):
    """Models that are made from now on have the quarter's colours, and names that end with its suffix."""
    global QUARTER
    QUARTER = quarter
    COLOURS.update(quarter.colours)


def rgb(name, gain=1.0):
    """Linear colour of a palette name or of a hex text."""
    text = COLOURS.get(name, name)
    out = []
    for i in (0, 2, 4):
        s = int(text[i:i + 2], 16) / 255
        out.append(min(1.0, max(0.0, (s / 12.92 if s <= 0.04045 else ((s + 0.055) / 1.055) ** 2.4) * gain)))
    return out


def euler(pitch=0, yaw=0, roll=0):
    """Roll, then pitch, then yaw. Pitch leans forward, yaw turns left, roll tips to the right."""
    return (Quaternion((0, 1, 0), math.radians(yaw)) @ Quaternion((1, 0, 0), math.radians(pitch))
            @ Quaternion((0, 0, 1), math.radians(roll)))


def move(x=0, y=0, z=0, pitch=0, yaw=0, roll=0, size=1.0):
    scale = size if isinstance(size, (tuple, list)) else (size, size, size)
    return Matrix.Translation((x, y, z)) @ euler(pitch, yaw, roll).to_matrix().to_4x4() @ Matrix.Diagonal((*scale, 1))


def ring(y, rx, rz=None, n=6, x=0, z=0, turn=0.0, square=False):
    """A horizontal ring of points. Square rings have their corners at (rx, rz)."""
    rz = rx if rz is None else rz
    if square:
        return [Vector((x + sx * rx, y, z + sz * rz)) for sx, sz in ((1, 1), (-1, 1), (-1, -1), (1, -1))]
    return [Vector((x + rx * math.sin(a), y, z + rz * math.cos(a)))
            for a in (math.radians(turn) - 2 * math.pi * i / n for i in range(n))]


def ordered(outline):
    """The corners of a flat outline in the order of ring()."""
    area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, outline[1:] + outline[:1]))
    return outline if area > 0 else outline[::-1]


class Model:
    """A flat-shaded mesh in the making. Every face owns its corners."""

    def __init__(self, name, seed=1):
        self.name, self.random = name, random.Random(seed)
        self.points, self.faces, self.colours, self.weights, self.glowing, self.mists = [], [], [], [], [], []
        self.stack, self.bone = [Matrix.Identity(4)], "root"
        self.tone = (0.80, 1.06)     # darker at the feet, lighter at the top
        self.chips = 0.10            # how much the brightness of faces differs
        self.mist = None             # (low, high): glowing faces made meanwhile are "deep" below low and have their own colour above high
        self.fades = 0               # above 0: the material's alpha, which the game may change; 0: always opaque

    # placement
    def push(self, matrix):
        self.stack.append(self.stack[-1] @ matrix)
        return self

    def pop(self):
        self.stack.pop()

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.pop()

    def at(self, *args, **kw):
        return self.push(move(*args, **kw))

    def both(self, part):
        """Runs part("L", 1), then its mirror image as part("R", -1)."""
        part("L", 1)
        with self.push(Matrix.Diagonal((-1, 1, 1, 1))):
            part("R", -1)

    # shapes
    def face(self, points, colour, weights=None, glow=False, gain=1.0):
        matrix = self.stack[-1]
        points = [matrix @ Vector(p) for p in points]
        weights = weights or [self.bone] * len(points)
        clean = [i for i, p in enumerate(points) if (p - points[i - 1]).length > 1e-5]
        if len(clean) < 3:
            return
        if matrix.determinant() < 0:
            clean.reverse()
        first = len(self.points)
        for i in clean:
            self.points.append(points[i])
            self.weights.append(weights[i])
        self.faces.append(range(first, len(self.points)))
        self.colours.append((colour, gain))
        self.glowing.append(glow)
        self.mists.append(self.mist)

    def tube(self, rings, colour, weights=None, caps=(True, True), glow=False, gain=1.0):
        """Joins rings from bottom to top; colour may be one name or one for each segment, weights one for all, one for
        each ring or a list for each ring's points."""
        n = len(rings[0])
        shades = colour if isinstance(colour, (list, tuple)) else [colour] * (len(rings) - 1)
        weights = weights if isinstance(weights, (list, tuple)) else [weights or self.bone] * len(rings)
        weights = [w if isinstance(w, list) else [w] * n for w in weights]
        for k in range(len(rings) - 1):
            a, b = rings[k], rings[k + 1]
            for i in range(n):
                j = (i + 1) % n
                lower, upper = weights[k], weights[k + 1]
                self.face([a[j], a[i], b[i], b[j]], shades[k], [lower[j], lower[i], upper[i], upper[j]], glow, gain)
        if caps[0]:
            self.face(list(rings[0]), shades[0], weights[0], glow, gain)
        if caps[1]:
            self.face(list(reversed(rings[-1])), shades[-1], weights[-1][::-1], glow, gain)

    def box(self, size, colour, x=0, y=0, z=0, taper=1.0, **kw):
        """Stands on y; taper narrows the top."""
        w, h, d = size[0] / 2, size[1], size[2] / 2
        tx, tz = taper if isinstance(taper, (tuple, list)) else (taper, taper)
        self.tube([ring(y, w, d, x=x, z=z, square=True), ring(y + h, w * tx, d * tz, x=x, z=z, square=True)], colour, **kw)

    def block(self, size, colour, bevel=0.04, x=0, y=0, z=0, **kw):
        """A box with its upper edges cut."""
        w, h, d = size[0] / 2, size[1], size[2] / 2
        self.tube([ring(y, w, d, x=x, z=z, square=True), ring(y + h - bevel, w, d, x=x, z=z, square=True),
                   ring(y + h, w - bevel, d - bevel, x=x, z=z, square=True)], colour, **kw)

    def sweep(self, path, radii, colour, n=4, weights=None, flat=1.0, **kw):
        """A tube along a path; flat squeezes its section across the path's plane."""
        path = [Vector(p) for p in path]
        normal = Vector((0, 0, 0))
        for i in range(1, len(path) - 1):
            normal += (path[i] - path[i - 1]).cross(path[i + 1] - path[i])
        if normal.length < 1e-6:
            d = path[-1] - path[0]
            normal = d.cross(Vector((0, 0, 1)) if abs(d.normalized().z) < 0.9 else Vector((1, 0, 0)))
        normal.normalize()
        rings = []
        for i, p in enumerate(path):
            along = (path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]).normalized()
            side = along.cross(normal).normalized()
            r = radii[i] if isinstance(radii, (list, tuple)) else radii
            rings.append([p + (side * math.sin(a) + normal * math.cos(a) * flat) * r
                          for a in (-2 * math.pi * (k + 0.5) / n for k in range(n))])
        # tube() needs rings that turn in one direction, seen along the path
        e1, e2 = rings[0][1] - rings[0][0], rings[0][2] - rings[0][1]
        if e1.cross(e2).dot(path[1] - path[0]) > 0:
            rings = [list(reversed(r)) for r in rings]
        self.tube(rings, colour, weights, **kw)

    def rock(self, radius, colour, x=0, y=0, z=0, rough=0.18, fine=False, squash=(1, 1, 1), **kw):
        """A chipped stone around its centre: 20 faces, or 80 when fine."""
        t = (1 + 5 ** 0.5) / 2
        pts = [Vector(p).normalized() for p in ((-1, t, 0), (1, t, 0), (-1, -t, 0), (1, -t, 0), (0, -1, t), (0, 1, t),
                                                (0, -1, -t), (0, 1, -t), (t, 0, -1), (t, 0, 1), (-t, 0, -1), (-t, 0, 1))]
        tris = [(0, 11, 5), (0, 5, 1), (0, 1, 7), (0, 7, 10), (0, 10, 11), (1, 5, 9), (5, 11, 4), (11, 10, 2), (10, 7, 6), (7, 1, 8),
                (3, 9, 4), (3, 4, 2), (3, 2, 6), (3, 6, 8), (3, 8, 9), (4, 9, 5), (2, 4, 11), (6, 2, 10), (8, 6, 7), (9, 8, 1)]
        if fine:
            seen, more = {}, []

            def middle(a, b):
                k = (min(a, b), max(a, b))
                if k not in seen:
                    seen[k] = len(pts)
                    pts.append(((pts[a] + pts[b]) / 2).normalized())
                return seen[k]
            for a, b, c in tris:
                ab, bc, ca = middle(a, b), middle(b, c), middle(c, a)
                more += [(a, ab, ca), (b, bc, ab), (c, ca, bc), (ab, bc, ca)]
            tris = more
        pts = [p * radius * (1 + rough * (self.random.random() * 2 - 1)) for p in pts]
        pts = [Vector((x + p.x * squash[0], y + p.y * squash[1], z + p.z * squash[2])) for p in pts]
        for a, b, c in tris:
            self.face([pts[a], pts[b], pts[c]], colour, **kw)

    def crystal(self, height, radius, colour, n=5, waist=0.35, **kw):
        """A pointed shard standing on its lower tip."""
        self.tube([ring(0, radius * 0.05, n=n), ring(height * waist, radius, n=n, turn=10), ring(height, radius * 0.05, n=n)],
                  colour, caps=(False, False), **kw)

    def plate(self, outline, depth, colour, z=0.0, back=True, **kw):
        """An outline in the xy plane, cut out of a board; it may be concave."""
        outline = ordered(outline)
        front, rear = [(x, y, z + depth) for x, y in outline], [(x, y, z) for x, y in outline]
        self.face(front, colour, **kw)
        if back:
            self.face(rear[::-1], colour, **kw)
        for i in range(len(outline)):
            self.face([rear[i - 1], rear[i], front[i], front[i - 1]], colour, **kw)

    def flat(self, outline, colour, y=0.0, **kw):
        """A face on the floor, given by the x and z of its corners."""
        self.face([(x, y, z) for x, z in ordered(outline)[::-1]], colour, **kw)

    # Blender side
    def finish(self, rig=None):
        mesh = bpy.data.meshes.new(self.name)
        mesh.from_pydata([(p.x, -p.z, p.y) for p in self.points], [], [list(f) for f in self.faces])
        low = min(p.y for p in self.points)
        high = max(p.y for p in self.points)
        layer = mesh.color_attributes.new("Colour", "BYTE_COLOR", "POINT")
        values = [1.0] * (len(self.points) * 4)
        for f, (colour, gain), glow, mist in zip(self.faces, self.colours, self.glowing, self.mists):
            a, b, c = (self.points[i] for i in (f[0], f[1], f[2]))
            normal = (b - a).cross(c - a).normalized()
            chip = 1 + (self.random.random() - 0.5) * self.chips
            for i in f:
                shade = gain * (0.86 + 0.14 * normal.y + (chip - 1) * 1.6) if glow else gain
                if not glow:
                    k = (self.points[i].y - low) / max(high - low, 0.01)
                    shade *= chip * (self.tone[0] + (self.tone[1] - self.tone[0]) * k) * (1 + 0.10 * normal.y)
                values[i * 4:i * 4 + 3] = rgb(colour, shade)
                if glow and mist:
                    seen = min(max((self.points[i].y - mist[0]) / (mist[1] - mist[0]), 0), 1)
                    values[i * 4:i * 4 + 3] = [n + (c - n) * seen for n, c in zip(rgb("deep"), values[i * 4:i * 4 + 3])]
        layer.data.foreach_set("color", values)
        mesh.color_attributes.render_color_index = 0
        for name in ("Body", "Glow"):
            mesh.materials.append(material(name))
        mesh.polygons.foreach_set("material_index", [int(g) for g in self.glowing])
        mesh.update()
        body = bpy.data.objects.new(self.name, mesh)
        bpy.context.scene.collection.objects.link(body)
        if rig:
            groups = {}
            for i, w in enumerate(self.weights):
                for bone, amount in (w.items() if isinstance(w, dict) else ((w, 1.0),)):
                    if bone not in rig.index:
                        raise KeyError(f"{self.name}: no bone {bone}")
                    groups.setdefault((bone, amount), []).append(i)
            for bone in rig.names:
                body.vertex_groups.new(name=bone)
            for (bone, amount), points in groups.items():
                body.vertex_groups[bone].add(points, amount, "REPLACE")
            body.name = self.name + "Mesh"
            body.parent = rig.build(self.name)
            body.modifiers.new("Rig", "ARMATURE").object = body.parent
        return body


def material(name):
    """Body is lit and rough, Glow is unlit; both show the vertex colours."""
    found = bpy.data.materials.get(name)
    if found:
        return found
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    made.use_backface_culling = True
    nodes, links = made.node_tree.nodes, made.node_tree.links
    if name == "Body":
        shader = nodes["Principled BSDF"]
        shader.inputs["Base Color"].default_value = (1, 1, 1, 1)
        shader.inputs["Roughness"].default_value = 0.85
        shader.inputs["Metallic"].default_value = 0.0
        shader.inputs["Specular"].default_value = 0.5
    else:
        nodes.clear()
        out, background = nodes.new("ShaderNodeOutputMaterial"), nodes.new("ShaderNodeBackground")
        background.inputs["Color"].default_value = (1, 1, 1, 1)
        links.new(background.outputs[0], out.inputs["Surface"])
    return made


# ---------------------------------------------------------------------------------------------- rigs and clips

def ease(kind, t):
    if kind == "in":
        return t * t
    if kind == "out":
        return 1 - (1 - t) ** 3
    if kind == "line":
        return t
    if kind == "hold":
        return 0.0 if t < 1 else 1.0
    return t * t * (3 - 2 * t)


def blend(a, b, t):
    if isinstance(a, (tuple, list)):
        return tuple(x + (y - x) * t for x, y in zip(a, b))
    return a + (b - a) * t


class Rig:
    """Joints by name: (parent, rest position). Poses are small dictionaries, see solve()."""

    stance = {}
    led = ()            # joints whose pose keys aren't rotations; see the subclass

    def __init__(self, joints):
        self.joints, self.names = joints, list(joints)
        self.index = {n: i for i, n in enumerate(self.names)}
        self.rest = {n: Vector(p) for n, (_, p) in joints.items()}
        self.clips = []

    def offset(self, name):
        parent = self.joints[name][0]
        return self.rest[name] - (self.rest[parent] if parent else Vector((0, 0, 0)))

    def build(self, name):
        data = bpy.data.armatures.new(name + "Rig")
        self.object = bpy.data.objects.new(name, data)
        bpy.context.scene.collection.objects.link(self.object)
        bpy.context.view_layer.objects.active = self.object
        bpy.ops.object.mode_set(mode="EDIT")
        for joint, (parent, p) in self.joints.items():
            bone = data.edit_bones.new(joint)
            bone.head = (p[0], -p[2], p[1])
            bone.tail = bone.head + Vector((0, 0, 0.1))      # upright: the joint keeps the model's axes
            bone.roll = 0
            bone.parent = data.edit_bones[parent] if parent else None
        bpy.ops.object.mode_set(mode="OBJECT")
        for bone in self.object.pose.bones:
            bone.rotation_mode = "QUATERNION"
        self.object.animation_data_create()
        for clip in self.clips:
            self.action(*clip)
        return self.object

    # Solving. Each joint gets (shift, turn, size) relative to its rest.
    def solve(self, pose):
        """Keys: a joint's name turns it by (pitch, yaw, roll); "name.at" shifts it; "name.size" scales it."""
        out = {}
        for name in self.names:
            turn = (0, 0, 0) if name in self.led else pose.get(name, (0, 0, 0))
            out[name] = [Vector(pose.get(name + ".at", (0, 0, 0))), euler(*turn), pose.get(name + ".size", 1.0)]
        return out

    def clip(self, name, seconds, keys, loop=False, start=None):
        """keys: (share of the clip, ease, changes to the pose so far), or a function of the share."""
        frames = max(1, round(seconds * FPS))
        if callable(keys):
            poses = [{**self.stance, **keys(i / frames)} for i in range(frames + 1)]
        else:
            full = {**self.stance, **(start or {})}
            steps = [(0.0, "soft", dict(full))]
            for share, kind, changes in keys:
                full = {**full, **changes}
                if share == 0:
                    steps = [(0.0, kind, dict(full))]
                else:
                    steps.append((share, kind, dict(full)))
            if loop:
                if steps[-1][0] < 1:
                    steps.append((1.0, "soft", steps[0][2]))
            every = {k: v for s in reversed(steps) for k, v in s[2].items()}
            neutral = {k: (tuple(0 for _ in v) if isinstance(v, (tuple, list)) else (1.0 if k.endswith(".size") else 0.0)) for k, v in every.items()}
            poses = []
            for i in range(frames + 1):
                t = i / frames
                k = max(j for j, s in enumerate(steps) if s[0] <= t + 1e-6)
                a, b = steps[k], steps[min(k + 1, len(steps) - 1)]
                u = ease(b[1], (t - a[0]) / (b[0] - a[0])) if b[0] > a[0] else 0.0
                poses.append({key: blend(a[2].get(key, neutral[key]), b[2].get(key, neutral[key]), u) for key in every})
        self.clips.append((name, loop, self.settle(poses, loop)))

    def settle(self, poses, loop):
        return [self.solve(p) for p in poses]

    def reach(self, model):
        """Two boxes: around the first frame, and around all frames of all clips."""
        heavy = [max(w, key=w.get) if isinstance(w, dict) else w for w in model.weights]
        parts = {j: np.array([model.points[i] - self.rest[j] for i, h in enumerate(heavy) if h == j]) for j in set(heavy)}
        low, high, first = np.full(3, 1e9), np.full(3, -1e9), None

        def box():
            return [[round(float(x), 2) for x in low], [round(float(x), 2) for x in high]]
        for _, _, frames in self.clips:
            for frame in frames:
                place = {}
                for joint in self.names:
                    shift, turn, size = frame[joint]
                    parent = place.get(self.joints[joint][0], Matrix.Identity(4))
                    place[joint] = parent @ Matrix.LocRotScale(self.offset(joint) + shift, turn, Vector((size,) * 3))
                    if joint in parts:
                        m = np.array(place[joint])
                        points = parts[joint] @ m[:3, :3].T + m[:3, 3]
                        low, high = np.minimum(low, points.min(0)), np.maximum(high, points.max(0))
                first = first or box()
        return {"box": first, "reach": box()}

    def action(self, name, loop, frames):
        action = bpy.data.actions.new(name)
        action.use_fake_user = True
        action["loop"] = int(loop)
        share = 0.6 if name == "GodlikeEx" else 0.4 if name.startswith(("Attack", "Special", "DashAttack", "DashSpecial")) else 0
        if share:
            action["strike"] = round(share * (len(frames) - 1) / FPS, 3)
        count = len(frames)
        last = {}
        for joint in self.names:
            turns = []
            for f in frames:
                q = f[joint][1].copy()
                if joint in last and q.dot(last[joint]) < 0:
                    q.negate()
                last[joint] = q
                turns.append(q)
            last.pop(joint)
            tracks = [("rotation_quaternion", 4, turns), ("location", 3, [f[joint][0] for f in frames]),
                      ("scale", 3, [(f[joint][2],) * 3 for f in frames])]
            for path, width, values in tracks:
                for axis in range(width):
                    curve = action.fcurves.new(f'pose.bones["{joint}"].{path}', index=axis, action_group=joint)
                    curve.keyframe_points.add(count)
                    curve.keyframe_points.foreach_set("co", [x for i, v in enumerate(values) for x in (i, v[axis])])
                    curve.keyframe_points.foreach_set("interpolation", [1] * count)
                    curve.update()
        track = self.object.animation_data.nla_tracks.new()
        track.name = name
        track.strips.new(name, 0, action)
        track.mute = True


def two_bones(start, upper, lower, target, pole):
    """Turns of an upper and a lower limb that rest hanging down, so that the end reaches the target."""
    way = target - start
    reach = min(max(way.length, abs(upper - lower) + 1e-4), (upper + lower) * 0.999)
    way = way.normalized() if way.length > 1e-6 else Vector((0, -1, 0))
    side = way.cross(pole)
    side = side.normalized() if side.length > 1e-4 else Vector((1, 0, 0))
    out = side.cross(way).normalized()
    c = (upper * upper + reach * reach - lower * lower) / (2 * upper * reach)
    a = math.acos(max(-1, min(1, c)))
    first = way * math.cos(a) + out * math.sin(a)
    second = (way * reach - first * upper).normalized()

    def frame(down):
        y = -down
        x = y.cross(out - down * out.dot(down)).normalized()
        return Matrix((x, y, x.cross(y))).transposed().to_quaternion()
    return frame(first), frame(second)


class Human(Rig):
    """Two arms, two legs. Feet and, on demand, hands are placed at targets.

    at: shift of the hips; hips, spine, chest, head: (pitch, yaw, roll)
    armL/R: (raise forward, swing outward, lift sideways); bendL/R: elbow; aimL/R: the hand's forward axis (azimuth to the left,
    elevation, roll); footL/R: ankle shift (outward, up, forward, toe down, toe out)
    grip: 1 = the left hand holds the right hand's weapon; nock: 1 = the right hand holds the bow string; pull: metres
    """

    grip_point = Vector((0, 0, -0.22))
    led = ("armL", "armR", "footL", "footR", "nock")

    def __init__(self, height=1.7, leg=0.46, shoulder=0.21, hip=0.10, arm=0.27, extra=()):
        h = height
        top = h * leg
        torso = h * 0.335
        joints = {"root": (None, (0, 0, 0)), "hips": ("root", (0, top, 0)), "spine": ("hips", (0, top + torso * 0.22, 0)),
                  "chest": ("spine", (0, top + torso * 0.50, 0)), "head": ("chest", (0, top + torso * 1.04, 0.01 * h))}
        up = top + torso * 0.90
        for s, x in (("L", 1), ("R", -1)):
            joints["arm" + s] = ("chest", (x * shoulder, up, 0))
            joints["fore" + s] = ("arm" + s, (x * shoulder, up - h * arm * 0.5, 0))
            joints["hand" + s] = ("fore" + s, (x * shoulder, up - h * arm, 0))
            joints["leg" + s] = ("hips", (x * hip, top - 0.02 * h, 0))
            joints["shin" + s] = ("leg" + s, (x * hip, top * 0.54, 0))
            joints["foot" + s] = ("shin" + s, (x * hip, 0.055 * h, 0))
        for name, (parent, shift) in dict(extra).items():
            p = joints[parent][1]
            joints[name] = (parent, tuple(a + b for a, b in zip(p, shift)))
        super().__init__(joints)

    def solve(self, pose):
        out = super().solve(pose)
        out["hips"][0] = Vector(pose.get("at", (0, 0, 0)))
        place = {"root": (Vector((0, 0, 0)), Quaternion())}

        def put(name, turn=None):
            p, r = place[self.joints[name][0]]
            if turn is not None:
                out[name][1] = turn
            place[name] = (p + r @ (self.offset(name) + out[name][0]), r @ out[name][1])
            return place[name]
        for name in ("hips", "spine", "chest", "head"):
            put(name)
        for s, x in (("L", 1), ("R", -1)):
            # legs
            f = pose.get("foot" + s, (0, 0, 0, 0, 0))
            goal = self.rest["foot" + s] + Vector((x * f[0], f[1], f[2]))
            start = place["hips"][0] + place["hips"][1] @ self.offset("leg" + s)
            pole = place["hips"][1] @ Vector((0.25 * x, 0, 1))
            a, b = two_bones(start, -self.offset("shin" + s).y, -self.offset("foot" + s).y, goal, pole)
            put("leg" + s, place["hips"][1].inverted() @ a)
            put("shin" + s, a.inverted() @ b)
            put("foot" + s, b.inverted() @ euler(f[3], x * f[4], 0))
            # arms
            up, swing, side = pose.get("arm" + s, (0, 0, 0))
            put("arm" + s, euler(-up, x * swing, x * side))
            put("fore" + s, euler(-pose.get("bend" + s, 0)))
            put("hand" + s)
            self.aim(s, pose, out, place, put)
        self.hold("L", pose.get("grip", 0), lambda: place["handR"][0] + place["handR"][1] @ self.grip_point, out, place, put)
        if "nock" in self.index:
            bow, turn = place["handL"]
            pull = pose.get("pull", 0)
            self.hold("R", pose.get("nock", 0), lambda: bow + turn @ (self.offset("nock") + Vector((0, 0, -pull))), out, place, put)
            out["nock"][0] = Vector((0, 0, -pull))
        return out

    def aim(self, s, pose, out, place, put):
        if "aim" + s in pose:
            az, el, roll = pose["aim" + s]
            put("hand" + s, place["fore" + s][1].inverted() @ euler(-el, az, roll))

    def hold(self, s, share, goal, out, place, put):
        if share <= 0:
            return
        chest = place["chest"]
        keep = place["hand" + s][1].copy()
        start = place["arm" + s][0]
        x = 1 if s == "L" else -1
        a, b = two_bones(start, -self.offset("fore" + s).y, -self.offset("hand" + s).y, goal(), chest[1] @ Vector((x * 0.7, -0.5, -0.6)))
        # two_bones() bends towards the pole; an elbow's front is its other side
        flip = Quaternion((0, 1, 0), math.pi)
        upper = out["arm" + s][1].slerp(chest[1].inverted() @ a @ flip, share)
        lower = out["fore" + s][1].slerp((a @ flip).inverted() @ (b @ flip), share)
        put("arm" + s, upper)
        put("fore" + s, lower)
        put("hand" + s, place["fore" + s][1].inverted() @ keep)

    def settle(self, poses, loop):
        frames = super().settle(poses, loop)
        if "cape1" in self.index:
            self.drape(poses, frames, loop)
        return frames

    def joint(self, frame, name):
        """Position and rotation of a joint, without the figure's scale."""
        parent = self.joints[name][0]
        p, r = self.joint(frame, parent) if parent else (Vector((0, 0, 0)), Quaternion())
        return p + r @ (self.offset(name) + frame[name][0]), r @ frame[name][1]

    def drape(self, poses, frames, loop):
        """Hangs the cape on the moving back: a chain that falls, swings and lies on body and floor.

        "cape" is how far the air lifts it from hanging, in degrees."""
        links = [n for n in ("cape1", "cape2", "cape3") if n in self.index]
        length = -self.offset(links[1]).y
        back = self.rest["cape1"].z - self.rest["chest"].z
        steps, dt = 6, 1 / (6 * FPS)
        still = [0.6] * 40                          # the cape hangs still before the clip begins

        def between(a, b, u, name):
            (p, r), (q, t) = self.joint(a, name), self.joint(b, name)
            return p.lerp(q, u), r.slerp(t, u)

        def step(a, b, u, pull, wave):
            pull *= 0.8
            top, turn = between(a, b, u, "chest")
            body = [between(a, b, u, n) for n in ("hips", "shinL", "shinR")]
            chain[0] = top + turn @ (self.offset("cape1"))
            for k in range(1, len(chain)):
                side = Vector((math.sin(wave + k), 0, 0)) * 1.5 * math.sin(math.radians(min(pull, 90)))
                lift = math.radians(pull) + 0.16 * math.sin(2 * wave - 1.4 * k) * math.sin(math.radians(min(pull, 90)))
                force = (Vector((0, -math.cos(lift), -math.sin(lift))) * 26 + side) * dt * dt
                now = chain[k].copy()
                chain[k] = now + (now - before[k]) * 0.95 + force
                before[k] = now
            for _ in range(4):
                for k in range(1, len(chain)):
                    way = chain[k] - chain[k - 1]
                    chain[k] = chain[k - 1] + way.normalized() * length
                    own = turn.inverted() @ (chain[k] - top)
                    if own.z > back - 0.02 * k:     # never in front of the back
                        own.z = back - 0.02 * k
                        chain[k] = top + turn @ own
                    for (p, r), size in zip(body, (1.7, 1.15, 1.15)):
                        away = chain[k] - p
                        if away.length < -back * size:
                            chain[k] = p + (away.normalized() if away.length > 1e-5 else Vector((0, 0, -1))) * -back * size
                    if pull < 80:                   # nor above the shoulders, where the cape would hide the head
                        chain[k].y = min(chain[k].y, chain[0].y - length * 0.35 * k)
                    chain[k].y = max(chain[k].y, 0.035)

        chain, before = [], []
        top, turn = self.joint(frames[0], "chest")
        for k in range(len(links) + 1):
            chain.append(top + turn @ (self.offset("cape1") + Vector((0, -length * k, -0.05 * k))))
        before = [p.copy() for p in chain]
        for _ in still:
            for _ in range(steps):
                step(frames[0], frames[0], 0, poses[0].get("cape", 8), 0)
                before = [b.lerp(c, 0.1) for b, c in zip(before, chain)]
        for turn_ in range(3 if loop else 1):
            for i, frame in enumerate(frames):
                if i:
                    for s in range(steps):
                        share = (i - 1 + (s + 1) / steps) / (len(frames) - 1)
                        pull = blend(poses[i - 1].get("cape", 8), poses[i].get("cape", 8), (s + 1) / steps)
                        step(frames[i - 1], frame, (s + 1) / steps, pull, 2 * math.pi * share)
                turn = self.joint(frame, "chest")[1]
                for k, link in enumerate(links):
                    own = turn.inverted() @ (chain[k + 1] - chain[k])
                    frame[link][1] = Vector((0, -1, 0)).rotation_difference(own)
                    turn = turn @ frame[link][1]
        if loop:
            for link in links:
                frames[0][link] = frames[-1][link]


SHUT = 0.001        # size of a joint whose parts are hidden


def run_cycle(speed, seconds, arms_of, stride=0.34, lift=0.24, lean=15, bob=0.05, cape=46, sink=0.075, head=0, wide=-0.03, toes=55):
    """One stride of both legs. arms_of(swing) gives the arm part of the pose, swing being -1..1.

    A foot on the ground moves back as fast as the figure runs forward, so it doesn't slide. It is in the air for the rest of the stride."""
    contact = min(2 * stride / (speed * seconds), 0.6)

    def at(t):
        p = 2 * math.pi * t

        def foot(q):
            share = q / (2 * math.pi) % 1
            if share < contact:
                z, up, q = stride * (1 - 2 * share / contact), 0.0, math.pi * share / contact
            else:
                u = (share - contact) / (1 - contact)
                back = -0.8 * stride * (1 - contact) / contact      # the foot follows through before it swings forward
                z = stride * (4 * u * u * (1.5 - u) - 1) + back * u * (1 - u) * (1 - 2 * u)
                up, q = math.sin(math.pi * u) * lift, math.pi * (1 + u)
            toe = toes * max(0.0, -math.sin(q - 0.7)) - 12 * max(0.0, math.cos(q)) ** 3
            return (wide, up, z, toe, 4)
        swing = math.cos(p)
        return {"at": (0, -sink + bob * math.cos(2 * p + math.pi - 2 * math.pi * contact), 0.02), "hips": (lean, 12 * swing, 3 * math.sin(p)), "spine": (lean * 0.3, -9 * swing, 0),
                "chest": (2, -13 * swing, 0), "head": (-lean * 0.9 - head, 10 * swing, 0), "footL": foot(p), "footR": foot(p + math.pi),
                "cape": cape + 6 * math.cos(2 * p), **arms_of(swing)}
    return at


# ---------------------------------------------------------------------------------------------- bodies

def legs(m, thigh, shin, boot, r=(0.050, 0.070, 0.062, 0.088, 0.095), foot=(0.062, 0.135), trim=None):
    """r: radii at ankle, calf, knee, thigh, hip; foot: half width, half length."""
    rest = m.rig.rest
    x, ankle, knee, hip = rest["legL"].x, rest["footL"].y, rest["shinL"].y, rest["legL"].y

    def side(s, _):
        leg, low, end = "leg" + s, "shin" + s, "foot" + s
        calf = ankle + (knee - ankle) * 0.55
        m.tube([ring(ankle * 0.8, r[0], x=x), ring(calf, r[1], x=x, z=-0.01), ring(knee, r[2], x=x, z=0.012),
                ring((hip + knee) / 2, r[3], x=x, z=0.008), ring(hip + 0.04, r[4], x=x * 0.95)],
               [shin, shin, thigh, thigh], [end, low, {leg: 0.5, low: 0.5}, leg, {leg: 0.7, "hips": 0.3}], caps=(False, False))
        if trim:
            m.tube([ring(calf + 0.02, r[1] * 1.22, x=x), ring(knee - 0.01, r[2] * 1.32, x=x, z=0.01), ring(knee + 0.07, r[2] * 0.9, x=x, z=0.05)],
                   trim, low)
        w, d = foot
        m.tube([ring(0, w, d, x=x, z=d * 0.38, square=True), ring(ankle * 0.55, w, d * 0.96, x=x, z=d * 0.36, square=True),
                ring(ankle * 1.25, w * 0.8, d * 0.45, x=x, z=-d * 0.08, square=True)], boot, end)
    m.both(side)


def arms(m, upper, lower, hand, r=(0.042, 0.058, 0.050, 0.070), fist=0.062, trim=None):
    """r: radii at wrist, forearm, elbow, shoulder."""
    rest = m.rig.rest
    x, wrist, elbow, top = rest["armL"].x, rest["handL"].y, rest["foreL"].y, rest["armL"].y

    def side(s, _):
        arm, fore, end = "arm" + s, "fore" + s, "hand" + s
        m.tube([ring(wrist, r[0], x=x), ring(wrist + (elbow - wrist) * 0.62, r[1], x=x), ring(elbow, r[2], x=x),
                ring(top - 0.04, r[3], x=x), ring(top + r[3] * 0.75, r[3] * 0.5, x=x - 0.015)],
               [lower, lower, upper, upper], [fore, fore, {arm: 0.5, fore: 0.5}, arm, arm], caps=(False, True))
        if trim:
            m.tube([ring(wrist + 0.015, r[0] * 1.45, x=x), ring(wrist + (elbow - wrist) * 0.7, r[1] * 1.3, x=x)], trim, fore)
        m.tube([ring(wrist - fist * 1.5, fist * 0.62, fist * 0.8, x=x, z=0.01), ring(wrist - fist * 0.75, fist, fist * 1.1, x=x, z=0.01),
                ring(wrist + 0.02, r[0] * 1.05, x=x)], hand, end)
    m.both(side)


def skirt(m, waist, hem, top, bottom, colour, n=8, border=None, hips=None):
    """Cloth from the waist to the hem that follows the legs; top and bottom are (rx, rz), hips (y, rx, rz)."""
    k = 0.16 if border else 0.0
    start, end = (hips[0], hips[1:]) if hips else (waist, top)
    rows = [(hem, bottom, 0.75)]
    if border:
        rows.append((hem + (start - hem) * k, tuple(b + (t - b) * k for b, t in zip(bottom, end)), 0.70))
    if hips:
        rows.append((hips[0], hips[1:], 0.25))
    rings = [ring(y, *r, n=n, turn=180 / n) for y, r, _ in rows]
    pulls = [[{"hips": 1 - w, ("legL" if p.x > 0 else "legR"): w} for p in points] for points, (_, _, w) in zip(rings, rows)]
    m.tube(rings + [ring(waist, *top, n=n, turn=180 / n)], ([border] if border else []) + [colour] * (len(rows) - bool(border)), pulls + ["hips"], caps=(False, False))
    m.face(rings[0], "coal", pulls[0])


def cape(m, width, length, colour, border=None, lining="coal", flare=1.3):
    """Folded cloth from the shoulders down the back; it hangs on three joints and ends in two tails."""
    tops = [m.rig.rest[n] for n in ("cape1", "cape2", "cape3")]
    low = tops[0].y - length
    fold = width * 0.085
    # height, width, depth of the folds, weights
    rows = [(tops[0].y + 0.045, 0.62, 0.0, "chest"), (tops[0].y - 0.02, 0.86, 0.4, {"chest": 0.4, "cape1": 0.6}), (tops[1].y, 1.0, 0.8, {"cape1": 0.5, "cape2": 0.5}),
            (tops[2].y, 1.0 + (flare - 1) * 0.55, 1.1, {"cape2": 0.5, "cape3": 0.5}), (low + length * 0.10, flare * 0.97, 1.3, "cape3"), (low, flare, 1.3, "cape3")]
    points = []
    for i, (y, wide, deep, _) in enumerate(rows):
        back = tops[0].z + (0.045 if i == 0 else 0)
        tail = length * 0.10 if i >= 4 else 0
        points.append([Vector((x * width / 2 * wide, y + tail * (1 - abs(x)), back + (fold * deep if k % 2 else -fold * deep))) for k, x in enumerate((-1, -0.5, 0, 0.5, 1))])
    for i in range(len(rows) - 1):
        for k in range(4):
            quad = [points[i][k], points[i][k + 1], points[i + 1][k + 1], points[i + 1][k]]
            pull = [rows[i][3], rows[i][3], rows[i + 1][3], rows[i + 1][3]]
            m.face(quad, border if border and i == 4 else colour, pull, gain=1.0 if k % 2 else 0.86)
            m.face(quad[::-1], lining, pull[::-1])


def shine(m, radius=0.55, colour="moon"):
    """A sun of light on the floor around the feet, on the joint "light"; shut except while a figure rises or calls its powers."""
    def flat(points):
        m.face([(r * math.sin(a), 0.03, r * math.cos(a)) for r, a in points], colour, ["light"] * len(points), glow=True)
    count = 16
    for i in range(count):
        a, b = 2 * math.pi * i / count, 2 * math.pi * (i + 1) / count
        flat([(radius * 0.94, a), (radius * 1.08, a), (radius * 1.08, b), (radius * 0.94, b)])
        if i % 2 == 0:
            wide, tip = (0.15, 1.95) if i % 4 == 0 else (0.10, 1.50)
            flat([(radius * 1.16, a), (radius * 1.32, a - wide), (radius * tip, a), (radius * 1.32, a + wide)])


# ---------------------------------------------------------------------------------------------- export

def fresh():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = FPS


def export(name):
    path = os.path.join(OUT, name + ".glb")
    bpy.ops.export_scene.gltf(
        filepath=path, export_format="GLB", export_yup=True, export_texcoords=False, export_normals=True, export_tangents=False,
        export_colors=True, export_materials="EXPORT", export_extras=True, export_animations=True, export_frame_range=False,
        export_force_sampling=True, export_nla_strips=True, export_anim_single_armature=False, export_optimize_animation_size=True,
        export_skins=True, export_morph=False, export_lights=False, export_cameras=False)
    return path


def pack(path, rest_clip=None, fades=0, boxes=None):
    """Makes an exported file smaller: drops channels that no clip moves and needless keys, stores weights and colours in bytes.

    All clips keep the same set of channels, so that no part of a pose remains when the clip changes. The nodes
    rest in the first frame of rest_clip.
    """
    with open(path, "rb") as file:
        raw = file.read()
    size = struct.unpack("<I", raw[12:16])[0]
    doc, blob = json.loads(raw[20:20 + size]), raw[28 + size:]
    kinds = {5121: np.uint8, 5123: np.uint16, 5125: np.uint32, 5126: np.float32}
    widths = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4, "MAT4": 16}

    def read(index):
        a = doc["accessors"][index]
        v = doc["bufferViews"][a["bufferView"]]
        n = widths[a["type"]]
        return np.frombuffer(blob, kinds[a["componentType"]], a["count"] * n, v.get("byteOffset", 0) + a.get("byteOffset", 0)).reshape(-1, n)

    accessors, views, out, known = [], [], bytearray(), {}
    for entry in doc["materials"]:
        if fades:
            entry["alphaMode"] = "BLEND"
            entry["pbrMetallicRoughness"]["baseColorFactor"] = [1, 1, 1, fades]

    def view(data, target=None):
        out.extend(b"\0" * (-len(out) % 4))
        views.append({"buffer": 0, "byteOffset": len(out), "byteLength": len(data), **({"target": target} if target else {})})
        out.extend(data)
        return len(views) - 1

    def write(values, kind, like, target=None, **more):
        accessors.append({"bufferView": view(values.astype(kinds[kind]).tobytes(), target), "componentType": kind, "count": len(values), "type": like["type"],
                          **{k: like[k] for k in ("min", "max") if k in like}, **more})
        return len(accessors) - 1

    for mesh in doc.get("meshes", []):
        for part in mesh["primitives"]:
            for name, index in list(part["attributes"].items()):
                like, values = doc["accessors"][index], read(index)
                if name == "COLOR_0":
                    part["attributes"][name] = write(np.round(values / 257.0), 5121, like, 34962, normalized=True)
                elif name == "WEIGHTS_0":
                    bytes_ = np.round(values * 255)
                    bytes_[np.arange(len(bytes_)), bytes_.argmax(1)] += 255 - bytes_.sum(1)
                    part["attributes"][name] = write(bytes_, 5121, like, 34962, normalized=True)
                else:
                    part["attributes"][name] = write(values, like["componentType"], like, 34962)
            part["indices"] = write(read(part["indices"]), 5123, doc["accessors"][part["indices"]], 34963)
    for skin in doc.get("skins", []):
        skin["inverseBindMatrices"] = write(read(skin["inverseBindMatrices"]), 5126, {"type": "MAT4"})

    # clips
    close = {"rotation": 0.0022, "translation": 0.0012, "scale": 0.006}
    rest = {"rotation": [0, 0, 0, 1], "translation": [0, 0, 0], "scale": [1, 1, 1]}
    tracks = {}
    for clip in doc.get("animations", []):
        for c in clip["channels"]:
            s = clip["samplers"][c["sampler"]]
            key = (c["target"]["node"], c["target"]["path"])
            tracks.setdefault(key, {})[clip["name"]] = (read(s["input"])[:, 0], read(s["output"]))
    moving = {}
    for (node, path_), clips in tracks.items():
        still = np.array(doc["nodes"][node].get(path_, rest[path_]))
        if any(np.abs(v - still).max() > close[path_] * 0.5 for _, v in clips.values()):
            moving[node, path_] = clips
    keys = bytearray()
    key_view = len(views)
    if moving:
        views.append({"buffer": 0})

    def key_accessor(values, kind):
        data = values.astype(np.float32).tobytes()
        if data not in known:
            known[data] = len(accessors)
            accessors.append({"bufferView": key_view, "byteOffset": len(keys), "componentType": 5126, "count": len(values), "type": kind,
                              **({"min": [float(values.min())], "max": [float(values.max())]} if kind == "SCALAR" else {})})
            keys.extend(data)
        return known[data]

    def thin(times, values, limit):
        keep, start = [0], 0
        while start < len(times) - 1:
            end = start + 1
            while end + 1 < len(times):
                t = ((times[start + 1:end + 1] - times[start]) / (times[end + 1] - times[start]))[:, None]
                if np.abs(values[start] + (values[end + 1] - values[start]) * t - values[start + 1:end + 1]).max() > limit:
                    break
                end += 1
            keep.append(end)
            start = end
        return keep

    for clip in doc.get("animations", []):
        length = max(c[clip["name"]][0][-1] for c in tracks.values() if clip["name"] in c)
        clip["channels"], clip["samplers"] = [], []
        for (node, path_), clips in moving.items():
            times, values = clips.get(clip["name"], (np.array([0, length]), np.array([doc["nodes"][node].get(path_, rest[path_])] * 2)))
            if clip["name"] == rest_clip:
                doc["nodes"][node][path_] = [round(float(x), 5) for x in values[0]]
            keep = thin(times, values, close[path_])
            times, values = times[keep], values[keep]
            clip["samplers"].append({"input": key_accessor(times, "SCALAR"), "output": key_accessor(values, "VEC4" if path_ == "rotation" else "VEC3")})
            clip["channels"].append({"sampler": len(clip["samplers"]) - 1, "target": {"node": node, "path": path_}})
    if moving:
        out.extend(b"\0" * (-len(out) % 4))
        views[key_view].update(byteOffset=len(out), byteLength=len(keys))
        out.extend(keys)
    out.extend(b"\0" * (-len(out) % 4))
    doc.update(accessors=accessors, bufferViews=views, buffers=[{"byteLength": len(out)}])
    doc["asset"] = {"version": "2.0"}
    if boxes:
        doc["meshes"][0]["extras"] = boxes
    text = json.dumps(doc, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(out)) + struct.pack("<I4s", len(text), b"JSON") + text
                   + struct.pack("<I4s", len(out), b"BIN\0") + out)


def model(name, rig=None, seed=1):
    """Starts a file; give the result to save()."""
    fresh()
    made = Model(name + QUARTER.suffix, seed)
    made.rig = rig
    return made


def save(made):
    made.finish(made.rig)
    pack(export(made.name), made.rig and made.rig.clips[0][0], made.fades, made.rig and made.rig.reach(made))
    triangles = sum(len(f) - 2 for f in made.faces)
    bones = len(made.rig.names) if made.rig else 0
    print(f"{made.name}: {triangles} triangles, {len(made.points)} corners, {bones} bones", flush=True)


def chosen(name):
    """True unless names are given after "--" and this is not one of them."""
    names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    return not names or name in names


def build_chosen(family):
    """Runs the functions of the chosen models, given by the name of the first model that each of them makes."""
    for name, build in family.items():
        if chosen(name):
            build()
