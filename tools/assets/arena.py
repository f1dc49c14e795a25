#!/usr/bin/python3
"""Builds the arena: court, net, walls, stands with their spectators, and the sky. Writes assets/models/Arena.model, and
the light that falls on the stands as assets/models/ArenaLight.png."""

import numpy as np

from model_file import ASSETS, Mesh, ModelFile, rgb, write_png

random = np.random.default_rng(7)

COURT, SURROUND, LINES = rgb("3a74b8"), rgb("5aa596"), rgb("f4f2ea")
NAVY, CORAL, CREAM, SAND = rgb("27406b"), rgb("ff8a6b"), rgb("fff3e2"), rgb("e8d9c5")
STEP, SEAT, STEEL = rgb("cfd8e6"), rgb("6f9fd8"), rgb("8a97ad")
SHIRTS = [rgb(c) * 0.74 + rgb("b9c6dc") * 0.26 for c in ("f25f5c", "ffe066", "70c1b3", "f7fff7", "50514f", "f4a261", "9b8fd6", "5aa9e6", "ff9fb2",
                           "ffffff", "c8e6a0")]
SKINS = [rgb(c) for c in ("f1c9a5", "e0ac86", "c68863", "8d5a3c", "5e3b28")]
HAIRS = [rgb(c) for c in ("2b2118", "4a3020", "8a5a33", "d9b36c", "1b1b22", "a8a8ad")]

WALL_X, WALL_Z, WALL_HEIGHT = 10.2, 18.6, 1.7
ROWS, ROW_DEPTH, ROW_RISE, SEAT_WIDTH = 9, 0.86, 0.46, 0.58
POST_X, POST_HEIGHT, CENTER_HEIGHT = 5.029, 1.07, 0.914
SUN = np.array([0.5, -1.0, 0.32])  # the way of its light
# The sails that shade the stand on the sunny side: their edges towards the court and away from it, and along it.
SAIL_HEIGHT, SAIL_IN, SAIL_OUT = 10.5, -10.85, -20.0
SAILS = [(z, z + 6.2) for z in np.arange(-21.0, 21.0, 7.0)]
LIGHT_X, LIGHT_Z = 20.0, 28.0  # how far the stands' lightmap reaches


def ball_shape():
    """Twelve points around a middle, as a head needs them."""
    rings = [[(np.cos(a) * r, h, np.sin(a) * r) for a in np.arange(5) * 2 * np.pi / 5 + turn]
             for h, r, turn in ((-0.45, 0.9, 0.3), (0.45, 0.9, 0.3 + np.pi / 5))]
    points = np.array(rings[0] + rings[1] + [(0, -1.1, 0), (0, 1.1, 0)])
    triangles = []
    for i in range(5):
        j = (i + 1) % 5
        triangles += [[i, 5 + i, j], [j, 5 + i, 5 + j], [i, j, 10], [5 + i, 11, 5 + j]]
    return points, facing_outwards(points, triangles)


def seen_from_court(points, triangles):
    """Without what faces away from the players, who look along +z at a stand before it is turned to its place."""
    points = np.asarray(points, float)
    return [t for t in triangles if np.cross(points[t[1]] - points[t[0]], points[t[2]] - points[t[0]])[2] < 0.002]


def facing_outwards(points, triangles):
    def outwards(t):
        a, b, c = points[t]
        return np.dot(np.cross(b - a, c - a), a + b + c) > 0
    return [t if outwards(t) else t[::-1] for t in triangles]


HEAD, HEAD_TRIANGLES = ball_shape()
HEAD_TRIANGLES = seen_from_court(HEAD, HEAD_TRIANGLES)


def ground():
    """Few large pieces, cut where the shade changes: towards the walls."""
    mesh = Mesh("Ground")
    zs = np.array([-WALL_Z, -17.9, -16.6, 0, 16.6, 17.9, WALL_Z])
    columns = [np.full_like(zs, x) for x in (-WALL_X, -9.5, -8.4, 8.4, 9.5, WALL_X)]
    x, z = np.stack(columns), np.broadcast_to(zs, (len(columns), len(zs)))
    to_wall = np.minimum(WALL_X - abs(x), WALL_Z - abs(z))
    shade = 1 - 0.28 * np.exp(-to_wall / 0.8)
    colors = np.stack([shade, shade * 0.99 + 0.01, np.minimum(shade * 0.94 + 0.06, 1), np.ones_like(shade)], -1)
    points = np.stack([x, np.zeros_like(x), z], -1)
    triangles = []
    for i in range(len(columns) - 1):
        for k in range(len(zs) - 1):
            a, b = i * len(zs) + k, (i + 1) * len(zs) + k
            triangles += [[a, a + 1, b + 1], [a, b + 1, b]]
    mesh.add(points.reshape(-1, 3), [0, 1, 0], triangles, colors.reshape(-1, 4))
    return mesh


def net():
    def height(x):
        return CENTER_HEIGHT + (POST_HEIGHT - CENTER_HEIGHT) * abs(x) / POST_X

    cords = Mesh("NetCords")
    xs = np.linspace(-POST_X, POST_X, 17)
    for a, b in zip(xs, xs[1:]):
        cords.quad([(a, 0.03, 0), (a, height(a), 0), (b, height(b), 0), (b, 0.03, 0)], rgb("1d2b3f"),
                   [(a, 0), (a, height(a)), (b, height(b)), (b, 0)])
    # What the cords leave of the sun on the ground, as the light of the arena falls.
    shade = Mesh("NetShade")
    for a, b in zip(xs, xs[1:]):
        shade.quad([(a, 0.011, 0), (a + 0.5 * height(a), 0.011, 0.32 * height(a)), (b + 0.5 * height(b), 0.011, 0.32 * height(b)), (b, 0.011, 0)],
                   rgb("141c46", 0.2))
    solid = Mesh("NetFrame")
    band, white = 0.065, rgb("fbfbf7")
    for a, b in zip(xs, xs[1:]):
        top_a, top_b = height(a), height(b)
        for side in (-0.012, 0.012):
            corners = [(a, top_a - band, side), (a, top_a, side), (b, top_b, side), (b, top_b - band, side)]
            solid.quad(corners if side < 0 else corners[::-1], white)
        solid.quad([(a, top_a, -0.012), (a, top_a, 0.012), (b, top_b, 0.012), (b, top_b, -0.012)], white)
    solid.box((-0.03, 0, -0.014), (0.03, CENTER_HEIGHT - 0.02, 0.014), white)
    for x in (-POST_X - 0.05, POST_X + 0.05):
        solid.tube((x, 0, 0), (x, POST_HEIGHT + 0.03, 0), 0.045, 0.045, NAVY, 10)
        solid.tube((x, POST_HEIGHT + 0.02, 0), (x, POST_HEIGHT + 0.07, 0), 0.055, 0.055, CORAL, 10)
    return cords, shade, solid


def sails():
    """Seen from below alone, so that they do not hide the stand from cameras above them."""
    mesh = Mesh("Sails")
    for start, end in SAILS:
        mesh.quad([(SAIL_OUT, SAIL_HEIGHT, end), (SAIL_OUT, SAIL_HEIGHT, start), (SAIL_IN, SAIL_HEIGHT, start),
                   (SAIL_IN, SAIL_HEIGHT, end)], CREAM * 0.72)
    mesh.normals = [np.broadcast_to([0, 1, 0], block.shape) for block in mesh.normals]  # the sun shines through them
    return mesh


def lightmap():
    """What the stands get of the light, seen from above. Half of a full colour is usual light."""
    def in_shade(x, z):
        depth = np.maximum(abs(x) - WALL_X, abs(z) - WALL_Z) - 0.34
        height = WALL_HEIGHT + 0.1 + np.clip(np.floor(depth / ROW_DEPTH), 0, ROWS) * ROW_RISE
        back = SAIL_HEIGHT - height
        x, z = x + SUN[0] / SUN[1] * back, z + SUN[2] / SUN[1] * back
        return (SAIL_OUT < x) & (x < SAIL_IN) & np.any([(a < z) & (z < b) for a, b in SAILS], axis=0)

    columns, rows, samples = 160, 224, 4
    x, z = np.meshgrid((np.arange(columns * samples) + 0.5) / (columns * samples) * 2 * LIGHT_X - LIGHT_X,
                       (np.arange(rows * samples) + 0.5) / (rows * samples) * 2 * LIGHT_Z - LIGHT_Z)
    shade = in_shade(x, z).reshape(rows, samples, columns, samples).mean(axis=(1, 3))[..., None]
    light = (1 - shade) * (rgb("fff4e4") * 0.53) + shade * (rgb("a9bfe8") * 0.44)
    light[..., 3] = 1
    write_png(ASSETS / "models" / "ArenaLight.png", light[::-1] * 255)


def turn(points, quarter):
    """Turns points about the middle of the court by quarters."""
    cos, sin = [(1, 0), (0, 1), (-1, 0), (0, -1)][quarter]
    points = np.asarray(points, float)
    return np.stack([points[:, 0] * cos + points[:, 2] * sin, points[:, 1], points[:, 2] * cos - points[:, 0] * sin], -1)


def turned(mesh, quarter):
    mesh.positions = [turn(block, quarter) for block in mesh.positions]
    mesh.normals = [turn(block, quarter) for block in mesh.normals]
    return mesh


def stand(name, half_width, distance, quarter):
    """One side, built behind the far wall (+z) and turned to its place: steps with seats, and who sits there."""
    steps = Mesh(name)
    # In blocks, so that those out of sight cost nothing, and each has the light of its part of the stand.
    blocks, block_rows = int(np.ceil(half_width / 4)), 3
    crowd = {}
    wall = distance
    # The wall: navy boards between coral and cream edges.
    steps.box((-half_width, 0, wall), (half_width, WALL_HEIGHT, wall + 0.3), NAVY, 0.82, "xXyZ")
    steps.box((-half_width, WALL_HEIGHT, wall - 0.04), (half_width, WALL_HEIGHT + 0.1, wall + 0.34), CREAM, 1, "y")
    board = 3.4
    for i in np.arange(-half_width + 0.35, half_width - board, board + 0.35):
        color = CORAL if round((i + half_width) / (board + 0.35)) % 3 == 1 else rgb("31507f")
        steps.quad([(i, 0.35, wall - 0.015), (i, 1.25, wall - 0.015), (i + board, 1.25, wall - 0.015),
                    (i + board, 0.35, wall - 0.015)], color)
    for row in range(ROWS):
        low, z = WALL_HEIGHT + 0.1 + row * ROW_RISE, wall + 0.34 + row * ROW_DEPTH
        width = half_width + (row + 1) * ROW_DEPTH
        steps.box((-width, low - 0.6, z), (width, low, z + ROW_DEPTH), STEP, 0.72, "xXyZ")
        # A row of seats is one long bench; the spectators break it up.
        steps.box((-width + 0.2, low, z + 0.42), (width - 0.2, low + 0.36, z + 0.8), SEAT, 0.7, "yZ")
        seats = int((2 * width - 0.8) / SEAT_WIDTH)
        for seat in range(seats):
            x = (seat - (seats - 1) / 2) * SEAT_WIDTH + random.uniform(-0.06, 0.06)
            aisle = abs(abs(x) - half_width * 0.45) < 0.5
            if not aisle and random.random() < 0.82:
                block = int((x / width + 1) / 2 * blocks), row // block_rows
                middle = (((block[0] + 0.5) / blocks * 2 - 1) * width, low + 0.36, z + 0.5)
                mesh, _ = crowd.setdefault(block, (Mesh(f"{name}Crowd{len(crowd) + 1}"), middle))
                spectator(mesh, x, low + 0.36, z + 0.5)
    top, z = WALL_HEIGHT + 0.1 + ROWS * ROW_RISE, wall + 0.34 + ROWS * ROW_DEPTH
    width = half_width + (ROWS + 1) * ROW_DEPTH
    steps.box((-width, top - 1, z), (width, top + 0.9, z + 0.3), CREAM, 0.85, "xXyZ")
    steps.box((-width, top + 0.9, z - 0.05), (width, top + 1.02, z + 0.35), CORAL, 1, "y")
    turned(steps, quarter)
    steps.uvs = [np.stack([block[:, 0] / LIGHT_X + 1, block[:, 2] / LIGHT_Z + 1], -1) / 2 for block in steps.positions]
    return steps, [placed(mesh, middle, quarter) for mesh, middle in crowd.values()]


def placed(mesh, middle, quarter):
    """The mesh seen from its middle, looking at the court, and the place and the turn that bring it back."""
    mesh.positions = [turn(block - middle, 2) for block in mesh.positions]
    mesh.normals = [turn(block, 2) for block in mesh.normals]
    angle = (quarter + 2) * np.pi / 4
    return mesh, turn([middle], quarter)[0], (0, np.sin(angle), 0, np.cos(angle))


def slope(name, half_width, distance, quarter):
    """The surface over the heads of a stand's spectators, where their cameras flash. Nobody sees it."""
    mesh = Mesh(name)
    low = np.array([WALL_HEIGHT + 1.0, distance + 0.6])
    high = low + [(ROWS - 1) * ROW_RISE, (ROWS - 1) * ROW_DEPTH]
    mesh.quad([(-half_width, *low), (-half_width, *high), (half_width, *high), (half_width, *low)], CREAM)
    return turned(mesh, quarter)


def spectator(mesh, x, y, z):
    """Shoulders and a head, seen from the court; four sides are enough for a body so far away."""
    shirt, skin, hair = (palette[random.integers(len(palette))] for palette in (SHIRTS, SKINS, HAIRS))
    phase, size = random.random(), random.uniform(0.92, 1.08)
    start = len(mesh.positions)
    w, h, d = 0.2 * size, 0.56 * size, 0.13
    low = [(x - w * 0.8, y, z - d), (x + w * 0.8, y, z - d), (x + w * 0.8, y, z + d), (x - w * 0.8, y, z + d)]
    high = [(x - w, y + h * 0.8, z - d * 0.8), (x + w, y + h * 0.8, z - d * 0.8), (x + w, y + h * 0.8, z + d * 0.8),
            (x - w, y + h * 0.8, z + d * 0.8)]
    top = (x, y + h * 1.02, z)
    dark = np.append(shirt[:3] * 0.75, 1)
    normals = [(-0.6, 0.2, -0.8), (0.6, 0.2, -0.8), (0.6, 0.2, 0.8), (-0.6, 0.2, 0.8)]
    sides = [[0, 4, 1], [1, 4, 5], [1, 5, 2], [2, 5, 6], [3, 7, 0], [0, 7, 4], [4, 8, 5], [5, 8, 6], [7, 8, 4]]
    mesh.add(low + high + [top], normals + normals + [(0, 1, 0)], sides, [dark] * 4 + [shirt] * 5)
    r, head = 0.12 * size, y + h * 1.02 + 0.11
    mesh.add(HEAD * r + [x, head, z], HEAD, HEAD_TRIANGLES,
             [hair if p[1] > 0.3 or p[2] > 0.5 else skin for p in HEAD])
    for block in range(start, len(mesh.positions)):
        heights = (mesh.positions[block][:, 1] - y) * 1.2
        mesh.uvs[block] = np.stack([np.full(len(heights), phase), heights], -1)


def furniture():
    """The umpire's chair and the players' benches beside the court."""
    mesh = Mesh("Furniture")
    x = -7.0
    for dx, dz in ((-0.35, -0.35), (0.35, -0.35), (0.35, 0.35), (-0.35, 0.35)):
        mesh.tube((x + dx, 0, dz), (x + dx * 0.7, 1.55, dz * 0.7), 0.035, 0.03, CREAM, 6)
    for y in (0.4, 0.8, 1.2):
        mesh.box((x + 0.25, y, -0.3), (x + 0.36, y + 0.04, 0.3), STEEL)
    mesh.box((x - 0.34, 1.5, -0.34), (x + 0.34, 1.6, 0.34), NAVY, 0.8)
    mesh.box((x - 0.34, 1.6, -0.34), (x - 0.26, 2.25, 0.34), NAVY, 0.8)
    for z in (-0.34, 0.28):
        mesh.box((x - 0.3, 1.85, z), (x + 0.3, 1.91, z + 0.06), CREAM)
    for z in (-3.2, 3.2):
        mesh.box((x - 0.5, 0.42, z - 1.0), (x, 0.5, z + 1.0), CREAM, 0.85)
        mesh.box((x - 0.5, 0.5, z - 1.0), (x - 0.43, 0.95, z + 1.0), CREAM, 0.85)
        for dz in (-0.85, 0.85):
            mesh.box((x - 0.42, 0, z + dz - 0.04), (x - 0.08, 0.42, z + dz + 0.04), STEEL)
        mesh.box((x - 0.3, 0, z + 1.15), (x + 0.05, 0.34, z + 1.65), CORAL, 0.7)
    return mesh


def backdrop():
    """The sky from its horizon up, with soft hills of trees before it."""
    mesh = Mesh("Backdrop")
    sides, radius = 48, 100.0
    angles = np.arange(sides + 1) * 2 * np.pi / sides
    stops = [(-14, rgb("ffe9cf")), (4, rgb("ffe4c8")), (16, rgb("cfe6f5")), (42, rgb("8cc3ee")), (100, rgb("5b9fe0"))]
    points = np.concatenate([np.stack([np.sin(angles) * radius * np.cos(height / 110), np.full_like(angles, height),
                                       np.cos(angles) * radius * np.cos(height / 110)], -1) for height, _ in stops])
    colors = np.repeat([color for _, color in stops], sides + 1, axis=0)
    triangles = []
    for ring in range(len(stops) - 1):
        for i in range(sides):
            a, b = ring * (sides + 1) + i, (ring + 1) * (sides + 1) + i
            triangles += [[a, b, a + 1], [a + 1, b, b + 1]]
    mesh.add(points, [0, 1, 0], triangles, colors)
    # Rows of round trees, the far ones paler.
    for layer, (color, base, trees) in enumerate([(rgb("b5dccd"), 4.2, 74), (rgb("8fcbb0"), 2.6, 118), (rgb("68b394"), 0.9, 161)]):
        fine = np.linspace(0, 2 * np.pi, 721)
        crown = np.abs(np.sin(fine * trees / 2)) ** 0.6
        heights = base + 1.5 * crown + 1.2 * np.sin(fine * 5 + layer * 2) + 0.9 * np.sin(fine * 31 + layer)
        near = radius * (0.96 - 0.04 * layer)
        low = np.stack([np.sin(fine) * near, np.full_like(fine, -14), np.cos(fine) * near], -1)
        high = np.stack([np.sin(fine) * near, heights, np.cos(fine) * near], -1)
        count = len(fine)
        quads = [t for i in range(count - 1) for t in ([i, count + i, i + 1], [i + 1, count + i, count + i + 1])]
        misty = color * 0.55 + rgb("ffe9cf") * 0.45
        mesh.add(np.concatenate([low, high]), [0, 1, 0], quads, np.repeat([misty, color], count, axis=0))
    return mesh


def main():
    model = ModelFile()
    court = model.material("Court", "Court", _InnerColor=COURT, _OuterColor=SURROUND, _LineColor=LINES)
    scene = model.material("Arena", "Scene", _Color=[1, 1, 1, 1])
    crowd_material = model.material("Crowd", "Crowd", _Color=[1, 1, 1, 1], _LightmapColor=[1, 1, 1, 1])
    lightmap()
    stands = model.material("Stands", "Stand", _Lightmap="models/ArenaLight.png")
    cords = model.material("Net", "Net", _Color=[1, 1, 1, 1], _MeshSize=0.055)
    shadow = model.material("Shadow", "PlanarShadow")
    sky = model.material("Sky", "Backdrop")

    model.node("Ground", mesh=ground(), materials=[court])
    cord_mesh, shade, frame = net()
    veil = model.material("NetShade", "Unlit", _Color=[1, 1, 1, 1])
    net_node = model.node("Net")
    model.node("Cords", net_node, mesh=cord_mesh, materials=[cords])
    model.node("Shade", net_node, mesh=shade, materials=[veil])
    model.node("Frame", net_node, mesh=frame, materials=[scene, shadow])
    model.node("Furniture", mesh=furniture(), materials=[scene, shadow])
    stand_root, audience = model.node("Stands"), model.node("Audience")
    model.node("Sails", stand_root, mesh=sails(), materials=[scene])
    for name, half_width, distance, quarter in (("FarStand", WALL_X, WALL_Z, 0), ("RightStand", WALL_Z, WALL_X, 1),
                                                ("NearStand", WALL_X, WALL_Z, 2), ("LeftStand", WALL_Z, WALL_X, 3)):
        steps, crowd = stand(name, half_width, distance, quarter)
        model.node(name, stand_root, mesh=steps, materials=[stands])
        for block, place, rotation in crowd:
            model.node(block.name, audience, place, rotation, mesh=block, materials=[crowd_material])
        model.node(name + "Flashes", audience, mesh=slope(name + "Flashes", half_width, distance, quarter))
    model.node("Backdrop", mesh=backdrop(), materials=[sky])
    model.write("Arena")


if __name__ == "__main__":
    main()
