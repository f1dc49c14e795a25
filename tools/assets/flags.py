"""Draws flags that have changed since the emoji package drew them."""

from math import cos, pi, sin

import numpy as np

from image import shrunk
from shapes import Drawing
from toys import colour


def star(x, y, radius):
    corners = [(radius if i % 2 == 0 else 0.382 * radius, pi * i / 5) for i in range(10)]
    return [(x + length * sin(angle), y - length * cos(angle)) for length, angle in corners]


def band(top, bottom):
    return [(0, top), (240, top), (240, bottom), (0, bottom)]


# The shapes and colours of each flag, on a cloth of 240 x 160.
FLAGS = {
    "mq": [(band(0, 80), "00A650"), (band(80, 160), "000000"), ([(0, 0), (120, 80), (0, 160)], "E1001A")],
    "sy": [(band(0, 53.3), "007A3D"), (band(53.3, 106.7), "FFFFFF"), (band(106.7, 160), "000000"),
           *((star(x, 80, 20), "CE1126") for x in (60, 120, 180))],
}


def waving(country, cloth):
    """Prints a flag on a white one, and shrinks it to a quarter."""
    design = Drawing(240, 160)
    for points, code in FLAGS[country]:
        design.polygon(points, tuple(colour(code)))
    design, cloth = design.picture(), cloth.copy()
    solid = cloth[..., 3] > 0.5
    columns = np.flatnonzero(solid.any(axis=0))
    for x in columns:
        rows = np.flatnonzero(solid[:, x])
        down = np.clip((np.arange(len(cloth)) - rows[0]) / (rows[-1] - rows[0]), 0, 1) * 159
        across = (x - columns[0]) / (columns[-1] - columns[0]) * 239
        cloth[:, x, :3] *= design[np.round(down).astype(int), round(across), :3]
    return shrunk(cloth, 4)
