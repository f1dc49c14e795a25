"""Builds the players: fine models for close-ups, coarse ones for matches, and a rough body that casts the shadow."""

import numpy as np

import binding
from cast import CAST
from hair import hair
from model_file import ASSETS, Mesh, ModelFile, rgb, write_png
from posing import quaternion
from skeleton import BONES, FINGERS, NAMES, OFFSETS, PARENTS, REST, TURNS, on_arm
from surface import (band, bounds, chevron, cut, ellipsoid, grown, join, occlusion, outermost, oval, patch,
                     polygonize, tube, union,
                     without)

# The entries of an outfit's palette, which is a texture with one pixel for each of them.
PLACES = ["skin", "hair", "cheeks", "shirt", "shorts", "trim", "bands", "stripe", "ring", "cap",
          "sock", "shoe", "lace", "soles", "white",
          "eye", "mouth", "tongue"]
COMMON = {"white": "FFFFFF", "eye": "2A1F2E", "mouth": "8C2F3A", "sock": "F7F8FC", "shoe": "FFFFFF",
          "cap": "FFFFFF", "tongue": "E8705E"}

HEAD = REST["Head_JNT"] + [0, 0.176, 0]
HEAD_SIZE = 1.1  # how much the skeleton enlarges the head


class Sculpture:
    """The parts of one figure, and the bodies that shade each other."""

    def __init__(self, fineness):
        self.fineness = fineness  # 1 for models that are seen up close; larger values make the mesh coarser
        self.pieces, self.bodies = [], []

    @property
    def fine(self):
        return self.fineness <= 1

    def form(self, field, place, step, bind, shades=True, small=False):
        """Adds a body as a mesh whose cells have the size step. If shades is set, the body also shades its neighbours.
        Small parts receive only little shade."""
        step = step * self.fineness
        low, high = bounds(field, np.array([0, 1.0, 0]))
        self.add(polygonize(field, low - step, high + step, step), place, bind, small)
        if shades:
            self.bodies.append(field)

    def trim(self, sheet, place, bind):
        """Adds a small part that lies on a body."""
        self.add(sheet, place, bind, small=True)

    def add(self, sheet, place, bind, small):
        points, normals, triangles = sheet
        self.pieces.append((points, normals, triangles, place, bind(points), small))

    def mesh(self, name):
        mesh, shares = Mesh(name), []
        whole = union(*self.bodies) if self.bodies else None
        for points, normals, triangles, place, weights, small in self.pieces:
            shade = np.ones(len(points))
            if whole is not None:
                free = occlusion(whole, points + normals * 0.004, normals)
                shade = 0.93 + 0.07 * free if small else 0.52 + 0.48 * free
            colors = np.stack([shade ** 0.85, shade, shade ** 0.97, np.ones_like(shade)], -1)
            spot = ((PLACES.index(place) + 0.5) / len(PLACES), 0.5)
            mesh.add(points, normals, triangles, colors, np.broadcast_to(spot, (len(points), 2)))
            shares.append(weights)
        return skinned(mesh, np.concatenate(shares))


def skinned(mesh, shares):
    """Adds the bones that deform the mesh, and the points' weights. All other bones are left out."""
    mesh.used = [i for i in range(len(binding.JOINTS)) if shares[:, i].max() > 0.01]
    mesh.bones, mesh.weights = binding.packed(shares[:, mesh.used])
    for i in mesh.used:
        matrix = np.eye(4)
        matrix[:3, 3] = -REST[binding.JOINTS[i]]
        mesh.bind_poses.append(matrix)
    return mesh


def skull():
    face = join(ellipsoid(HEAD, (0.153, 0.173, 0.158)), ellipsoid(HEAD + [0, -0.066, 0.035],
                                                                  (0.134, 0.109, 0.130)), soft=0.07)
    return face


def head(figure, look):
    bind = binding.to("Head_JNT")
    face = skull()
    nose, _ = outermost(face, HEAD + [[0, -0.022, 0]], np.array([0, 0, 1.0]), 0.4)
    whole = join(face, ellipsoid(nose[0] + [0, 0, 0.003], (0.022, 0.021, 0.021)), soft=0.012)
    for sign in (-1, 1):
        ear = without(ellipsoid(HEAD + [0.150 * sign, -0.014, -0.012], (0.020, 0.036, 0.028)),
                      ellipsoid(HEAD + [0.176 * sign, -0.012, -0.004], (0.014, 0.022, 0.015)))
        whole = join(whole, ear, soft=0.014)
    figure.form(whole, "skin", 0.0115, bind)
    neck = tube(REST["Neck0_JNT"] + [0, -0.07, -0.004], REST["Head_JNT"] + [0, 0.05, 0.004], 0.055, 0.052)
    figure.form(neck, "skin", 0.0165, binding.body)
    expressions(figure, look, face)
    hair(figure, look, HEAD, face)


def expressions(figure, look, face):
    n = 9 if figure.fine else 5

    def put(shape, x, y, place, bone, height=0.003, columns=n, rows=n):
        figure.trim(patch(face, shape, HEAD + [x, y, 0], (0, 0, 1), height, columns, rows), place,
                    binding.to(bone))

    for side, sign in (("R_", 1), ("L_", -1)):
        # Draw both eyes as they look from the front, instead of mirroring them. Their highlights are then on the same
        # side.
        put(oval(0.039, 0.059), 0.060 * sign, 0.007, "eye", side + "Eye_JNT")
        put(oval(0.013, 0.019), 0.060 * sign - 0.007, 0.020, "white", side + "Eye_JNT", 0.0045, 5, 5)
        put(oval(0.049, 0.033), 0.107 * sign, -0.046, "cheeks", "Head_JNT", 0.0015)
        thick = 0.009 * look.brows

        def brow(u, v, sign=sign, thick=thick):
            along = u * sign
            bow = 0.005 * (1 - along * along) - 0.002 * along
            return u * 0.025, bow + v * thick / 2 * np.sqrt(1 - 0.85 * u * u)
        put(brow, 0.061 * sign, 0.050, "hair", side + "Eyebrow_JNT", 0.004, n, 3)

        def laughing(u, v):
            return u * 0.024, 0.018 * (1 - u * u) - 0.009 + v * 0.0045 * np.sqrt(1 - 0.8 * u * u)
        put(laughing, 0.060 * sign, 0.004, "eye", side + "EyelidLower_JNT", 0.003, n, 3)

    def smile(top, bottom, width=0.089, depth=0.043):
        """Returns the shape of a part of the open mouth, between two shares of its depth."""
        def shape(u, v):
            u = np.sin(u * np.pi / 2)  # makes the points closer to each other at the round ends
            share = (top + bottom) / 2 + v * (top - bottom) / 2
            edge = np.sqrt(np.maximum(1 - u * u, 0)) ** 0.8
            return u * width / 2, 0.004 * u * u - share * depth * edge
        return shape
    put(smile(0, 1), 0, -0.055, "mouth", "Jaw_JNT", 0.002)
    put(smile(0.04, 0.30, 0.080), 0, -0.055, "white", "Jaw_JNT", 0.0035, n, 3)
    put(smile(0.70, 0.97, 0.070), 0, -0.055, "tongue", "Jaw_JNT", 0.003, n, 3)

    def sad(u, v):
        return u * 0.031, 0.016 * (1 - u * u) - 0.010 + v * 0.0048 * np.sqrt(1 - 0.8 * u * u)
    put(sad, 0, -0.076, "mouth", "MouthSad_U", 0.003, n, 3)
    put(oval(0.040, 0.046), 0, -0.078, "mouth", "MouthShout_U", 0.003)
    put(oval(0.026, 0.016), 0, -0.091, "tongue", "MouthShout_U", 0.004, 5, 3)


def trunk_fields(look):
    """Returns the distance fields of the shirt: the trunk, and the sleeves."""
    width, deep = look.width, look.width ** 0.7
    chest = ellipsoid((0, 1.345, -0.006), (0.146 * width, 0.165, 0.104 * deep))
    belly = ellipsoid((0, 1.105, 0.002), (0.124 * width * look.waist, 0.195, 0.098 * deep * look.waist ** 0.6))
    hem = ellipsoid((0, 0.985, 0.002), (0.122 * width, 0.078, 0.098 * deep))
    trunk = join(join(chest, belly, soft=0.09), hem, soft=0.07)
    sleeves = {}
    for side in ("R_", "L_"):
        shoulder = REST[side + "Upper_Arm_JNT"]
        trunk = join(trunk, tube(REST[side + "Shoulder_JNT"] + [0, 0.004, 0], shoulder + [0, -0.016, 0],
                                 0.062 * deep, 0.050 * deep), soft=0.07)
        sleeves[side] = tube(on_arm(side, 0.0, -0.008), on_arm(side, 0.172), 0.054 * deep, 0.071 * deep)
    return trunk, sleeves


def shirt(figure, look):
    trunk, sleeves = trunk_fields(look)
    for side, sleeve in sleeves.items():
        ends = cut(sleeve, on_arm(side, 0.165), on_arm(side, 1) - on_arm(side, 0), 0.02)
        trunk = join(trunk, ends, soft=0.035)
    figure.form(trunk, "shirt", 0.0145, binding.body)
    for side, sleeve in sleeves.items():
        along = on_arm(side, 1) - on_arm(side, 0)
        figure.trim(band(sleeve, on_arm(side, 0.158), along, 0.032, 0.007, 28 if figure.fine else 12), "trim",
                    binding.body)
    neck = tube(REST["Neck0_JNT"] + [0, -0.05, 0.0], REST["Neck0_JNT"] + [0, 0.10, 0.012], 0.060, 0.058)
    figure.trim(band(neck, REST["Neck0_JNT"] + [0, 0.002, 0.004], (0, 1, 0.13), 0.050, 0.013,
                     28 if figure.fine else 12), "trim", binding.body)
    for way in (1, -1):
        columns, rows = (13, 5) if figure.fine else (7, 3)  # odd numbers, so that there is a point in the middle
        figure.trim(patch(trunk, chevron(0.21, 0.038, 0.062), (0, 1.285 if way > 0 else 1.33, 0), (0, 0, way),
                          0.005, columns, rows), "trim",
                    binding.body)


def shorts(figure, look):
    width, deep = look.width ** 0.8, look.width ** 0.6
    legs = []
    for side, sign in (("R_", 1), ("L_", -1)):
        hip = REST[side + "Upper_Leg_JNT"]
        leg = tube(hip + [0, 0, -0.002], hip + [0.010 * sign, -0.235, 0.002], 0.090 * width, 0.106 * width)
        legs.append(cut(leg, (0.007 * sign, 0, 0), (-sign, 0, 0), 0.02))
    pelvis = ellipsoid((0, 0.935, -0.004), (0.150 * width, 0.118, 0.113 * deep))
    high = cut(union(*legs), (0, 0.81, 0), (0, -1, 0), 0.03)
    whole = join(join(pelvis, high, soft=0.045), union(*legs), soft=0.004)
    whole = cut(whole, (0, 0.712, 0), (0, -1, 0), 0.022)
    whole = cut(whole, (0, 1.035, 0), (0, 1, 0), 0.02)
    figure.form(whole, "shorts", 0.0145, binding.legs)
    for sign in (1, -1):
        columns, rows = (5, 23) if figure.fine else (3, 7)

        def stripe(u, v):
            return u * 0.015, v * 0.135
        figure.trim(patch(whole, stripe, (0, 0.862, -0.002), (sign, 0, 0), 0.004, columns, rows), "stripe",
                    binding.legs)


def arms(figure, look):
    stout = look.width ** 0.7
    for side in ("R_", "L_"):
        arm = join(tube(on_arm(side, 0.10), on_arm(side, 0.28), 0.050 * stout, 0.043 * stout),
                   tube(on_arm(side, 0.28), on_arm(side, 0.55), 0.044 * stout, 0.031 * stout),
                   ellipsoid(on_arm(side, 0.36), (0.055 * stout,) * 3), soft=0.05)
        figure.form(arm, "skin", 0.0135, binding.body)
        along = on_arm(side, 1) - on_arm(side, 0)
        figure.trim(band(arm, on_arm(side, 0.495), along, 0.052, 0.011, 24 if figure.fine else 10), "bands",
                    binding.body)
        hand(figure, side)


def hand(figure, side):
    """Adds a hand: a fist around a grip."""
    start = 0.54  # distance between the shoulder and the hand, in metres

    def at(along, across, forward):
        return on_arm(side, start + along, across, forward)
    along = on_arm(side, 1) - on_arm(side, 0)
    palm = join(tube(at(0.028, -0.002, 0.018), at(0.060, 0.010, 0.024), 0.026, 0.021),
                tube(at(0.028, -0.002, -0.016), at(0.060, 0.010, -0.022), 0.026, 0.021),
                ellipsoid(at(0.006, 0, 0), (0.032, 0.032, 0.030)), soft=0.03)
    fingers = {}
    for name, forward in FINGERS.items():
        joints = [REST[f"{side}{name}{i}_JNT"] for i in range(3)]
        thick = 0.0165 if name != "Pinky" else 0.0150
        tip = joints[2] - along * 0.030 * 1.0 + (at(0, -0.004, 0) - at(0, 0, 0))
        fingers[name] = join(tube(joints[0], joints[1], thick), tube(joints[1], joints[2], thick),
                             tube(joints[2], tip, thick, thick * 0.9),
                             soft=0.008)
    thumb = [REST[f"{side}Thumb{i}_JNT"] for i in range(3)]
    fingers["Thumb"] = join(tube(thumb[0], thumb[1], 0.018, 0.0165), tube(thumb[1], thumb[2], 0.0165, 0.015),
                            soft=0.01)
    if figure.fine:
        figure.form(palm, "skin", 0.0085, binding.to(side + "Hand_JNT"))
        for name, field in fingers.items():
            figure.form(field, "skin", 0.0065, binding.finger(side, name), small=True)
    else:
        figure.form(join(palm, *fingers.values(), soft=0.012), "skin", 0.0105, binding.to(side + "Hand_JNT"))


def legs(figure, look):
    stout = look.width ** 0.7
    for side in ("R_", "L_"):
        hip, knee, ankle = (REST[side + bone] for bone in ("Upper_Leg_JNT", "Lower_Leg_JNT", "Foot_JNT"))
        leg = join(tube(hip + [0, -0.15, 0], knee, 0.076 * stout, 0.055 * stout),
                   tube(knee, ankle + [0, -0.02, 0], 0.052 * stout, 0.036 * stout ** 0.5),
                   ellipsoid(knee + [0, -0.13, -0.016], (0.054 * stout, 0.135, 0.056 * stout)), soft=0.06)
        figure.form(leg, "skin", 0.0155, binding.legs)
        n = 24 if figure.fine else 10
        figure.trim(band(leg, ankle + [0, 0.062, 0], (0, 1, 0), 0.117, 0.009, n), "sock", binding.legs)
        figure.trim(band(leg, ankle + [0, 0.118, 0], (0, 1, 0), 0.030, 0.011, n), "ring", binding.legs)
        foot = join(ellipsoid(ankle + [0, -0.035, 0.0], (0.036, 0.036, 0.05)),
                    ellipsoid(ankle + [0, -0.045, 0.07], (0.036, 0.024, 0.08)), soft=0.03)
        figure.form(foot, "sock", 0.0165 if figure.fine else 0.02, binding.legs, shades=False)


def build(look, fineness):
    figure = Sculpture(fineness)
    head(figure, look)
    shirt(figure, look)
    shorts(figure, look)
    arms(figure, look)
    legs(figure, look)
    return figure.mesh("Body")


def shadow_body(look):
    """Builds the body that casts the shadow. A rough shape is enough."""
    figure = Sculpture(1)
    stout = look.width ** 0.7
    trunk, sleeves = trunk_fields(look)
    figure.form(join(trunk, *sleeves.values(), soft=0.03), "shirt", 0.05, binding.body, shades=False)
    figure.form(grown(skull(), 0.012), "skin", 0.06, binding.to("Head_JNT"), shades=False)
    for side in ("R_", "L_"):
        hip, knee, ankle = (REST[side + bone] for bone in ("Upper_Leg_JNT", "Lower_Leg_JNT", "Foot_JNT"))
        arm = join(tube(on_arm(side, 0.1), on_arm(side, 0.54), 0.052 * stout, 0.04),
                   ellipsoid(on_arm(side, 0.6), (0.055,) * 3), soft=0.02)
        figure.form(arm, "skin", 0.04, binding.body, shades=False)
        leg = join(tube(hip, knee + [0, 0.22, 0], 0.11 * stout), tube(knee + [0, 0.2, 0], ankle, 0.07 * stout,
                                                                      0.045), soft=0.02)
        figure.form(leg, "skin", 0.055, binding.legs, shades=False)
        figure.form(ellipsoid(ankle + [0, -0.04, 0.06], (0.06, 0.05, 0.15)), "shoe", 0.05, binding.legs,
                    shades=False)
    return figure.mesh("ShadowBody")


def worn_shoes(fineness):
    figure = Sculpture(fineness)
    for side, sign in (("R_", 1), ("L_", -1)):
        ankle = REST[side + "Foot_JNT"]
        upper = join(ellipsoid(ankle + [0, -0.022, -0.012], (0.052, 0.056, 0.074)),
                     ellipsoid(ankle + [0.004 * sign, -0.034, 0.115], (0.061, 0.046, 0.108)), soft=0.06)
        upper = cut(upper, ankle + [0, 0.024, 0], (0, 1, -0.25), 0.012)
        sole = cut(cut(grown(upper, 0.007), ankle + [0, -0.050, 0], (0, 1, 0), 0.014), ankle + [0, -0.079, 0],
                   (0, -1, 0), 0.008)
        figure.form(cut(upper, ankle + [0, -0.060, 0], (0, -1, 0), 0.006), "shoe", 0.0115, binding.legs)
        figure.form(sole, "soles", 0.0085, binding.legs, shades=False)
        columns, rows = (25, 3) if figure.fine else (9, 2)
        figure.trim(patch(upper, lambda u, v: (u * 0.040, v * 0.0105), ankle + [0.002 * sign, 0, 0.055],
                          (0, 1, 0.001), 0.003, columns, rows), "lace",
                    binding.legs)
    return figure.mesh("Shoes")


def palette(look):
    """Returns an outfit's palette. The stripes of the shorts, and the rings above white socks, get the first of the
    outfit's colours that stands out there."""
    told = look.colors
    colors = COMMON | told | {"lace": told["soles"], "cap": told["trim"]}
    kit = [told[place] for place in ("trim", "bands", "shirt", "shorts")]
    colors["stripe"] = next(color for color in kit if color != told["shorts"])
    colors["ring"] = next(color for color in kit if min(rgb(color)[:3]) < 0.9)
    return painted(colors)


def painted(colors):
    return np.array([[rgb(colors[place]) * 255 for place in PLACES]])


def is_hidden(bone):
    """Returns true for mouths and eyes that only some facial expressions show."""
    return bone.startswith("Mouth") or "EyelidLower" in bone


def on_head(bone):
    return bone == "Head_JNT" or BONES[bone][0] == "Head_JNT"


def rig(model, height=1.0):
    """Adds the skeleton, below a node that scales it to the figure's height."""
    figure = model.node("Figure", scale=height)
    for i, bone in enumerate(NAMES):
        model.node(bone, figure + 1 + PARENTS[i], OFFSETS[i], quaternion(TURNS.get(bone, np.eye(3))),
                   scale=0.001 if is_hidden(bone) else HEAD_SIZE if bone == "Head_JNT" else 1)


def skin(model, name, mesh, material):
    model.node(name, mesh=mesh, materials=[material],
               bones=[NAMES.index(binding.JOINTS[i]) + 1 for i in mesh.used])


def write(name, shoes):
    """Writes the models of a character in all outfits, for matches and for close-ups."""
    bodies, shade = [build(CAST[name], fineness) for fineness in (2.2, 1)], shadow_body(CAST[name])
    for outfit, look in CAST.items():
        if outfit != name and look.like != name:
            continue
        write_png(ASSETS / "models" / f"{outfit}Palette.png", palette(look))
        for suffix, body, worn in zip(("", "Portrait"), bodies, shoes):
            model = ModelFile()
            rig(model, look.height)
            material = model.material(outfit, "Character", _Color=[1, 1, 1, 1],
                                      _MainTex=f"models/{outfit}Palette.png")
            skin(model, "Body", body, material)
            skin(model, "Shoes", worn, material)
            skin(model, "Shadow", shade, model.material("Shadow", "PlanarShadow"))
            model.write(outfit + suffix)
