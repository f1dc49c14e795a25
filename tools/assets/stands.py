"""Builds the stands around the court with their spectators, and the light that falls on them."""

import numpy as np

from model_file import Mesh, rgb, write_png

WALL_X, WALL_Z, WALL_HEIGHT = 10.2, 18.6, 1.7
ROW_DEPTH, ROW_RISE, SEAT_WIDTH = 0.86, 0.46, 0.58
SUN = np.array([0.16, -1.0, 0.42])  # direction in which the sunlight shines during a match
# The sails that shade the stand on the sunny side: their height, the positions of their inner and outer edges, and
# where each sail begins and ends along the court.
SAIL_HEIGHT, SAIL_IN, SAIL_OUT = 10.5, -10.85, -20.0
SAILS = [(z, z + 6.2) for z in np.arange(-21.0, 21.0, 7.0)]
LIGHT_X, LIGHT_Z = 20.0, 28.0  # half the size of the area that the stands' lightmap covers, in metres

CREAM, STEP = rgb("fff3e2"), rgb("cfd8e6")
SHIRTS = [rgb(c) * 0.74 + rgb("b9c6dc") * 0.26 for c in ("f25f5c", "ffe066", "70c1b3", "f7fff7", "50514f",
                                                         "f4a261", "9b8fd6", "5aa9e6", "ff9fb2",
                                                         "ffffff", "c8e6a0")]
SKINS = [rgb(c) for c in ("f1c9a5", "e0ac86", "c68863", "8d5a3c", "5e3b28")]
HAIRS = [rgb(c) for c in ("2b2118", "4a3020", "8a5a33", "d9b36c", "1b1b22", "a8a8ad")]
LEFT_HAND, RIGHT_HAND = 0.25, 0.5  # the shader of the crowd moves vertices with these alpha values when spectators clap


def turn(points, quarter):
    """Rotates points around the middle of the court by quarter turns."""
    cos, sin = [(1, 0), (0, 1), (-1, 0), (0, -1)][quarter]
    points = np.asarray(points, float)
    return np.stack([points[:, 0] * cos + points[:, 2] * sin, points[:, 1],
                     points[:, 2] * cos - points[:, 0] * sin], -1)


def turned(mesh, quarter):
    mesh.positions = [turn(block, quarter) for block in mesh.positions]
    mesh.normals = [turn(block, quarter) for block in mesh.normals]
    return mesh


def ball_shape():
    """Returns a head of twelve points around its centre, without the triangles that can't be seen from the court."""
    rings = [[(np.cos(a) * r, h, np.sin(a) * r) for a in np.arange(5) * 2 * np.pi / 5 + turn]
             for h, r, turn in ((-0.45, 0.9, 0.3), (0.45, 0.9, 0.3 + np.pi / 5))]
    points = np.array(rings[0] + rings[1] + [(0, -1.1, 0), (0, 1.1, 0)])
    triangles = []
    for i in range(5):
        j = (i + 1) % 5
        triangles += [[i, 5 + i, j], [j, 5 + i, 5 + j], [i, j, 10], [5 + i, 11, 5 + j]]
    seen = []
    for t in triangles:
        a, b, c = points[t]
        outwards = np.dot(np.cross(b - a, c - a), a + b + c) > 0
        t = t if outwards else t[::-1]
        normal = np.cross(points[t[1]] - points[t[0]], points[t[2]] - points[t[0]])
        if normal[2] < 0.35 + 0.5 * normal[1]:
            seen.append(t)
    return points, seen


HEAD, HEAD_TRIANGLES = ball_shape()


class Stands:
    def __init__(self, place):
        self.place, self.random = place, np.random.default_rng(7)
        self.rows = place.rows
        self.wall, self.accent, self.seat = (rgb(color) for color in (place.walls, place.accent, place.seats))

    @property
    def top(self):
        return WALL_HEIGHT + 0.1 + self.rows * ROW_RISE

    def stand(self, name, half_width, distance, quarter):
        """Builds one side of the stands: steps with seats, and spectators. The side is built behind the far wall (+z)
        and then rotated into place."""
        steps = Mesh(name)
        # Divide the crowd into blocks. Blocks that are out of sight needn't be drawn, and each block gets the light of
        # its part of the stand.
        blocks, block_rows = int(np.ceil(half_width / 4)), 3
        crowd = {}
        steps.box((-half_width, 0, distance), (half_width, WALL_HEIGHT, distance + 0.3), self.wall, 0.82,
                  "xXyZ")
        end = half_width + 0.34  # the corner where this side of the stands meets the next one
        steps.box((-end, WALL_HEIGHT, distance - 0.04), (end, WALL_HEIGHT + 0.1, distance + 0.34), CREAM, 1, "y")
        self.boards(steps, half_width, distance)
        for row in range(self.rows):
            low, z = WALL_HEIGHT + 0.1 + row * ROW_RISE, distance + 0.34 + row * ROW_DEPTH
            width = half_width + (row + 1) * ROW_DEPTH
            steps.box((-width, low - 0.6, z), (width, low, z + ROW_DEPTH), STEP, 0.72, "xXyZ")
            # Each row of seats is just a long bench, because the spectators hide most of it.
            steps.box((-width + 0.2, low, z + 0.42), (width - 0.2, low + 0.36, z + 0.8), self.seat, 0.7, "yZ")
            seats = int((2 * width - 0.8) / SEAT_WIDTH)
            for seat in range(seats):
                x = (seat - (seats - 1) / 2) * SEAT_WIDTH + self.random.uniform(-0.06, 0.06)
                aisle = abs(abs(x) - half_width * 0.45) < 0.5
                if not aisle and self.random.random() < self.place.filled:
                    block = int((x / width + 1) / 2 * blocks), row // block_rows
                    middle = (((block[0] + 0.5) / blocks * 2 - 1) * width, low + 0.36, z + 0.5)
                    mesh, _ = crowd.setdefault(block, (Mesh(f"{name}Crowd{len(crowd) + 1}"), middle))
                    self.spectator(mesh, x, low + 0.36, z + 0.5)
        z, width = distance + 0.34 + self.rows * ROW_DEPTH, half_width + (self.rows + 1) * ROW_DEPTH
        steps.box((-width, self.top - 1, z), (width, self.top + 0.9, z + 0.3), CREAM, 0.85, "xXyZ")
        steps.box((-width, self.top + 0.9, z - 0.05), (width, self.top + 1.02, z + 0.35), self.accent, 1, "y")
        turned(steps, quarter)
        steps.uvs = [np.stack([block[:, 0] / LIGHT_X + 1, block[:, 2] / LIGHT_Z + 1],
                              -1) / 2 for block in steps.positions]
        return steps, [placed(mesh, middle, quarter) for mesh, middle in crowd.values()]

    def boards(self, mesh, half_width, distance):
        width, gap = 3.4, 0.35
        plain = self.wall * 0.78 + rgb("8FB4F0") * 0.22
        for i, x in enumerate(np.arange(-half_width + gap, half_width - width, width + gap)):
            mesh.quad([(x, 0.35, distance - 0.015), (x, 1.25, distance - 0.015), (x + width, 1.25,
                                                                                  distance - 0.015),
                       (x + width, 0.35, distance - 0.015)],
                      self.accent if i % 3 == 1 else plain)
            if i % 3 == 1:
                self.chevrons(mesh, x, width, distance - 0.03)

    def chevrons(self, mesh, left, width, z):
        """Adds a zigzag ribbon, like that on the players' shirts, along a coloured board."""
        color, step = self.accent * 0.55 + CREAM * 0.45, width / 8
        for i in range(8):
            start, end = (0.92, 0.56) if i % 2 == 0 else (0.56, 0.92)
            x = left + i * step
            mesh.quad([(x, start - 0.12, z), (x, start + 0.12, z), (x + step, end + 0.12, z),
                       (x + step, end - 0.12, z)], color)

    def slope(self, name, half_width, distance, quarter):
        """Builds an invisible surface above the heads of the spectators, where their cameras flash."""
        mesh = Mesh(name)
        low = np.array([WALL_HEIGHT + 1.0, distance + 0.6])
        high = low + [(self.rows - 1) * ROW_RISE, (self.rows - 1) * ROW_DEPTH]
        mesh.quad([(-half_width, *low), (-half_width, *high), (half_width, *high), (half_width, *low)], CREAM)
        return turned(mesh, quarter)

    def spectator(self, mesh, x, y, z):
        """Adds a spectator with shoulders, arms and a head. Four sides are enough for a body that is only seen from the
        court."""
        random = self.random
        shirt, skin, hair = (palette[random.integers(len(palette))] for palette in (SHIRTS, SKINS, HAIRS))
        phase, size = random.random(), random.uniform(0.92, 1.08)
        start = len(mesh.positions)
        w, h, d = 0.2 * size, 0.56 * size, 0.13
        low = [(x - w * 0.8, y, z - d), (x + w * 0.8, y, z - d), (x + w * 0.8, y, z + d), (x - w * 0.8, y,
                                                                                           z + d)]
        high = [(x - w, y + h * 0.8, z - d * 0.8), (x + w, y + h * 0.8, z - d * 0.8), (x + w, y + h * 0.8,
                                                                                       z + d * 0.8),
                (x - w, y + h * 0.8, z + d * 0.8)]
        top = (x, y + h * 1.02, z)
        dark = np.append(shirt[:3] * 0.75, 1)
        normals = [(-0.6, 0.2, -0.8), (0.6, 0.2, -0.8), (0.6, 0.2, 0.8), (-0.6, 0.2, 0.8)]
        sides = [[0, 4, 1], [1, 4, 5], [1, 5, 2], [2, 5, 6], [3, 7, 0], [0, 7, 4], [4, 8, 5], [5, 8, 6],
                 [7, 8, 4]]
        mesh.add(low + high + [top], normals + normals + [(0, 1, 0)], sides, [dark] * 4 + [shirt] * 5)
        for side, mark in ((-1, LEFT_HAND), (1, RIGHT_HAND)):
            palm = np.append(skin[:3] * 0.96, mark)
            arm = [(x + side * w * 1.12, y + h * 0.74, z - d * 0.7), (x + side * w * 0.72, y + h * 0.78,
                                                                      z - d * 0.9),
                   (x + side * w * 0.40, y + h * 0.30, z - d * 1.9), (x + side * w * 0.86, y + h * 0.22,
                                                                      z - d * 1.8)]
            mesh.add(arm, (0, 0.5, -0.87), [[0, 1, 2], [0, 2, 3]] if side < 0 else [[2, 1, 0], [3, 2, 0]],
                     [shirt * 0.9 + [0, 0, 0, 0.1]] * 2 + [palm] * 2)
        r, head = 0.12 * size, y + h * 1.02 + 0.11
        # The face covers the whole front of the head up to the top, and is bright, because the cameras look down at the
        # spectators.
        mesh.add(HEAD * r + [x, head, z], HEAD + [0, 0.5, 0], HEAD_TRIANGLES,
                 [hair if p[1] > 0.3 and p[2] > -0.5 or p[2] > 0.5 else skin for p in HEAD])
        for block in range(start, len(mesh.positions)):
            heights = (mesh.positions[block][:, 1] - y) * 1.2
            mesh.uvs[block] = np.stack([np.full(len(heights), phase), heights], -1)


def placed(mesh, middle, quarter):
    """Returns the mesh relative to its middle and facing the court, with the position and rotation that put it back in
    place."""
    mesh.positions = [turn(block - middle, 2) for block in mesh.positions]
    mesh.normals = [turn(block, 2) for block in mesh.normals]
    angle = (quarter + 2) * np.pi / 4
    return mesh, turn([middle], quarter)[0], (0, np.sin(angle), 0, np.cos(angle))


def sails():
    """Builds the sails. They are visible only from below, so that they don't hide the stand from cameras above them."""
    mesh = Mesh("Sails")
    for start, end in SAILS:
        mesh.quad([(SAIL_OUT, SAIL_HEIGHT, end), (SAIL_OUT, SAIL_HEIGHT, start), (SAIL_IN, SAIL_HEIGHT,
                                                                                  start),
                   (SAIL_IN, SAIL_HEIGHT, end)], CREAM * 0.72)
    # Light the sails as if they were seen from above, because the sun shines through them.
    mesh.normals = [np.broadcast_to([0, 1, 0], block.shape) for block in mesh.normals]
    return mesh


def write_light(path, light, rows):
    """Writes the stands' lightmap, as seen from above. Half of a colour's maximum is normal light."""
    def in_shade(x, z):
        depth = np.maximum(abs(x) - WALL_X, abs(z) - WALL_Z) - 0.34
        height = WALL_HEIGHT + 0.1 + np.clip(np.floor(depth / ROW_DEPTH), 0, rows) * ROW_RISE
        back = SAIL_HEIGHT - height
        x, z = x + SUN[0] / SUN[1] * back, z + SUN[2] / SUN[1] * back
        return (SAIL_OUT < x) & (x < SAIL_IN) & np.any([(a < z) & (z < b) for a, b in SAILS], axis=0)

    columns, lines, samples = 160, 224, 4
    x, z = np.meshgrid((np.arange(columns * samples) + 0.5) / (columns * samples) * 2 * LIGHT_X - LIGHT_X,
                       (np.arange(lines * samples) + 0.5) / (lines * samples) * 2 * LIGHT_Z - LIGHT_Z)
    shade = in_shade(x, z).reshape(lines, samples, columns, samples).mean(axis=(1, 3))[..., None]
    sunny, shady = (rgb(told[:6]) * int(told[7:]) / 100 for told in light.split())
    mixed = (1 - shade) * sunny + shade * shady
    mixed[..., 3] = 1
    write_png(path, mixed[::-1] * 255)
