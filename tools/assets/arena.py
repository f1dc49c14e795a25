"""Builds the arenas: court, net, stands, staff and scenery. Each arena has its own folder, with a model and a lightmap
for its stands."""

import numpy as np

from model_file import ASSETS, Mesh, ModelFile, rgb
from places import PLACES
from scenery import Backdrop
from staff import People
from stands import CREAM, ROW_DEPTH, WALL_X, WALL_Z, Stands, sails, write_light

POST_X, POST_HEIGHT, CENTER_HEIGHT = 5.029, 1.07, 0.914
STEEL, WHITE = rgb("8a97ad"), rgb("fbfbf7")
CLOTHS = ("DFF247", "FFFFFF", "4F9BFF", "FFC53A")
DIGIT = (0.62, 1.05)  # width and height of a digit on the scoreboard


def ground():
    """Builds the ground as a few large pieces. They are cut where the colour changes, because the ground gets darker
    towards the walls."""
    mesh = Mesh("Ground")
    zs = np.array([-WALL_Z, -17.9, -16.6, 0, 16.6, 17.9, WALL_Z])
    columns = [np.full_like(zs, x) for x in (-WALL_X, -9.5, -8.4, 8.4, 9.5, WALL_X)]
    x, z = np.stack(columns), np.broadcast_to(zs, (len(columns), len(zs)))
    to_wall = np.minimum(WALL_X - abs(x), WALL_Z - abs(z))
    shade = 1 - 0.28 * np.exp(-to_wall / 0.8)
    colors = np.stack([shade, shade * 0.99 + 0.01, np.minimum(shade * 0.94 + 0.06, 1), np.ones_like(shade)],
                      -1)
    points = np.stack([x, np.zeros_like(x), z], -1)
    triangles = []
    for i in range(len(columns) - 1):
        for k in range(len(zs) - 1):
            a, b = i * len(zs) + k, (i + 1) * len(zs) + k
            triangles += [[a, a + 1, b + 1], [a, b + 1, b]]
    mesh.add(points.reshape(-1, 3), [0, 1, 0], triangles, colors.reshape(-1, 4))
    return mesh


def land(color):
    """Builds a large plane below everything, so that no camera sees empty space."""
    mesh = Mesh("Land")
    mesh.quad([(-90, -0.3, -90), (-90, -0.3, 90), (90, -0.3, 90), (90, -0.3, -90)], color)
    return mesh


def net(wall, accent):
    def height(x):
        return CENTER_HEIGHT + (POST_HEIGHT - CENTER_HEIGHT) * abs(x) / POST_X

    cords = Mesh("NetCords")
    xs = np.linspace(-POST_X, POST_X, 17)
    for a, b in zip(xs, xs[1:]):
        cords.quad([(a, 0.03, 0), (a, height(a), 0), (b, height(b), 0), (b, 0.03, 0)], rgb("1d2b3f"),
                   [(a, 0), (a, height(a)), (b, height(b)), (b, 0)])
    # The shadow that the net casts on the ground, in the direction of the sunlight.
    shade = Mesh("NetShade")
    for a, b in zip(xs, xs[1:]):
        shade.quad([(a, 0.011, 0), (a + 0.16 * height(a), 0.011, 0.42 * height(a)), (b + 0.16 * height(b),
                                                                                     0.011, 0.42 * height(b)),
                    (b, 0.011, 0)],
                   rgb("141c46", 0.2))
    solid = Mesh("NetFrame")
    tape = 0.065
    for a, b in zip(xs, xs[1:]):
        top_a, top_b = height(a), height(b)
        for side in (-0.012, 0.012):
            corners = [(a, top_a - tape, side), (a, top_a, side), (b, top_b, side), (b, top_b - tape, side)]
            solid.quad(corners if side < 0 else corners[::-1], WHITE)
        solid.quad([(a, top_a, -0.012), (a, top_a, 0.012), (b, top_b, 0.012), (b, top_b, -0.012)], WHITE)
    solid.box((-0.03, 0, -0.014), (0.03, CENTER_HEIGHT - 0.02, 0.014), WHITE)
    for x in (-POST_X - 0.05, POST_X + 0.05):
        solid.tube((x, 0, 0), (x, POST_HEIGHT + 0.03, 0), 0.045, 0.045, wall, 10)
        solid.tube((x, POST_HEIGHT + 0.02, 0), (x, POST_HEIGHT + 0.07, 0), 0.055, 0.055, accent, 10)
    return cords, shade, solid


def furniture(wall, accent):
    """Builds the umpire's chair and the players' benches beside the court."""
    mesh = Mesh("Furniture")
    x = -7.0
    for dx, dz in ((-0.35, -0.35), (0.35, -0.35), (0.35, 0.35), (-0.35, 0.35)):
        mesh.tube((x + dx, 0, dz), (x + dx * 0.7, 1.55, dz * 0.7), 0.035, 0.03, CREAM, 6)
    for y in (0.4, 0.8, 1.2):
        mesh.box((x + 0.25, y, -0.3), (x + 0.36, y + 0.04, 0.3), STEEL)
    mesh.box((x + 0.2, 1.06, -0.3), (x + 0.62, 1.10, 0.3), wall)
    mesh.box((x - 0.34, 1.5, -0.34), (x + 0.34, 1.6, 0.34), wall, 0.8)
    mesh.box((x - 0.42, 1.6, -0.34), (x - 0.34, 2.25, 0.34), wall, 0.8)
    for z in (-0.40, 0.34):
        mesh.box((x - 0.3, 1.85, z), (x + 0.3, 1.91, z + 0.06), CREAM)
    for z in (-3.2, 3.2):
        mesh.box((x - 0.5, 0.42, z - 1.0), (x, 0.5, z + 1.0), CREAM, 0.85)
        mesh.box((x - 0.5, 0.5, z - 1.0), (x - 0.43, 0.95, z + 1.0), CREAM, 0.85)
        for dz in (-0.85, 0.85):
            mesh.box((x - 0.42, 0, z + dz - 0.04), (x - 0.08, 0.42, z + dz + 0.04), STEEL)
        mesh.box((x - 0.3, 0, z + 1.15), (x + 0.05, 0.34, z + 1.65), accent, 0.7)
        mesh.tube((x - 0.25, 0.5, z - 0.6), (x - 0.25, 0.72, z - 0.6), 0.035, 0.03, rgb("9BE3F2"), 6)
    return mesh


def staff(people):
    mesh = Mesh("Staff")
    people.add(mesh, "umpire", (-7.02, 1.04, 0), 90, 1.0)
    people.add(mesh, "kneeling", (-7.5, 0, -1.3), 80)
    people.add(mesh, "kneeling", (7.5, 0, 1.3), -80)
    for x, z in ((9.2, 16.9), (-9.2, 16.9), (9.2, -16.9), (-9.2, -16.9)):
        people.add(mesh, "standing", (x, 0, z), np.degrees(np.arctan2(-x, -z)))
    return mesh


def rim(stands, lamps_glow):
    """Builds the masts with flags and the floodlights around the stands."""
    frame, cloth, lamps, glow = Mesh("Rim"), Mesh("Flags"), Mesh("Lamps"), Mesh("Glow")
    top, back = stands.top + 1.0, WALL_Z + 0.5 + stands.rows * ROW_DEPTH
    colors = [stands.place.accent, *CLOTHS]
    for side in (1, -1):
        for i, x in enumerate(np.arange(-13.5, 14, 2.7)):
            if abs(x) < 4.5 and side > 0:
                continue  # leave out these masts, because the screen is in front of them
            foot = np.array([x, top, back * side])
            frame.tube(foot, foot + [0, 2.3, 0], 0.045, 0.035, WHITE, 5, caps=False)
            for part in range(4):
                a, b = part / 4, (part + 1) / 4
                color = rgb(colors[i % 5]) * (0.9 if part % 2 else 1.0)
                # the first value is the distance from the mast; the second one lets each flag wave at a different time
                cloth.quad([foot + [a * 1.3, 1.35, 0], foot + [a * 1.3, 2.25, 0], foot + [b * 1.3, 2.25, 0],
                            foot + [b * 1.3, 1.35, 0]], color,
                           [(a, i / 11), (a, i / 11), (b, i / 11), (b, i / 11)])
    for x in (-17.5, 17.5):
        for z in (-24, -15, 15, 24) if stands.place.glow else (-15, 24):
            height, inwards = 17.0, -np.sign(x)
            frame.tube((x, 0, z), (x, height, z), 0.28, 0.16, STEEL, 6, caps=False)
            box = np.array([x, height, z])
            across, ahead = np.array([0, 0, 1.0]), np.array([inwards, -0.35, -0.5 * np.sign(z)])
            ahead /= np.linalg.norm(ahead)
            across = np.cross([0, 1, 0], ahead)
            across /= np.linalg.norm(across)
            up = np.cross(ahead, across)

            def panel(mesh, left, low, right, high, forward, color):
                corners = [box + across * a + up * b + ahead * forward for a, b in ((left, low), (left, high),
                                                                                    (right, high),
                                                                                    (right, low))]
                mesh.quad(corners[::-1] if np.dot(np.cross(corners[1] - corners[0], corners[2] - corners[0]),
                                                  ahead) < 0 else corners, color)
            panel(frame, -2.2, -1.5, 2.2, 1.5, 0, stands.wall)
            panel(frame, 2.2, -1.5, -2.2, 1.5, -0.3, stands.wall * 0.9)
            for column in range(4):
                for row in range(3):
                    left, low = -2.0 + column * 1.02, -1.32 + row * 0.92
                    panel(lamps, left, low, left + 0.86, low + 0.78, 0.05, rgb("FFFDF0"))
            if lamps_glow:
                for corner in ((0, 0), (1, 0), (0, 1), (1, 1)):
                    glow.positions.append(np.array([box + ahead * 0.4]))
                    glow.normals.append(np.array([[0, 1.0, 0]]))
                    glow.uvs.append(np.array([corner], float))
                    glow.colors.append(np.array([rgb("BFD8FF") * 0.55]))
                first = sum(len(block) for block in glow.positions) - 4
                glow.triangles.append(np.array([[3, 0, 2], [3, 1, 0]]) + first)
    return frame, cloth, lamps, glow


def screen(stands):
    """Builds the frame and the face of the screen above the far stand. Also returns where the screen's contents go."""
    frame, face = Mesh("ScreenFrame"), Mesh("ScreenFace")
    z, low = WALL_Z + 0.9 + stands.rows * ROW_DEPTH, stands.top + 2.1
    for x in (-2.6, 2.6):
        frame.tube((x, stands.top, z + 0.2), (x, low + 0.4, z + 0.2), 0.14, 0.14, WHITE, 6, caps=False)
    frame.box((-4.1, low, z), (4.1, low + 3.8, z + 0.4), rgb("F4F2F8"), 0.9, "Z")
    dark = rgb(stands.place.walls) * 0.62
    dark[3] = 1
    for mesh, front in (frame, z - 0.01), (face, z - 0.02):  # the frame has a dark area for when the face is hidden
        mesh.quad([(-3.9, low + 0.2, front), (-3.9, low + 3.6, front), (3.9, low + 3.6, front),
                   (3.9, low + 0.2, front)], dark)
    return frame, face, (z - 0.05, low)


def ball_sign(face, z, low):
    """Adds a tennis ball to the middle of the screen."""
    ball = np.array([0, low + 2.05, z + 0.01])
    turns = np.linspace(0, 2 * np.pi, 41)[:-1]
    face.add(ball + np.stack([np.cos(turns), np.sin(turns), 0 * turns], -1)[::-1] * 1.06, [0, 0, -1],
             [[0, i, i + 1] for i in range(1, 39)], rgb("E8FA3C"))
    for side in (-1, 1):
        bow = np.linspace(-0.95, 0.95, 13)
        inner, outer = [np.stack([side * (1.42 - np.sqrt(r * r - bow ** 2 * 0.8)), bow, 0 * bow - 0.02],
                                 -1) for r in (1.06, 0.96)]
        inside = (np.hypot(outer[:, 0], outer[:, 1]) < 1.05)
        inner, outer = inner[inside], outer[inside]
        triangles = [t for i in range(len(inner) - 1) for t in ([i, i + 1, len(inner) + i],
                                                                [i + 1, len(inner) + i + 1, len(inner) + i])]
        points = np.concatenate([inner, outer]) + ball
        a, b, c = points[triangles[0]]
        if np.cross(b - a, c - a)[2] > 0:
            triangles = [t[::-1] for t in triangles]
        face.add(points, [0, 0, -1], triangles, WHITE)


def digits(model, material, parent, name, x, y, z, count, size):
    """Adds a row of digits. The first one shows the units, and is on the right as seen from the court."""
    panel = model.node(name, parent, (x, y, z))
    width, height = DIGIT[0] * size, DIGIT[1] * size
    for i in range(count):
        mesh = Mesh("Digit")
        mesh.quad([(-width / 2, -height / 2, 0), (-width / 2, height / 2, 0), (width / 2, height / 2, 0),
                   (width / 2, -height / 2, 0)], WHITE)
        model.node(f"Digit{i}", panel, (((count - 1) / 2 - i) * width * 1.12, 0, 0), mesh=mesh,
                   materials=[material])


def write(name, people):
    place = PLACES[name]
    stands = Stands(place)
    inside, around, lines = (rgb(color) for color in place.court)
    model = ModelFile()
    worn, amount = place.wear.split("/")
    court = model.material("Court", "Court", _InnerColor=inside, _OuterColor=around, _LineColor=lines,
                           _WearColor=rgb(worn, int(amount) / 100),
                           _Grain=place.grain, _Mown=place.mown)
    scene = model.material("Arena", "Scene", _Color=[1, 1, 1, 1])
    crowd = model.material("Crowd", "Crowd", _Color=[1, 1, 1, 1], _LightmapColor=[1, 1, 1, 1],
                           _CustomAnimParams=[0, 0, 0, 0])
    light = f"models/{name}/{name}Light.png"
    write_light(ASSETS / light, place.light, place.rows)
    steps = model.material("Stands", "Stand", _Lightmap=light)
    cords = model.material("Net", "Net", _Color=[1, 1, 1, 1], _MeshSize=0.055)
    shadow = model.material("Shadow", "PlanarShadow")
    bright = model.material("Bright", "Unlit", _Color=[1, 1, 1, 1])

    model.node("Land", mesh=land(around * 0.8), materials=[scene])
    model.node("Ground", mesh=ground(), materials=[court])
    cord_mesh, shade, frame = net(stands.wall, stands.accent)
    net_node = model.node("Net")
    model.node("Cords", net_node, mesh=cord_mesh, materials=[cords])
    model.node("Shade", net_node, mesh=shade, materials=[bright])
    model.node("Frame", net_node, mesh=frame, materials=[scene, shadow])
    model.node("Furniture", mesh=furniture(stands.wall, stands.accent), materials=[scene, shadow])
    if name != "Practice":
        model.node("Staff", mesh=staff(people), materials=[scene, shadow])
        for side, x in (("Left", -7.0), ("Right", 7.0)):
            model.node("LineReferee" + side, position=(x, 0, 17.5), rotation=(0, 1, 0, 0))

    stand_root, audience = model.node("Stands"), model.node("Audience")
    model.node("Sails", stand_root, mesh=sails(), materials=[scene])
    for side, half_width, distance, quarter in (("FarStand", WALL_X, WALL_Z, 0), ("RightStand", WALL_Z,
                                                                                  WALL_X, 1),
                                                ("NearStand", WALL_X, WALL_Z, 2), ("LeftStand", WALL_Z,
                                                                                   WALL_X, 3)):
        mesh, blocks = stands.stand(side, half_width, distance, quarter)
        model.node(side, stand_root, mesh=mesh, materials=[steps])
        for block, middle, rotation in blocks:
            model.node(block.name, audience, middle, rotation, mesh=block, materials=[crowd])
        model.node(side + "Flashes", audience, mesh=stands.slope(side + "Flashes", half_width, distance,
                                                                 quarter))

    above, cloth, lamps, glow = rim(stands, place.glow)
    model.node("Rim", mesh=above, materials=[scene])
    model.node("Flags", mesh=cloth, materials=[model.material("Flags", "Flag", _Color=[1, 1, 1, 1])])
    model.node("Lamps", mesh=lamps, materials=[bright])
    if place.glow:
        model.node("Glow", mesh=glow, materials=[model.material("Glow", "Glow", _Size=7.0)])
    board = model.node("Scoreboard")
    screen_frame, face, (z, low) = screen(stands)
    is_target_game = name == "Bullseye"  # in this arena, the whole screen shows the score of the Bullseye game
    if not is_target_game:
        ball_sign(face, z, low)
    model.node("ScreenFrame", board, mesh=screen_frame, materials=[scene])
    model.node("ScreenFace", board, mesh=face, materials=[model.material("Screen", "Screen",
                                                                         _Color=[1, 1, 1, 1])])
    number = model.material("Digit", "Digit", _Color=[1, 1, 1, 1], _DisplayNumber=12)
    if is_target_game:
        digits(model, number, board, "BallSpeed", 0, low + 1.9, z, 3, 2.3)
    else:
        digits(model, number, board, "HomeScore", -2.6, low + 2.05, z, 2, 1.7)
        digits(model, number, board, "OpponentScore", 2.6, low + 2.05, z, 2, 1.7)
        digits(model, number, board, "BallSpeed", 0, low + 0.56, z, 3, 0.62)
    model.node("Backdrop", mesh=Backdrop(place).mesh, materials=[model.material("Sky", "Backdrop")])
    model.write(f"{name}/{name}")


def write_all(names):
    people = People()
    for name in names:
        write(name, people)

