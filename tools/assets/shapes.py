"""Draws the flat shapes of the game's pictures. They are white with some grey, because the screens colour them."""

from math import cos, pi, radians, sin

import numpy as np
from PIL import Image, ImageDraw

from image import shrunk

FINE = 4  # pictures are drawn larger by this factor and then shrunk, to smooth their edges


def places(width, height, times=1):
    """Returns the coordinates of every pixel's centre, in pixels of the finished picture."""
    y, x = np.mgrid[0 : height * times, 0 : width * times].astype(np.float32)
    return (x + 0.5) / times, (y + 0.5) / times


def white(cover):
    return np.concatenate([np.ones((*cover.shape, 3), np.float32), cover[..., None].astype(np.float32)], axis=2)


def smoothstep(low, high, value):
    t = np.clip((value - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


class Drawing:
    """Draws polygons in shades of grey or in colours. Coordinates are in pixels of the finished picture."""

    def __init__(self, width, height):
        self.image = Image.new("RGBA", (width * FINE, height * FINE), (255, 255, 255, 0))
        self.pen = ImageDraw.Draw(self.image)

    def polygon(self, points, shade=1.0):
        colour = tuple(round(255 * part) for part in (shade if isinstance(shade, tuple) else (shade,) * 3))
        self.pen.polygon([(x * FINE, y * FINE) for x, y in points], fill=colour + (255,))

    def picture(self):
        return shrunk(np.asarray(self.image, np.float32) / 255, FINE)


def ellipse(x, y, length, width, angle):
    """Returns the points of an ellipse. angle is the direction of its length, in radians anticlockwise from the
    right."""
    along, across = (cos(angle), -sin(angle)), (sin(angle), cos(angle))
    turns = [2 * pi * i / 40 for i in range(40)]
    return [
        (
            x + along[0] * cos(t) * length / 2 + across[0] * sin(t) * width / 2,
            y + along[1] * cos(t) * length / 2 + across[1] * sin(t) * width / 2,
        )
        for t in turns
    ]


def glow():
    x, y = places(240, 240)
    return white(smoothstep(1, 0, np.hypot(x - 120, y - 120) / 120) ** 1.5)


def spark():
    x, y = places(120, 120, FINE)
    inside = np.sqrt(np.abs(x - 60) / 60) + np.sqrt(np.abs(y - 60) / 60) < 1
    return shrunk(white(inside), FINE)


def rays():
    """Rays of light. The picture is larger than the others and soft, because screens show it three times as large."""
    x, y = places(1024, 1024)
    radius = np.hypot(x - 512, y - 512)
    beam = np.cos(np.arctan2(y - 512, x - 512) * 14)
    softness = 14 * 1.6 / np.maximum(radius, 20)
    return white(smoothstep(-softness, softness, beam) * np.clip((512 - radius) / 420, 0, 1))


def sheen():
    x, y = places(240, 240, FINE)
    along = (x + 0.55 * y) / 240
    cover = 0.55 * ((along > 0.42) & (along < 0.78)) + 0.35 * ((along > 0.84) & (along < 0.95))
    return shrunk(white(cover), FINE)


def headband():
    """A headband. Screens stretch its middle, but keep the width of the outer 60 pixels on each side."""
    drawing = Drawing(240, 150)
    for side in (lambda x: x, lambda x: 240 - x):
        drawing.polygon([(side(x), y) for x, y in ((0, 36), (54, 36), (54, 148), (0, 148), (20, 92))], 0.7)
        drawing.polygon([(side(x), y) for x, y in ((26, 111), (54, 111), (54, 148))], 0.45)
    drawing.polygon([(26, 6), (214, 6), (214, 112), (26, 112)], 0.95)
    for line in (14, 101):
        drawing.polygon([(26, line), (214, line), (214, line + 3), (26, line + 3)])
    return drawing.picture()


def seal():
    x, y = places(240, 240, FINE)
    wave = np.cos(np.arctan2(y - 120, x - 120) * 16)
    points = 1 - np.arccos(wave * 0.97) * 2 / pi  # almost a triangle wave
    picture = white(np.hypot(x - 120, y - 120) < 108.5 + 8 * points)
    picture[..., :3] *= 1 - 0.18 * (y / 240)[..., None]
    return shrunk(picture, FINE)


def shield_outline(scale):
    points = []
    for step in range(-50, 51):  # the upper edge, which is highest in the middle
        across = step / 50
        points.append((across * 100, -112 + 24 * abs(across) ** 1.5 - 6 * abs(across) ** 6))
    for step in range(1, 61):  # one side; the other one is its mirror image
        down = step / 60
        points.append((100 * (1 - max(0.0, (down - 0.3) / 0.7) ** 2.4) ** 0.62, -94 + 208 * down))
    points += [(-x, y) for x, y in reversed(points[101:])]
    return [(120 + x * scale, 121 + y * scale) for x, y in points]


def shield():
    drawing = Drawing(240, 240)
    drawing.polygon(shield_outline(1))
    drawing.polygon(shield_outline(0.86), 0.9)
    right = Drawing(240, 240)
    right.polygon(shield_outline(0.86), 0.78)
    drawing.image.paste(right.image.crop((120 * FINE, 0, 240 * FINE, 240 * FINE)), (120 * FINE, 0),
                        right.image.crop((120 * FINE, 0, 240 * FINE, 240 * FINE)))
    return drawing.picture()


def wreath():
    """A laurel wreath. The picture is twice as large as the others, because screens show it larger."""
    drawing = Drawing(480, 480)
    for side in (-1, 1):
        for pair in range(9):
            around = radians(1 + 17.5 * pair)  # angle from the bottom of the wreath
            x, y = 240 + side * 187 * sin(around), 240 + 187 * cos(around)
            for lean in (-28, 28):
                angle = around + radians(lean)
                length = 70 if pair < 8 else 62
                middle = (x + side * cos(angle) * length / 2, y - sin(angle) * length / 2)
                drawing.polygon(ellipse(*middle, length, 30, angle if side > 0 else pi - angle))
    return drawing.picture()


def seam():
    """The left end of a seam, for buttons that look like a tennis ball. It's as high as the button."""
    x, y = places(60, 240, FINE)
    return shrunk(white(np.abs(np.hypot(x + 192 - 52, y - 120) - 192) < 4.5), FINE)


def court():
    """The lines of the near half of a court and a little more, in perspective."""
    drawing = Drawing(768, 768)

    def seen(x, z):  # x is in metres from the middle, z in metres from the viewer
        return 384 + x * 1036 / z, 10800 / z - 540

    def line(x1, z1, x2, z2):
        drawing.polygon([seen(x1, z1), seen(x2, z1), seen(x2, z2), seen(x1, z2)])

    for x in (-5.485, 5.385):
        line(x, 8, x + 0.1, 20)
    line(-5.485, 19.75, 5.485, 20)
    line(-5.385, 13.5, 5.385, 13.6)
    line(-0.05, 8, 0.05, 13.5)
    return drawing.picture()


def confetti():
    """Confetti for a screen that is 1125 units wide. Most of it falls at the sides."""
    colours = ["E8FA3C", "F7583F", "2FD3AE", "8E5BFF", "FFC63A", "58B6FF", "FFFFFF"]
    chance = np.random.default_rng(5)
    drawing = Drawing(1024, 1024)
    for piece in range(54):
        x, y = chance.uniform(-1, 1), chance.uniform(0.03, 0.97) * 1024
        x = 512 + 496 * np.sign(x) * abs(x) ** 0.6
        width, height = [(14, 40), (26, 26), (20, 32)][piece % 3]
        hue = colours[piece % 7]
        colour = tuple(int(hue[i : i + 2], 16) / 255 for i in (0, 2, 4))
        angle = chance.uniform(0, pi)
        if piece % 9 == 4:
            drawing.polygon(ellipse(x, y, 24, 24, 0), colour)
            continue
        along, across = (cos(angle), sin(angle)), (-sin(angle), cos(angle))
        drawing.polygon([(x + along[0] * a * width / 2 + across[0] * b * height / 2,
                          y + along[1] * a * width / 2 + across[1] * b * height / 2)
                         for a, b in ((-1, -1), (1, -1), (1, 1), (-1, 1))], colour)
    return drawing.picture()


def turntable():
    """The disc on which players stand while they are viewed from all sides. Unlike other shapes, it has its own
    colours."""
    def colour(code):
        return np.array([int(code[i : i + 2], 16) / 255 for i in (0, 2, 4)], np.float32)

    x, y = places(860, 297, FINE)
    across, up = (x - 430) / 426, (y - 103) / 100
    away = np.hypot(across, up)[..., None]
    height = np.sqrt(np.clip(1 - across * across, 0, 1))
    below = np.clip((y - 103) / 190, 0, 1)[..., None]
    side = colour("9FD0FF") * (1 - below) + colour("1C46B4") * below
    side = side * (0.72 + 0.28 * height[..., None])
    top = np.where(away > 0.965, colour("F6FF9E"), colour("6FB9FF") * (1 - away) + colour("1E5FDC") * away)
    on_top = away[..., 0] < 1
    cover = on_top | ((y > 103) & (y - 103 < 190 * height))
    return shrunk(np.concatenate([np.where(on_top[..., None], top, side), cover[..., None]], axis=2).astype(np.float32), FINE)


def turns():
    """Two arrows around the front of the turntable, which show that it turns both ways."""
    drawing = Drawing(1060, 346)
    for side in (-1, 1):
        def at(angle, out):  # the angle is in degrees from the bottom
            return 530 + side * (484 + out) * sin(radians(angle)), 22 + (272 + out) * cos(radians(angle))

        arc = range(27, 64)
        drawing.polygon([at(a, 1.05 * (a - 26)) for a in arc] + [at(a, -0.35 * (a - 26)) for a in reversed(arc)])
        drawing.polygon([at(62, 66), at(62, -40), at(80, 24)])
    return drawing.picture()


SHAPES = [glow, spark, rays, sheen, headband, seal, shield, wreath, seam, court, confetti, turntable, turns]
