"""The barbell and the cliff on the pictures of workout cards."""

import numpy as np

from machine import add
from model_file import Mesh, ModelFile, rgb
from surface import cut, ellipsoid, polygonize, tube

STEEL, PLATES, SMALL_PLATES = "DCE7FC", "F7583F", "24378A"
ROCK, SNOW = "7F97C8", "FFFFFF"


def plate(x, radius, half, soft=0.025):
    """A weight on the bar, with round edges."""
    def field(p):
        outside = np.stack([np.hypot(p[:, 1], p[:, 2]) - radius, abs(p[:, 0] - x) - half], -1) + soft
        return np.linalg.norm(np.maximum(outside, 0), axis=1) + np.minimum(outside.max(axis=1), 0) - soft
    return field


def barbell():
    """Lies along x, centred on the origin."""
    mesh = Mesh("Barbell")
    add(mesh, tube((-0.70, 0, 0), (0.70, 0, 0), 0.02), (-0.8, -0.04, -0.04), (0.8, 0.04, 0.04), STEEL, 0.014)
    for side in (-1, 1):
        for x, radius, half, color in ((0.50, 0.24, 0.05, PLATES), (0.595, 0.17, 0.04, SMALL_PLATES)):
            add(mesh, plate(x * side, radius, half), (x * side - 0.08, -0.26, -0.26), (x * side + 0.08, 0.26, 0.26),
                color, 0.022)
    return mesh


def cliff():
    """The side to climb points towards -z. The top is covered in snow."""
    rock = ellipsoid((0, 0.95, 0.52), (0.62, 1.75, 0.52))
    for point, normal in (((0, 1.0, 0.20), (0.15, 0.10, -1)), ((0, 1.75, 0.24), (-0.3, 0.30, -1)),
                          ((0, 0.40, 0.22), (0.5, -0.35, -1)), ((0.30, 1.1, 0.40), (1, 0.10, -0.5)),
                          ((-0.30, 1.1, 0.40), (-1, 0.15, -0.5)), ((0.32, 0.6, 0.60), (1, -0.05, 0.5)),
                          ((0, 1.3, 0.80), (0.3, 0.12, 1)), ((0, 2.12, 0.5), (0.2, 1, 0.25)), ((0, 0, 0), (0, -1, 0))):
        rock = cut(rock, point, normal, 0.02)
    points, normals, triangles = polygonize(rock, (-0.7, -0.1, -0.1), (0.7, 2.6, 1.1), 0.035)
    isSnow = (points[:, 1] + 0.07 * np.sin(points[:, 2] * 16 + points[:, 0] * 9) > 1.80)[:, None]
    mesh = Mesh("Cliff")
    mesh.add(points, normals, triangles, np.where(isSnow, rgb(SNOW), rgb(ROCK)))
    return mesh


def write_gym():
    for mesh in (barbell(), cliff()):
        model = ModelFile()
        model.node(mesh.name, mesh=mesh, materials=[model.material(mesh.name, "Scene", _Color=[1, 1, 1, 1])])
        model.write(mesh.name)
