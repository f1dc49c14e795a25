#!/usr/bin/python3
"""Builds the player's figure: Player.model for matches, PlayerPortrait.model for close views, and their palette."""


import numpy as np

from model_file import ASSETS, Mesh, ModelFile, rgb, write_png
from skeleton import BONES, JOINTS, NAMES, OFFSETS, PARENTS, REST
from surface import cut, ellipsoid, grown, join, occlusion, polygonize, tube, without

# The places of the palette, a texture with one pixel for each.
SKIN, SHIRT, SHORTS, SHOES, HAIR, ACCENT, WHITE, DARK = range(8)
PALETTE = ["f0bd97", "ffffff", "2f4a7c", "fdfdfd", "5b3a26", "ff7f62", "f6f7fa", "2a2233"]


def at(name, x=0.0, y=0.0, z=0.0):
    return REST[name] + np.array([x, y, z])


def limb(side, part_a, part_b, ra, rb, b_offset=(0, 0, 0)):
    return tube(REST[side + part_a], REST[side + part_b] + np.array(b_offset), ra, rb)


def on_front(field, point):
    """The place of a body's front that lies before a point."""
    depths = np.linspace(0.25, 0, 500)
    line = point + np.outer(depths, [0, 0, 1])
    return line[np.argmax(field(line) < 0)]


def body_fields():
    """Every piece: its field, the palette's place, how fine it is cut, and the bones that bend it."""
    pieces = []
    spine = ["Hips_JNT", "Spine0_JNT", "Spine1_JNT", "Spine2_JNT"]
    head = at("Head_JNT", 0, 0.115, 0.012)

    face = join(ellipsoid(head, (0.104, 0.132, 0.118)), ellipsoid(head + [0, -0.07, 0.03], (0.072, 0.072, 0.08)),
                soft=0.05)
    face = join(face, ellipsoid(head + [0, -0.02, 0.124], (0.015, 0.02, 0.02)), soft=0.02)
    for sign in (-1, 1):
        face = join(face, ellipsoid(head + [0.104 * sign, -0.015, -0.005], (0.016, 0.032, 0.024)), soft=0.012)
    neck = tube(at("Neck0_JNT", 0, -0.04, -0.005), at("Head_JNT", 0, 0.03, 0), 0.056, 0.05)
    pieces.append((join(face, neck, soft=0.03), SKIN, 0.0165, ["Head_JNT", "Neck0_JNT", "Spine2_JNT"]))

    scalp = ellipsoid(head + [0, 0.022, -0.012], (0.119, 0.139, 0.13))
    hair = cut(scalp, head + [0, 0.028, 0.02], (0, -0.62, 0.55))
    hair = join(hair, ellipsoid(head + [0.035, 0.125, 0.062], (0.072, 0.036, 0.05)),
                ellipsoid(head + [-0.03, 0.138, 0.045], (0.07, 0.034, 0.05)), soft=0.03)
    pieces.append((hair, HAIR, 0.018, ["Head_JNT"]))
    band = without(cut(cut(grown(scalp, 0.013), head + [0, 0.082, 0], (0, 1, 0.16)), head + [0, 0.05, 0], (0, -1, -0.16)),
                   grown(scalp, -0.012))
    pieces.append((band, ACCENT, 0.015, ["Head_JNT"]))
    for sign in (-1, 1):
        eye = on_front(face, head + [0.041 * sign, -0.005, 0]) + [0, 0, -0.002]
        pieces.append((ellipsoid(eye, (0.0125, 0.0185, 0.009)), DARK, 0.007, ["Head_JNT"]))
        brow = tube(eye + [0.021 * sign, 0.029, -0.006], eye + [-0.012 * sign, 0.036, 0.001], 0.005, 0.006)
        pieces.append((brow, HAIR, 0.007, ["Head_JNT"]))

    smile = [on_front(face, head + [x, -0.068 + 11 * x * x, 0]) for x in np.linspace(-0.028, 0.028, 7)]
    pieces.append((join(*[tube(a, b, 0.0042) for a, b in zip(smile, smile[1:])], soft=0.001), DARK, 0.005, ["Head_JNT"]))

    torso = join(ellipsoid(at("Spine2_JNT", 0, 0.0, -0.005), (0.17, 0.19, 0.112)),
                 ellipsoid(at("Spine0_JNT", 0, 0.0, 0.0), (0.124, 0.2, 0.088)), soft=0.09)
    for side in ("R_", "L_"):
        sign = 1 if side == "R_" else -1
        torso = join(torso, tube(REST[side + "Shoulder_JNT"], REST[side + "Upper_Arm_JNT"] + [0.02 * sign, -0.005, 0], 0.07, 0.068),
                     soft=0.06)
        sleeve = cut(limb(side, "Upper_Arm_JNT", "Lower_Arm_JNT", 0.066, 0.07), REST[side + "Upper_Arm_JNT"] + [0.155 * sign, 0, 0],
                     (sign, -0.12, 0), 0.02)
        torso = join(torso, sleeve, soft=0.04)
    hem = tube(at("Spine0_JNT", 0, 0.02, 0), at("Hips_JNT", 0, -0.12, 0), 0.095, 0.118)
    hem = join(hem, ellipsoid(at("Hips_JNT", 0, -0.03, -0.002), (0.15, 0.16, 0.116)), soft=0.05)
    shirt = cut(cut(join(torso, hem, soft=0.08), at("Hips_JNT", 0, -0.05, 0), (0, -1, 0), 0.02),
                at("Neck0_JNT", 0, 0.005, 0.0), (0, 1, 0.35), 0.012)
    pieces.append((shirt, SHIRT, 0.025, spine + [s + b for s in ("R_", "L_") for b in ("Shoulder_JNT", "Upper_Arm_JNT")]))

    shorts = ellipsoid(at("Hips_JNT", 0, -0.02, -0.004), (0.14, 0.13, 0.108))
    for side in ("R_", "L_"):
        sign = 1 if side == "R_" else -1
        leg = cut(tube(REST[side + "Upper_Leg_JNT"], REST[side + "Lower_Leg_JNT"] + [0.012 * sign, 0, 0], 0.088, 0.098),
                  REST[side + "Upper_Leg_JNT"] + [0, -0.27, 0], (0, -1, 0.06), 0.02)
        shorts = join(shorts, leg, soft=0.03)
    pieces.append((shorts, SHORTS, 0.025, ["Hips_JNT", "R_Upper_Leg_JNT", "L_Upper_Leg_JNT"]))

    for side in ("R_", "L_"):
        sign = 1 if side == "R_" else -1
        elbow, hand = REST[side + "Lower_Arm_JNT"], REST[side + "Hand_JNT"]
        arm = join(tube(REST[side + "Upper_Arm_JNT"], elbow, 0.05, 0.04), tube(elbow, hand, 0.043, 0.029),
                   ellipsoid(elbow + [0.075 * sign, 0, 0], (0.09, 0.044, 0.043)), soft=0.05)
        fist = join(ellipsoid(hand + [0.052 * sign, -0.004, 0.002], (0.05, 0.034, 0.042)),
                    tube(hand + [0.03 * sign, -0.006, 0.03], hand + [0.078 * sign, -0.03, 0.035], 0.014, 0.013), soft=0.014)
        pieces.append((join(arm, fist, soft=0.03), SKIN, 0.02, [side + b for b in ("Upper_Arm_JNT", "Lower_Arm_JNT", "Hand_JNT")]))
        cuff = cut(cut(tube(elbow, hand, 0.047, 0.038), hand - [0.015 * sign, 0, 0], (sign, 0, 0)), hand - [0.072 * sign, 0, 0], (-sign, 0, 0))
        pieces.append((cuff, ACCENT, 0.018, [side + "Lower_Arm_JNT"]))

        hip, knee, ankle = (REST[side + b] for b in ("Upper_Leg_JNT", "Lower_Leg_JNT", "Foot_JNT"))
        leg = join(tube(hip, knee, 0.084, 0.054), tube(knee, ankle, 0.05, 0.036),
                   ellipsoid(knee + [0, -0.13, -0.02], (0.052, 0.14, 0.055)), soft=0.06)
        pieces.append((leg, SKIN, 0.025, [side + "Upper_Leg_JNT", side + "Lower_Leg_JNT", side + "Foot_JNT"]))
        sock = cut(cut(join(tube(knee, ankle, 0.053, 0.042), ellipsoid(knee + [0, -0.12, -0.022], (0.054, 0.124, 0.056)), soft=0.03),
                       ankle + [0, 0.12, 0], (0, 1, 0)), ankle + [0, -0.01, 0], (0, -1, 0))
        pieces.append((sock, WHITE, 0.02, [side + "Lower_Leg_JNT", side + "Foot_JNT"]))
        shoe = join(ellipsoid(ankle + [0, -0.03, 0.01], (0.05, 0.055, 0.085)), ellipsoid(ankle + [0.004 * sign, -0.045, 0.1], (0.05, 0.038, 0.098)),
                    soft=0.05)
        pieces.append((cut(shoe, ankle + [0, -0.056, 0], (0, -1, 0)), SHOES, 0.018, [side + "Foot_JNT", side + "Toe_JNT"]))
        sole = cut(cut(grown(shoe, 0.008), ankle + [0, -0.053, 0], (0, 1, 0)), ankle + [0, -0.08, 0], (0, -1, 0))
        pieces.append((sole, ACCENT, 0.018, [side + "Foot_JNT", side + "Toe_JNT"]))
    return pieces


def bone_end(name):
    """Where a bone's own segment ends: at the first joint that hangs on it."""
    ends = {"Head_JNT": (0, 0.2, 0), "Spine2_JNT": (0, 0.14, 0), "Hips_JNT": (0, 0.08, 0), "R_Toe_JNT": (0, 0, 0.08), "L_Toe_JNT": (0, 0, 0.08)}
    if name in ends:
        return REST[name] + np.array(ends[name])
    child = next(child for child, (parent, _) in BONES.items() if parent == name)
    return REST[child]


def bind(points, bones, mesh_bones):
    """Weights that fall off fast with the distance from each bone."""
    distances = np.stack([tube(REST[name], bone_end(name), 0)(points) for name in bones], -1)
    weights = 1 / np.maximum(distances, 0.004) ** 7
    weights /= weights.sum(axis=1, keepdims=True)
    order = np.argsort(-weights, axis=1)[:, :4]
    chosen = np.take_along_axis(weights, order, 1)
    chosen = np.round(chosen / chosen.sum(axis=1, keepdims=True) * 255).astype(int)
    chosen[:, 0] += 255 - chosen.sum(axis=1)
    numbers = np.array([mesh_bones.index(name) for name in bones])[order]
    if len(bones) < 4:
        pad = ((0, 0), (0, 4 - len(bones)))
        numbers, chosen = np.pad(numbers, pad), np.pad(chosen, pad)
    return numbers, chosen


def body(coarseness):
    """The figure; a coarser one does without what only a close view shows."""
    mesh, numbers, weights = Mesh("Body"), [], []
    pieces = body_fields()
    whole = join(*[field for field, *_ in pieces], soft=0.001)
    for field, place, step, bones in pieces:
        if coarseness > 1 and step < 0.006:
            continue
        n, w = add_piece(mesh, field, min(step * (coarseness if step >= 0.0165 else coarseness ** 0.3), 0.045), bones, whole, place)
        numbers.append(n)
        weights.append(w)
    return skinned(mesh, numbers, weights)


def shadow_body():
    """What throws the shadow: a rough shape is enough."""
    mesh, numbers, weights = Mesh("ShadowBody"), [], []
    pieces = [(field, bones) for field, _, step, bones in body_fields() if step >= 0.0165]
    for field, bones in pieces:
        n, w = add_piece(mesh, field, 0.06, bones, None, 0)
        numbers.append(n)
        weights.append(w)
    return skinned(mesh, numbers, weights)


def add_piece(mesh, field, step, bones, whole, place):
    low, high = bounds(field, np.mean([REST[name] for name in bones], axis=0))
    points, normals, triangles = polygonize(field, low - step, high + step, step)
    shade = np.ones(len(points)) if whole is None else 0.56 + 0.44 * occlusion(whole, points, normals)
    colors = np.stack([shade ** 0.9, shade, shade, np.ones_like(shade)], -1)
    mesh.add(points, normals, triangles, colors, np.broadcast_to([(place + 0.5) / 8, 0.5], (len(points), 2)))
    return bind(points, bones, JOINTS)


def skinned(mesh, numbers, weights):
    mesh.bones, mesh.weights = np.concatenate(numbers), np.concatenate(weights)
    for name in JOINTS:
        matrix = np.eye(4)
        matrix[:3, 3] = -REST[name]
        mesh.bind_poses.append(matrix)
    return mesh


def bounds(field, middle):
    """A box around a piece, found on a coarse grid."""
    axis = np.arange(-1.0, 1.0, 0.012)
    spread = np.stack(np.meshgrid(axis[::2], axis[::2], axis[::2], indexing="ij"), -1).reshape(-1, 3) + middle
    inside = spread[field(spread) < 0.02]
    return inside.min(axis=0) - 0.01, inside.max(axis=0) + 0.01


def main():
    write_png(ASSETS / "textures" / "Player.png", np.array([[rgb(color) * 255 for color in PALETTE]]))
    shade = shadow_body()
    for name, coarseness in (("Player", 2.3), ("PlayerPortrait", 1)):
        model = ModelFile()
        figure = model.material("Player", "Character", _Color=[1, 1, 1, 1], _MainTex="textures/Player.png")
        shadow = model.material("Shadow", "PlanarShadow")
        for i, bone in enumerate(NAMES):
            model.node(bone, PARENTS[i], OFFSETS[i])
        bones = [NAMES.index(joint) for joint in JOINTS]
        model.node("Body", mesh=body(coarseness), materials=[figure], bones=bones)
        model.node("Shadow", mesh=shade, materials=[shadow], bones=bones)
        model.write(name)


if __name__ == "__main__":
    main()
