"""Builds the rackets, grips, shoes and wristbands, with one model for each item, and the ball."""

import numpy as np

from figure import PLACES, painted, rig, skin
from model_file import ASSETS, Mesh, ModelFile, rgb, write_png
from surface import band, tube

# For each racket: the colour of its frame, the colour of its tip, half the width and half the length of its head, and
# the thickness of its frame. Lengths are in metres.
RACKETS = {
    "RacketClub": ("FF7F62", "FDFDFD", 0.128, 0.166, 0.0115),
    "RacketCannon": ("5B43D6", "FFC53A", 0.140, 0.170, 0.0145),
    "RacketFeather": ("17B8A0", "EFFFF9", 0.122, 0.174, 0.0095),
    "RacketAnvil": ("3B4256", "FF9A3D", 0.143, 0.168, 0.0160),
    "FaridRoyalRacket": ("FFC63A", "5B2BD6", 0.134, 0.172, 0.0135),  # part of one of Farid's outfits
}
GRIPS = {"GripCotton": ("F4F5FA", "B9C4DE"), "GripLeather": ("7A4A32", "4E2C20"),
         "GripCarbon": ("23263A", "17B8A0")}
# For each pair of shoes: the colours of the upper, the sole and the stripe.
SHOES = {"ShoesCanvas": ("FFFFFF", "FF7F62", "DFF247"), "ShoesSprint": ("2470E8", "E8FA3C", "FFFFFF"),
         "ShoesGlide": ("8B5CF6", "FFFFFF", "2FD3AE")}
WRISTBANDS = {"WristbandPlain": ("FFFFFF", "C9D8F5"), "WristbandWeighted": ("23263A", "FFC53A"),
              "WristbandSilk": ("F7583F", "FFF0D4")}


def sweep(mesh, path, radius, color, sides=8, flat=1.0):
    """Adds a bar along a path that is nearly perpendicular to the y axis. flat is the bar's height relative to its
    width."""
    path = np.asarray(path, float)
    ahead = np.gradient(path, axis=0)
    if np.allclose(path[0], path[-1]):  # the path is closed
        ahead[[0, -1]] = path[1] - path[-2]
    ahead /= np.linalg.norm(ahead, axis=1, keepdims=True)
    up = np.broadcast_to([0.0, 1.0, 0.0], path.shape)
    aside = np.cross(up, ahead)
    angles = np.linspace(0, 2 * np.pi, sides + 1)
    ring = np.cos(angles)[None, :, None] * aside[:, None] + np.sin(angles)[None, :, None] * up[:, None] * flat
    points = path[:, None] + ring * np.broadcast_to(radius, len(path))[:, None, None]
    normals = ring / np.linalg.norm(ring, axis=2, keepdims=True)
    columns = sides + 1
    triangles = [t for i in range(len(path) - 1) for j in range(sides)
                 for t in ([i * columns + j, i * columns + j + 1, (i + 1) * columns + j],
                           [i * columns + j + 1, (i + 1) * columns + j + 1, (i + 1) * columns + j])]
    points, normals = points.reshape(-1, 3), normals.reshape(-1, 3)
    a, b, c = points[triangles[len(triangles) // 2]]
    if np.dot(np.cross(b - a, c - a), normals[triangles[len(triangles) // 2][0]]) < 0:
        triangles = [t[::-1] for t in triangles]
    colors = np.asarray(color, float)
    mesh.add(points, normals, triangles, colors if colors.ndim == 1 else np.repeat(colors, columns, axis=0))


def frame(paint, tip, width, length, thick):
    """Builds the frame and the strings of a racket. The origin is in the middle of the grip, the head points along +z,
    and the strings face y."""
    mesh, strings = Mesh("Racket"), Mesh("Strings")
    paint, tip = rgb(paint), rgb(tip)
    center = 0.24 + length
    angles = np.linspace(0, 2 * np.pi, 41)
    hoop = np.stack([np.sin(angles) * width, np.zeros_like(angles),
                     center - np.cos(angles) * length * (1 - 0.04 * np.cos(angles))], -1)
    sweep(mesh, hoop, thick, np.where((abs(angles - np.pi) < 0.95)[:, None], tip, paint), 8, 1.25)
    for sign in (-1, 1):
        # The two bars between the shaft and the head of the racket.
        end = hoop[5 if sign > 0 else 35]
        t = np.linspace(0, 1, 7)[:, None]
        throat = (1 - t) ** 2 * [0.004 * sign, 0, 0.135] + 2 * t * (1 - t) * [0.018 * sign, 0,
                                                                              0.205] + t ** 2 * end
        sweep(mesh, throat, thick * 0.92, paint, 8, 1.2)
    sweep(mesh, [(0, 0, 0.085), (0, 0, 0.11), (0, 0, 0.15)], [0.0135, 0.0135, 0.012], paint, 8)
    disc = hoop[:-1]
    strings.add(np.concatenate([[[0, 0, center]], disc]), [0, 1, 0],
                [[0, i + 1, (i + 1) % len(disc) + 1] for i in range(len(disc))],
                rgb("fbfbf2"), np.concatenate([[[0, center]], disc[:, [0, 2]]]))
    return mesh, strings


def grip(tape, seam):
    """Builds a grip: tape wound around the handle, between two rings."""
    mesh = Mesh("Grip")
    tape, seam = rgb(tape), rgb(seam)
    z = np.linspace(-0.088, 0.090, 45)
    wound = (z / 0.022) % 1
    radius = np.where(wound < 0.18, 0.0152, 0.0168)
    sweep(mesh, np.stack([0 * z, 0 * z, z], -1), radius, np.where((wound < 0.18)[:, None], seam, tape), 9)
    for at, r in ((-0.094, 0.0205), (0.092, 0.0175)):
        sweep(mesh, [(0, 0, at - 0.007), (0, 0, at - 0.006), (0, 0, at + 0.006), (0, 0, at + 0.007)],
              [0.002, r, r, 0.012], seam, 9)
    return mesh


def write_shoes(meshes):
    for name, (upper, sole, stripe) in SHOES.items():
        write_png(ASSETS / "models" / f"{name}Palette.png",
                  painted(dict.fromkeys(PLACES, upper) | {"soles": sole, "lace": stripe}))
        for suffix, mesh in zip(("", "Portrait"), meshes):
            model = ModelFile()
            rig(model)
            material = model.material(name, "Character", _Color=[1, 1, 1, 1],
                                      _MainTex=f"models/{name}Palette.png")
            skin(model, "Shoes", mesh, material)
            model.write(name + suffix)


def write_rackets():
    def materials(model):
        return (model.material("Racket", "Scene", _Color=[1, 1, 1, 1]), model.material("Strings", "Net",
                                                                                       _Color=[1, 1, 1, 1],
                                                                                       _MeshSize=0.0165),
                model.material("Shadow", "PlanarShadow"))

    for name, told in RACKETS.items():
        model = ModelFile()
        lit, cords, shadow = materials(model)
        mesh, strings = frame(*told)
        model.node("Racket", mesh=mesh, materials=[lit, shadow])
        model.node("Strings", mesh=strings, materials=[cords])
        model.write(name)
    for name, told in GRIPS.items():
        model = ModelFile()
        lit, _, shadow = materials(model)
        model.node("Grip", mesh=grip(*told), materials=[lit, shadow])
        model.write(name)
    # A complete racket with a grip, which the game shows when it doesn't matter which racket it is.
    model = ModelFile()
    lit, cords, shadow = materials(model)
    mesh, strings = frame(*RACKETS["RacketClub"])
    model.node("Racket", mesh=mesh, materials=[lit, shadow])
    model.node("Strings", mesh=strings, materials=[cords])
    model.node("Grip", mesh=grip("2A2D3A", "FDFDFD"), materials=[lit, shadow])
    model.write("Racket")


def write_wristbands():
    """Writes the wristbands. They surround the x axis, like the skeleton's places for them."""
    for name, (cloth, stripe) in WRISTBANDS.items():
        model, mesh = ModelFile(), Mesh("Wristband")
        lit = model.material("Wristband", "Scene", _Color=[1, 1, 1, 1])
        arm = tube((-0.1, 0, 0), (0.1, 0, 0), 0.040, 0.036)
        for middle, width, height, color in ((0, 0.060, 0.012, cloth), (0, 0.016, 0.0145, stripe)):
            points, normals, triangles = band(arm, (middle, 0, 0), (1, 0, 0), width, height, 22)
            mesh.add(points, normals, triangles, rgb(color))
        model.node("Wristband", mesh=mesh, materials=[lit])
        model.write(name)
        # A wristband also colours the other bands on the player's arms. This texture is painted over the colours of the
        # outfit. The plain wristband leaves it transparent, so that the bands keep the outfit's colour.
        armband = np.zeros((1, len(PLACES), 4))
        if name != "WristbandPlain":
            armband[0, PLACES.index("bands")] = rgb(cloth) * 255
        write_png(ASSETS / "models" / f"{name}Armband.png", armband)


def ball():
    """Builds the ball in its true size. The game enlarges it where it would be hard to see."""
    mesh, radius, sides = Mesh("Ball"), 0.033, 28
    around = np.arange(sides + 1) * 2 * np.pi / sides
    felt, seam = rgb("E8FA3C"), rgb("fbfbee")
    # The seam of a tennis ball waves around its equator. The rings of points follow the seam, so that it gets a sharp
    # edge.
    above, below = (np.arccos(0.47 * np.sin(2 * around) + half) for half in (0.08, -0.08))
    for first, last, rings, paint in ((0 * around, above, 9, felt), (above, below, 2, seam),
                                      (below, 0 * around + np.pi, 9, felt)):
        polar = np.linspace(first, last, rings)
        normals = np.stack([np.sin(polar) * np.cos(around), np.cos(polar), np.sin(polar) * np.sin(around)], axis=2)
        normals = normals.reshape(-1, 3)
        triangles = []
        for i in range(rings - 1):
            for j in range(sides):
                a, b = i * (sides + 1) + j, (i + 1) * (sides + 1) + j
                triangles += [[a, a + 1, b], [a + 1, b + 1, b]]
        mesh.add(normals * radius, normals, triangles, paint)
    return mesh


def write_ball():
    model = ModelFile()
    lit = model.material("Ball", "Scene", _Color=[1, 1, 1, 1])
    shadow = model.material("Shadow", "PlanarShadow")
    model.node("Ball", mesh=ball(), materials=[lit, shadow])
    model.write("Ball")


def write_small():
    write_rackets()
    write_wristbands()
    write_ball()
