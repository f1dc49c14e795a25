#!/usr/bin/python3
"""Builds the racket and the ball. Writes assets/models/Racket.model and Ball.model."""

import numpy as np

from model_file import Mesh, ModelFile, rgb


def racket():
    """Its handle lies in the origin, its head along +z, its strings face y."""
    frame, strings = Mesh("RacketFrame"), Mesh("RacketStrings")
    grip, paint, accent = rgb("2a2d3a"), rgb("ff7f62"), rgb("fdfdfd")
    frame.tube((0, 0, -0.09), (0, 0, 0.10), 0.0165, 0.0155, grip, 8)
    frame.tube((0, 0, -0.1), (0, 0, -0.09), 0.02, 0.019, accent, 8)
    frame.tube((0, 0, 0.10), (0, 0, 0.16), 0.013, 0.012, paint, 8)
    center, width, length = 0.405, 0.125, 0.165
    angles = np.linspace(0, 2 * np.pi, 29)
    hoop = np.stack([np.sin(angles) * width, np.zeros_like(angles), center - np.cos(angles) * length], -1)
    for i, (a, b) in enumerate(zip(hoop, hoop[1:])):
        frame.tube(a, b, 0.011, 0.011, accent if 9 <= i <= 18 else paint, 6, caps=False)
    for sign in (-1, 1):
        frame.tube((0, 0, 0.155), hoop[4 if sign > 0 else 24], 0.0095, 0.0095, paint, 6, caps=False)
    disc = hoop[:-1]
    strings.add(np.concatenate([[[0, 0, center]], disc]), [0, 1, 0],
                [[0, i + 1, (i + 1) % len(disc) + 1] for i in range(len(disc))], rgb("fbfbf2"),
                np.concatenate([[[0, center]], disc[:, [0, 2]]]))
    return frame, strings


def ball():
    """With its true radius; the game makes it larger where it would be hard to see."""
    mesh, radius, rings, sides = Mesh("Ball"), 0.033, 9, 14
    polar = np.linspace(0, np.pi, rings)
    around = np.arange(sides + 1) * 2 * np.pi / sides
    normals = np.array([(np.sin(p) * np.cos(a), np.cos(p), np.sin(p) * np.sin(a)) for p in polar for a in around])
    triangles = []
    for i in range(rings - 1):
        for j in range(sides):
            a, b = i * (sides + 1) + j, (i + 1) * (sides + 1) + j
            triangles += [[a, a + 1, b], [a + 1, b + 1, b]]
    felt, seam = rgb("e4f04c"), rgb("fbfbee")
    # Its seam waves around the middle.
    wave = np.abs(normals[:, 1] - 0.45 * np.sin(2 * np.arctan2(normals[:, 2], normals[:, 0])))
    mesh.add(normals * radius, normals, triangles, np.where(wave[:, None] < 0.1, seam, felt))
    return mesh


def main():
    model = ModelFile()
    lit = model.material("Racket", "Scene", _Color=[1, 1, 1, 1])
    cords = model.material("Strings", "Net", _Color=[1, 1, 1, 1], _MeshSize=0.014)
    shadow = model.material("Shadow", "PlanarShadow")
    frame, strings = racket()
    model.node("Frame", mesh=frame, materials=[lit, shadow])
    model.node("Strings", mesh=strings, materials=[cords])
    model.write("Racket")

    model = ModelFile()
    lit = model.material("Ball", "Scene", _Color=[1, 1, 1, 1])
    shadow = model.material("Shadow", "PlanarShadow")
    model.node("Ball", mesh=ball(), materials=[lit, shadow])
    model.write("Ball")


if __name__ == "__main__":
    main()
