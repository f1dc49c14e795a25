"""Builds the ball machine for practice: a basket of balls on wheels, and a head that turns in the direction of its
shots."""

import numpy as np

from model_file import Mesh, ModelFile, rgb
from surface import balls, ellipsoid, join, polygonize, tube, without

PAINT, TRIM, DARK, BALL = "2470E8", "FFFFFF", "16214F", "E8FA3C"
HEAD = (0, 1.16, 0)  # the point around which the machine's head turns; balls leave the head along its z axis


def block(center, half, soft):
    """Returns the distance field of a box with rounded edges."""
    center, half = np.asarray(center, float), np.asarray(half, float) - soft

    def field(p):
        outside = np.abs(p - center) - half
        return (np.linalg.norm(np.maximum(outside, 0), axis=1) + np.minimum(outside.max(axis=1), 0)) - soft
    return field


def add(mesh, field, low, high, color, step=0.03):
    points, normals, triangles = polygonize(field, low, high, step)
    mesh.add(points, normals, triangles, rgb(color))


def body():
    mesh = Mesh("Machine")
    add(mesh, join(block((0, 0.52, 0), (0.30, 0.33, 0.26), 0.09), block((0, 0.86, 0), (0.20, 0.14, 0.18), 0.07)),
        (-0.36, 0.12, -0.32), (0.36, 1.06, 0.32), PAINT)
    add(mesh, block((0, 0.46, 0), (0.312, 0.05, 0.272), 0.04), (-0.36, 0.36, -0.32), (0.36, 0.56, 0.32), TRIM)
    for side in (-1, 1):
        add(mesh, ellipsoid((side * 0.33, 0.17, 0.02), (0.055, 0.17, 0.17)),
            (side * 0.33 - 0.08, -0.02, -0.18), (side * 0.33 + 0.08, 0.36, 0.22), DARK)
    # The basket with the balls, behind the head.
    hopper = without(block((0, 1.08, -0.34), (0.25, 0.15, 0.17), 0.05), block((0, 1.20, -0.34), (0.21, 0.20, 0.13), 0.04))
    add(mesh, hopper, (-0.28, 0.9, -0.54), (0.28, 1.26, -0.14), TRIM)
    place = np.random.default_rng(4)
    loose = [(x, 1.20 + place.uniform(0, 0.03), z) for x in np.linspace(-0.16, 0.16, 5)
             for z in np.linspace(-0.43, -0.25, 3)]
    add(mesh, balls(loose, 0.042), (-0.24, 1.12, -0.5), (0.24, 1.3, -0.18), BALL, 0.022)
    return mesh


def head():
    mesh = Mesh("Head")
    barrel = join(ellipsoid((0, 0, -0.02), (0.19, 0.18, 0.19)), tube((0, 0, 0), (0, 0, 0.26), 0.115, 0.10), soft=0.05)
    add(mesh, without(barrel, tube((0, 0, 0.12), (0, 0, 0.5), 0.066)), (-0.24, -0.22, -0.26), (0.24, 0.22, 0.42), PAINT)
    add(mesh, without(tube((0, 0, 0.315), (0, 0, 0.345), 0.118), tube((0, 0, 0.1), (0, 0, 0.6), 0.074)),
        (-0.26, -0.26, 0.16), (0.26, 0.26, 0.5), BALL, 0.02)
    return mesh


def write_machine():
    model = ModelFile()
    materials = [model.material("Machine", "Scene", _Color=[1, 1, 1, 1]), model.material("Shadow", "PlanarShadow")]
    model.node("Body", mesh=body(), materials=materials)
    model.node("Head", position=HEAD, mesh=head(), materials=materials)
    model.write("BallMachine")


if __name__ == "__main__":
    write_machine()
