"""Builds the sky and the landscape beyond the stands. They are drawn from far to near, without a depth buffer."""

import numpy as np

from model_file import Mesh, rgb

RADIUS = 100.0
HEIGHTS = (-14, 5, 17, 42, 100)  # heights, in metres, at which the colours of the sky begin


def on_ring(angle, height, radius=RADIUS):
    angle, height = np.broadcast_arrays(np.asarray(angle, float), np.asarray(height, float))
    return np.stack([np.sin(angle) * radius, height, np.cos(angle) * radius], -1)


class Backdrop:
    def __init__(self, place):
        self.place, self.mesh, self.random = place, Mesh("Backdrop"), np.random.default_rng(11)
        self.mist = rgb(place.mist)
        self.sky()
        for part in place.scenery:
            getattr(self, part)()

    def misty(self, color, share):
        return (rgb(color) if isinstance(color, str) else color) * (1 - share) + self.mist * share

    def sky(self):
        sides = 48
        angles = np.arange(sides + 1) * 2 * np.pi / sides
        points = np.concatenate([on_ring(angles, height,
                                         RADIUS * np.cos(height / 110)) for height in HEIGHTS])
        colors = np.repeat([rgb(color) for color in self.place.sky], sides + 1, axis=0)
        self.strip(points, colors, sides + 1, len(HEIGHTS))

    def strip(self, points, colors, columns, rows):
        triangles = []
        for row in range(rows - 1):
            for i in range(columns - 1):
                a, b = row * columns + i, (row + 1) * columns + i
                triangles += [[a, b, a + 1], [a + 1, b, b + 1]]
        self.mesh.add(points, [0, 1, 0], triangles, colors)

    def flat(self, angle, low, width, height, bottom, top, radius):
        """Adds an upright rectangle. Its width is in metres."""
        half = width / 2 / radius
        corners = on_ring([angle - half, angle - half, angle + half, angle + half], [low, low + height,
                                                                                     low + height, low],
                          radius)
        self.mesh.add(corners, [0, 1, 0], [[0, 1, 2], [0, 2, 3]], [bottom, top, top, bottom])

    def disc(self, angle, height, radius_x, radius_y, color, low=None, radius=RADIUS, foot=None):
        """Adds a disc that may be cut off at the bottom."""
        turns = np.linspace(0, 2 * np.pi, 19)[:-1]
        heights = height + np.sin(turns) * radius_y
        bottom = height - radius_y if low is None else low
        colors = color
        if foot is not None:
            colors = foot + (color - foot) * np.clip((heights - bottom) / radius_y, 0, 1)[:, None]
        heights = np.maximum(heights, bottom)
        points = on_ring(angle + np.cos(turns) * radius_x / radius, heights, radius)
        self.mesh.add(points, [0, 1, 0], [[0, i, i + 1] for i in range(1, len(turns) - 1)], colors)

    def clouds(self):
        white = rgb("FFFFFF") * 0.82 + rgb(self.place.sky[0]) * 0.18
        foot = rgb(self.place.sky[2]) * 0.45 + white * 0.55
        for i in range(17):
            angle = i * 2 * np.pi / 17 + self.random.uniform(-0.12, 0.12)
            height, size = self.random.uniform(15, 33), self.random.uniform(0.7, 1.5)
            for x, up, r in ((-4.2, 0.2, 1.7), (4.3, 0.3, 1.9), (-2.0, 1.0, 2.5), (2.2, 0.9, 2.4),
                             (0.2, 1.5, 3.0)):
                self.disc(angle + x * size / RADIUS, height + up * size, r * size * 1.15, r * size, white,
                          low=height, foot=foot)

    def hills(self):
        """Adds rows of round hills. Distant ones are paler."""
        raised = 2.5 if "sea" in self.place.scenery else 0.0
        for layer, (color, base, size) in enumerate(zip(self.place.trees, (5.0 + raised, 3.0 + raised,
                                                                           1.0 + raised), (15, 11, 8))):
            fine = np.linspace(0, 2 * np.pi, 361)
            crowns = np.abs(np.sin(fine * (9 + 4 * layer) / 2 + layer)) ** 0.8
            heights = base + crowns * size * 0.26 + 1.1 * np.sin(fine * 5 + layer * 2)
            radius = RADIUS * (0.97 - 0.03 * layer)
            points = np.concatenate([on_ring(fine, -14, radius), on_ring(fine, heights, radius)])
            self.strip(points, np.repeat([self.misty(color, 0.6), rgb(color)], len(fine), axis=0), len(fine),
                       2)

    def mesas(self):
        """Adds red rocks with flat tops and bands of colour."""
        for layer, color in enumerate(self.place.trees):
            rock, radius = rgb(color), RADIUS * (0.97 - 0.03 * layer)
            fine = np.linspace(0, 2 * np.pi, 181)
            ground = np.full_like(fine, 4.6 - 1.3 * layer) + 0.6 * np.sin(fine * 7 + layer)
            self.strip(np.concatenate([on_ring(fine, -14, radius), on_ring(fine, ground, radius)]),
                       np.repeat([self.misty(color, 0.6), rock], len(fine), axis=0), len(fine), 2)
            for i in range(11 + 3 * layer):
                angle = (i + self.random.uniform(0.1, 0.9)) * 2 * np.pi / (11 + 3 * layer)
                foot, width = 2.0, self.random.uniform(5, 13) / (1 + 0.25 * layer)
                height = self.random.uniform(7, 17) / (1 + 0.3 * layer)
                shares = np.array([0, 0.45, 0.5, 0.72, 0.76, 1.0])
                sides = width / 2 * np.array([1.35, 1.05, 0.95, 0.90, 0.78, 0.74])
                shades = [0.80, 0.96, 1.10, 0.98, 1.14, 1.06]
                points = np.concatenate([on_ring(angle + np.array([-side, side]) / radius,
                                                 foot + share * height, radius) for share,
                                         side in zip(shares, sides)])
                colors = np.repeat([np.clip(np.append(rock[:3] * shade, 1), 0, 1) for shade in shades], 2,
                                   axis=0)
                colors[:2] = self.misty(color, 0.4)
                self.strip(points, colors, 2, len(shares))

    def peaks(self):
        """Adds mountains with snow."""
        rock, snow = self.misty("8FA0D8", 0.35), rgb("FFFFFF")
        for i in range(26):
            angle, height = i * 2 * np.pi / 26 + self.random.uniform(-0.06, 0.06), self.random.uniform(15, 29)
            width, lean = height * 0.95, self.random.uniform(-0.15, 0.15)
            top = np.array([lean * width, height])
            left, right, middle = np.array([-width, -2]), np.array([width, -2]), np.array([0.1 * width, -2])
            for a, b, shade in ((left, middle, 1.0), (middle, right, 0.86)):
                side = np.append(rock[:3] * shade, 1)
                for low, high, color in ((0.0, 0.68, side),
                                         (0.68, 1.0, np.append(snow[:3] * (0.98 if shade == 1 else 0.88),
                                                               1))):
                    corners = np.array([a + (top - a) * low, a + (top - a) * high, b + (top - b) * high,
                                        b + (top - b) * low])
                    self.mesh.add(on_ring(angle + corners[:, 0] / RADIUS, corners[:, 1], RADIUS * 0.98),
                                  [0, 1, 0], [[0, 1, 2], [0, 2, 3]],
                                  [self.misty(color, 0.35), color, color, self.misty(color, 0.35)])

    def sea(self):
        fine = np.linspace(0, 2 * np.pi, 61)
        deep, shining = rgb("2C9BD6"), rgb("9BE3F2")
        points = np.concatenate([on_ring(fine, height, 90) for height in (-14, 3.0, 6.4)])
        self.strip(points, np.repeat([deep, deep * 0.6 + shining * 0.4, shining], len(fine), axis=0),
                   len(fine), 3)
        for i in range(15):
            angle, size = i * 0.42 + self.random.uniform(-0.1, 0.1), self.random.uniform(0.7, 1.3)
            foot = self.random.uniform(3.4, 5.6)
            sail = [(0.1, 0.5), (0.1, 3.6), (1.7, 0.5)], [(-0.1, 0.6), (-0.1, 2.9), (-1.1, 0.6)]
            for shape, color in zip(sail, ("FFFFFF", self.place.accent)):
                x, y = np.array(shape).T * size
                self.mesh.add(on_ring(angle + x / 89, foot + y, 89), [0, 1, 0], [[0, 1, 2]], rgb(color))
            x, y = np.array([(-1.3, 0.4), (1.6, 0.4), (1.1, -0.1), (-0.9, -0.1)]).T * size
            self.mesh.add(on_ring(angle + x / 89, foot + y, 89), [0, 1, 0], [[0, 1, 2], [0, 2, 3]],
                          rgb("FFF3E2"))

    def town(self):
        walls, roofs = ("F6C79A", "EEB088", "F9D8AE", "E39A7E", "FBE3C4"), ("B8503E", "8F3D52")
        for i in range(150):
            tower = i % 9 == 4
            angle = i * 2 * np.pi / 150 + self.random.uniform(-0.008, 0.008)
            width = 2.9 if tower else self.random.uniform(2.6, 4.6)
            height = 16.5 if tower else self.random.uniform(5, 10.5)
            wall, radius = rgb(walls[self.random.integers(5)]), 90.0 + (i % 3)
            self.flat(angle, -6, width, height + 6, self.misty(wall, 0.7), wall, radius)
            x, y = np.array([(-width * 0.62, 0), (0, 3.6 if tower else 1.7), (width * 0.62, 0)]).T
            self.mesh.add(on_ring(angle + x / radius, height + y, radius), [0, 1, 0], [[0, 1, 2]],
                          rgb(roofs[tower]))
            pane = wall * 0.35 + rgb("5A3A5C") * 0.65
            for row in range(int(height // 2.3)):
                for column in (-0.26, 0.26):
                    self.flat(angle + column * width / radius, height - 1.5 - row * 2.2, 0.55, 0.95, pane,
                              pane, radius)

    def skyline(self):
        """Adds houses with lights in their windows."""
        for i in range(130):
            angle = i * 2 * np.pi / 130
            width, height = self.random.uniform(3.2, 6), self.random.uniform(4, 15)
            wall, radius = rgb(self.place.trees[i % 3]) * 0.8, 90.0 + i % 2
            wall[3] = 1
            self.flat(angle, -6, width, height + 6, self.misty(wall, 0.5), wall, radius)
            for row in range(int(height // 1.5)):
                for column in np.arange(-width / 2 + 0.7, width / 2 - 0.4, 0.95):
                    if self.random.random() < 0.4:
                        lit = rgb(("FFE08A", "FFC96B",
                                   "BFE6FF")[self.random.integers(3)]) * self.random.uniform(0.7, 1)
                        self.flat(angle + column / radius, height - 1.1 - row * 1.45, 0.42, 0.7, lit, lit,
                                  radius)

    def trees(self):
        """Adds round trees in front of the hills."""
        for i in range(120):
            angle = i * 2 * np.pi / 120 + self.random.uniform(-0.02, 0.02)
            size = self.random.uniform(2.2, 4.2)
            color = rgb(self.place.trees[2]) * self.random.uniform(0.82, 1.08)
            foot, radius = self.random.uniform(1.5, 4), 88.0
            self.flat(angle, -6, 0.7, foot + 6, rgb("8A6A4E"), rgb("8A6A4E"), radius)
            self.disc(angle, foot + size * 0.8, size * 0.92, size, np.clip(color, 0, 1), radius=radius,
                      foot=np.clip(color * 0.72, 0, 1))

    def balloons(self):
        """Adds balloons that look like targets."""
        for i in range(26):
            angle = i * 0.27 + self.random.uniform(-0.1, 0.1)
            height, size = self.random.uniform(12, 34), self.random.uniform(1.5, 2.8)
            self.flat(angle, height - size * 2.1, 0.9 * size * 0.5, size * 0.5, rgb("FFE3C0"), rgb("E8B07A"),
                      88)
            for share, color in ((1, "FFFFFF"), (0.74, "F7583F"), (0.48, "FFFFFF"),
                                 (0.24, self.place.accent)):
                self.disc(angle, height, size * share, size * 1.12 * share, rgb(color), radius=88)

    def stars(self):
        for i in range(240):
            angle, height = self.random.uniform(0, 2 * np.pi), self.random.uniform(10, 75)
            size = self.random.uniform(0.10, 0.30)
            light = rgb("FFFFFF") * self.random.uniform(0.5, 1)
            self.flat(angle, height, size, size, light, light, RADIUS * np.cos(height / 110))
        self.disc(0.36, 33, 4.2, 4.2, rgb("FFF6D8"))
        self.disc(0.375, 33.8, 3.6, 3.6, rgb(self.place.sky[2]) * 0.9 + rgb("FFF6D8") * 0.1)
