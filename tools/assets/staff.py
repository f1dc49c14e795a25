"""Builds the people who work at the court: player figures in a fixed pose, and the line referee, who moves."""

import numpy as np

import binding
import figure
from cast import Look
from model_file import ASSETS, ModelFile, write_png
from posing import Solver, pose
from skeleton import REST

UMPIRE = Look("E7B48C 6B4A34 DF8A6A F7F7FB 20386F 20386F FFFFFF 20386F", "short", 1.04, extras=("visor",))
REFEREE = Look("C98E62 2B2118 C0704E EDE6D6 3A4266 3A4266 EDE6D6 3A4266", "short", 1.0, extras=("visor",))
BALL_KID = Look("F1C9A5 8A5A33 EE8F78 FFC63A 20386F FFFFFF FFFFFF F7583F", "short", 0.92, extras=("cap",))

SITTING = pose(hips=(0, -0.42, -0.06), hips_turn=(-4, 0, 0), chest=(6, 0, 0), gaze=(10, 0, 0),
               r_hand=(0.16, 0.70, 0.34), l_hand=(-0.16, 0.70, 0.34),
               r_foot=(0.12, 0.08, 0.36), l_foot=(-0.12, 0.08, 0.36))
KNEELING = pose(hips=(0, -0.44, 0), hips_turn=(10, 0, 0), chest=(10, 0, 0), gaze=(-4, 0, 0),
                r_hand=(0.14, 0.74, 0.34), l_hand=(-0.10, 0.76, 0.34),
                r_foot=(0.12, 0.14, -0.42), r_foot_turn=(70, 0), l_foot=(-0.13, 0.08, 0.24),
                r_knee=(0.1, -1, 0.6))
STANDING = pose(hips=(0, 0, 0), hips_turn=(0, 0, 0), chest=(-2, 0, 0), gaze=(0, 0, 0),
                r_hand=(0.12, 1.00, -0.20), l_hand=(-0.12, 1.00, -0.20),
                r_elbow=(1, 0, -0.6), l_elbow=(-1, 0, -0.6), r_foot=(0.14, 0.08, 0), l_foot=(-0.14, 0.08, 0))


def still(look, told, fineness):
    """Returns the points, normals, triangles and colours of a figure in a fixed pose."""
    points, normals, colors, triangles = [], [], [], []
    solver = Solver(told)
    paint = figure.palette(look)[0] / 255
    for mesh in (figure.build(look, fineness), figure.worn_shoes(fineness)):
        p, n, uv, shade, faces = mesh.arrays()
        names = [binding.JOINTS[i] for i in mesh.used]
        weights = mesh.weights / 255
        moved, leaning = np.zeros_like(p), np.zeros_like(n)
        for i, name in enumerate(names):
            share = (weights * (mesh.bones == i)).sum(axis=1)[:, None]
            size = figure.HEAD_SIZE if figure.on_head(name) else 1
            offset = solver.place.get(name)
            if offset is None:  # this bone moves a part of the face
                on_head = REST[name] - REST["Head_JNT"]
                offset = solver.place["Head_JNT"] + solver.world["Head_JNT"] @ on_head * size
            moved += share * ((p - REST[name]) @ solver.world[name].T * size + offset)
            leaning += share * (n @ solver.world[name].T)
        # Leave out the mouths and eyes that belong to other facial expressions.
        hidden = [i for i, name in enumerate(names) if figure.is_hidden(name)]
        seen = ~np.isin(mesh.bones[:, 0], hidden)
        faces = faces[seen[faces].all(axis=1)]
        triangles.append(faces + sum(len(block) for block in points))
        points.append(moved)
        normals.append(leaning)
        colors.append(paint[np.clip((uv[:, 0] * len(paint)).astype(int), 0, len(paint) - 1)] * shade)
    return np.concatenate(points), np.concatenate(normals), np.concatenate(triangles), np.concatenate(colors)


class People:
    """Builds each kind of person only once, and adds copies to the arenas."""

    def __init__(self):
        self.kinds = {"umpire": still(UMPIRE, SITTING, 5), "kneeling": still(BALL_KID, KNEELING, 7),
                      "standing": still(BALL_KID, STANDING, 7)}

    def add(self, mesh, kind, place, degrees, size=0.92):
        points, normals, triangles, colors = self.kinds[kind]
        cos, sin = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
        turn = np.array([[cos, 0, sin], [0, 1, 0], [-sin, 0, cos]])
        mesh.add(points @ turn.T * size + place, normals @ turn.T, triangles, colors)


def write_referee():
    """Writes the line referee, whose calls are clips of the players' skeleton."""
    write_png(ASSETS / "models" / "LineRefereePalette.png", figure.palette(REFEREE))
    model = ModelFile()
    figure.rig(model)
    material = model.material("LineReferee", "Character", _Color=[1, 1, 1, 1],
                              _MainTex="models/LineRefereePalette.png")
    figure.skin(model, "Body", figure.build(REFEREE, 3.4), material)
    figure.skin(model, "Shoes", figure.worn_shoes(3.4), material)
    figure.skin(model, "Shadow", figure.shadow_body(REFEREE), model.material("Shadow", "PlanarShadow"))
    model.write("LineReferee")


