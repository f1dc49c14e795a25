"""Smooth bodies from distance fields: functions of points that tell how far outside the body each one lies."""

import numpy as np


def tube(a, b, ra, rb=None):
    a, b = np.asarray(a, float), np.asarray(b, float)
    rb = ra if rb is None else rb

    def field(p):
        t = np.clip((p - a) @ (b - a) / np.dot(b - a, b - a), 0, 1)
        return np.linalg.norm(p - a - t[:, None] * (b - a), axis=1) - (ra + (rb - ra) * t)
    return field


def ellipsoid(center, radii):
    center, radii = np.asarray(center, float), np.asarray(radii, float)

    def field(p):
        scaled = np.linalg.norm((p - center) / radii, axis=1)
        slope = np.linalg.norm((p - center) / radii ** 2, axis=1)
        return scaled * (scaled - 1) / np.maximum(slope, 1e-6)
    return field


def join(*fields, soft=0.03):
    def field(p):
        result = fields[0](p)
        for other in fields[1:]:
            d = other(p)
            h = np.maximum(soft - abs(result - d), 0) / soft
            result = np.minimum(result, d) - h * h * soft / 4
        return result
    return field


def cut(body, point, normal, soft=0.008):
    """What remains behind a plane, with a softened edge."""
    normal = np.asarray(normal, float) / np.linalg.norm(normal)

    def field(p):
        a, b = body(p), (p - np.asarray(point, float)) @ normal
        h = np.maximum(soft - abs(a - b), 0) / soft
        return np.maximum(a, b) + h * h * soft / 4
    return field


def without(body, other, soft=0.008):
    def field(p):
        a, b = body(p), -other(p)
        h = np.maximum(soft - abs(a - b), 0) / soft
        return np.maximum(a, b) + h * h * soft / 4
    return field


def grown(body, by):
    return lambda p: body(p) - by


def gradient(field, points, step=1e-4):
    slopes = [field(points + offset) - field(points - offset) for offset in np.eye(3) * step]
    slopes = np.stack(slopes, -1)
    return slopes / np.maximum(np.linalg.norm(slopes, axis=1, keepdims=True), 1e-9)


def polygonize(field, low, high, step):
    """The surface as points, normals and triangles: one point in each cell that the surface crosses."""
    low, high = np.asarray(low, float), np.asarray(high, float)
    counts = np.ceil((high - low) / step).astype(int) + 1
    axes = [low[i] + np.arange(counts[i]) * step for i in range(3)]
    grid = np.stack(np.meshgrid(*axes, indexing="ij"), -1)
    inside = (field(grid.reshape(-1, 3)) < 0).reshape(counts)
    corners = sum(inside[i:counts[0] - 1 + i, j:counts[1] - 1 + j, k:counts[2] - 1 + k].astype(int)
                  for i in (0, 1) for j in (0, 1) for k in (0, 1))
    cells = np.argwhere((corners > 0) & (corners < 8))
    number = np.full(counts - 1, -1)
    number[tuple(cells.T)] = np.arange(len(cells))

    points = low + (cells + 0.5) * step
    for _ in range(8):  # onto the surface, but never far out of the own cell
        points -= gradient(field, points) * field(points)[:, None] * 0.7
        middle = low + (cells + 0.5) * step
        points = np.clip(points, middle - step * 0.6, middle + step * 0.6)

    quads = []
    for axis in range(3):
        u, v = (axis + 1) % 3, (axis + 2) % 3
        a = np.moveaxis(inside, axis, 0)
        crossing = np.argwhere(a[:-1] != a[1:])
        edges = np.zeros_like(crossing)
        order = [axis] + [i for i in range(3) if i != axis]
        for place, real in enumerate(order):
            edges[:, real] = crossing[:, place]
        edges = edges[(edges[:, u] > 0) & (edges[:, v] > 0) & (edges[:, u] < counts[u] - 1) & (edges[:, v] < counts[v] - 1)]
        around = []
        for du, dv in ((1, 1), (0, 1), (0, 0), (1, 0)):
            cell = edges.copy()
            cell[:, u] -= du
            cell[:, v] -= dv
            around.append(number[tuple(cell.T)])
        quads.append(np.stack(around, -1))
    quads = np.concatenate(quads)
    normals = gradient(field, points)
    triangles = np.concatenate([quads[:, [0, 1, 2]], quads[:, [0, 2, 3]]])
    a, b, c = (points[triangles[:, i]] for i in range(3))
    outwards = np.einsum("ij,ij->i", np.cross(b - a, c - a), normals[triangles].sum(axis=1)) > 0
    triangles[~outwards] = triangles[~outwards][:, ::-1]
    return points, normals, triangles


def occlusion(field, points, normals):
    """How open each point lies, from 0 to 1: light that folds and neighbours take away."""
    open_share = np.ones(len(points))
    for distance, weight in ((0.03, 0.35), (0.07, 0.3), (0.14, 0.25)):
        free = field(points + normals * distance) / distance
        open_share -= weight * np.clip(1 - free, 0, 1)
    return np.clip(open_share, 0, 1)
