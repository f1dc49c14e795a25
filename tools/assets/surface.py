"""Builds smooth bodies from distance fields: functions that return how far outside the body each point is."""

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


def balls(centers, radius):
    """Returns the distance field of many balls of the same size."""
    centers = np.asarray(centers, float)

    def field(p):
        nearest = np.full(len(p), np.inf)
        for center in centers:
            np.minimum(nearest, ((p - center) ** 2).sum(axis=1), out=nearest)
        return np.sqrt(nearest) - radius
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


def union(*fields):
    return lambda p: np.min([field(p) for field in fields], axis=0)


def cut(body, point, normal, soft=0.008):
    """Returns the part of a body behind a plane, with a softened edge."""
    normal = np.asarray(normal, float) / np.linalg.norm(normal)
    point = np.asarray(point, float)
    return without(body, lambda p: (point - p) @ normal, soft)


def without(body, other, soft=0.008):
    def field(p):
        a, b = body(p), -other(p)
        h = np.maximum(soft - abs(a - b), 0) / soft
        return np.maximum(a, b) + h * h * soft / 4
    return field


def grown(body, by):
    return lambda p: body(p) - by


def gradient(field, points, step=1e-4):
    """Returns the unit vectors that point out of the body."""
    corners = np.array([[1, -1, -1], [-1, -1, 1], [-1, 1, -1], [1, 1, 1]], float)
    slopes = sum(field(points + corner * step)[:, None] * corner for corner in corners)
    return slopes / np.maximum(np.linalg.norm(slopes, axis=1, keepdims=True), 1e-12)


def sample(field, low, step, counts):
    """Returns which corners of a grid are inside the body. Samples all corners only in blocks that the surface may
    cross."""
    block = 6
    blocks = -(-counts // block)
    axes = [low[i] + (np.arange(blocks[i]) + 0.5) * block * step for i in range(3)]
    middles = np.stack(np.meshgrid(*axes, indexing="ij"), -1).reshape(-1, 3)
    far = field(middles)
    inside = np.repeat(np.repeat(np.repeat((far < 0).reshape(blocks), block, 0), block, 1), block, 2)
    near = np.argwhere((abs(far) < block * step * 1.35).reshape(blocks))
    within = np.stack(np.meshgrid(*[np.arange(block)] * 3, indexing="ij"), -1).reshape(-1, 3)
    corners = (near[:, None] * block + within).reshape(-1, 3)
    inside[tuple(corners.T)] = field(low + corners * step) < 0
    return inside[:counts[0], :counts[1], :counts[2]]


def polygonize(field, low, high, step):
    """Returns the surface as points, normals and triangles, with one point in each cell that the surface crosses."""
    low, high = np.asarray(low, float), np.asarray(high, float)
    counts = np.ceil((high - low) / step).astype(int) + 1
    inside = sample(field, low, step, counts)
    corners = sum(inside[i:counts[0] - 1 + i, j:counts[1] - 1 + j, k:counts[2] - 1 + k].astype(np.int8)
                  for i in (0, 1) for j in (0, 1) for k in (0, 1))
    cells = np.argwhere((corners > 0) & (corners < 8))
    number = np.full(counts - 1, -1)
    number[tuple(cells.T)] = np.arange(len(cells))

    middle = low + (cells + 0.5) * step
    points = middle
    for _ in range(4):  # move the points onto the surface, but not far out of their cells
        points = points - gradient(field, points) * field(points)[:, None] * 0.9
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
        a, b = edges[:, u], edges[:, v]
        edges = edges[(a > 0) & (b > 0) & (a < counts[u] - 1) & (b < counts[v] - 1)]
        around = []
        for du, dv in ((1, 1), (0, 1), (0, 0), (1, 0)):
            cell = edges.copy()
            cell[:, u] -= du
            cell[:, v] -= dv
            around.append(number[tuple(cell.T)])
        quads.append(np.stack(around, -1))
    quads = np.concatenate(quads)
    normals = gradient(field, points)
    # Divide each quad along its shorter diagonal, which makes the edges rounder.
    a, b, c, d = (points[quads[:, i]] for i in range(4))
    other = np.linalg.norm(a - c, axis=1) > np.linalg.norm(b - d, axis=1)
    quads[other] = np.roll(quads[other], 1, axis=1)
    triangles = np.concatenate([quads[:, [0, 1, 2]], quads[:, [0, 2, 3]]])
    return points, normals, facing(points, normals, triangles)


def facing(points, normals, triangles):
    """Flips the triangles that don't face in the direction of their normals."""
    triangles = np.array(triangles)
    a, b, c = (points[triangles[:, i]] for i in range(3))
    outwards = np.einsum("ij,ij->i", np.cross(b - a, c - a), normals[triangles].sum(axis=1)) > 0
    triangles[~outwards] = triangles[~outwards][:, ::-1]
    return triangles


def bounds(field, middle, reach=1.1):
    """Returns a box around a body. Searches a coarse grid first, and then a finer one near the body."""
    wide, narrow = 0.12, 0.03
    axis = np.arange(-reach, reach, wide)
    spread = np.stack(np.meshgrid(axis, axis, axis, indexing="ij"), -1).reshape(-1, 3) + middle
    near = spread[field(spread) < wide * 1.3]
    axis = np.arange(0, wide, narrow) - wide / 2 + narrow / 2
    within = np.stack(np.meshgrid(axis, axis, axis, indexing="ij"), -1).reshape(-1, 3)
    spread = (near[:, None] + within).reshape(-1, 3)
    inside = spread[field(spread) < narrow]
    return inside.min(axis=0) - 0.01, inside.max(axis=0) + 0.01


def occlusion(field, points, normals):
    """Returns how much light reaches each point, from 0 to 1. Folds and neighbouring bodies block some of it."""
    open_share = np.ones(len(points))
    for distance, weight in ((0.03, 0.35), (0.07, 0.3), (0.14, 0.25)):
        free = field(points + normals * distance) / distance
        open_share -= weight * np.clip(1 - free, 0, 1)
    return np.clip(open_share, 0, 1)


def grid(columns, rows):
    """Returns the triangles of a grid of points, which are ordered row by row."""
    i = (np.arange(rows - 1)[:, None] * columns + np.arange(columns - 1)).ravel()
    return np.concatenate([np.stack([i, i + 1, i + columns], -1), np.stack([i + 1, i + columns + 1,
                                                                            i + columns], -1)])


def outermost(field, start, way, reach, steps=48):
    """Returns where rays from outside first hit the body. Each ray runs from start + way * reach back to start."""
    shares = np.linspace(1, 0, steps)
    values = np.stack([field(start + way * (reach * share)) for share in shares])
    first = np.argmax(values < 0, axis=0)
    high, low = shares[np.maximum(first - 1, 0)], shares[first]
    for _ in range(12):
        middle = (high + low) / 2
        inside = field(start + way * (reach * middle)[:, None]) < 0
        low, high = np.where(inside, middle, low), np.where(inside, high, middle)
    return start + way * (reach * low)[:, None], (values < 0).any(axis=0)


def patch(field, shape, origin, way, height=0.003, columns=9, rows=9, reach=0.4):
    """Returns a raised sheet on a body, seen along a direction. shape returns x and y on the sheet for u and v from -1
    to 1."""
    way = np.asarray(way, float) / np.linalg.norm(way)
    across = np.cross([0, 1, 0], way) if abs(way[1]) < 0.9 else np.array([1.0, 0, 0])
    across /= np.linalg.norm(across)
    up = np.cross(way, across)
    # Add an outer ring of points that lies inside the body. Otherwise, there would be a gap at the rim.
    u, v = np.meshgrid(rim(columns), rim(rows))
    x, y = shape(np.clip(u.ravel(), -1, 1), np.clip(v.ravel(), -1, 1))
    start = np.asarray(origin, float) + np.outer(x, across) + np.outer(y, up)
    points, _ = outermost(field, start, way, reach)
    normals = gradient(field, points)
    edge = np.maximum(abs(u), abs(v)).ravel() > 1
    flat = np.stack([x - x[~edge].mean(), y - y[~edge].mean()], -1)
    flat /= np.maximum(np.linalg.norm(flat, axis=1, keepdims=True), 1e-9)
    points = points + normals * np.where(edge, -0.002, height)[:, None]
    leaning = normals + np.where(edge, 0.9, 0.0)[:, None] * (flat[:, :1] * across + flat[:, 1:] * up)
    normals = leaning / np.linalg.norm(leaning, axis=1, keepdims=True)
    return points, normals, facing(points, normals, grid(columns + 2, rows + 2))


def rim(count):
    return np.concatenate([[-1.01], np.linspace(-1, 1, count), [1.01]])


def oval(width, height):
    """Returns an oval shape for patch, by its full width and height."""
    def shape(u, v):
        return u * np.sqrt(1 - v * v / 2) * width / 2, v * np.sqrt(1 - u * u / 2) * height / 2
    return shape


def chevron(width, height, rise):
    """Returns a V shape for patch, whose ends are higher than its middle."""
    def shape(u, v):
        return u * width / 2, v * height / 2 + abs(u) * rise
    return shape


def band(field, middle, axis, width, height, sides=24, reach=0.3, forward=(0, 0, 1), outside=False):
    """Returns a rounded ring around a body. If a ray from the middle leaves the body several times, the first place
    counts, or the last one if outside is set."""
    axis = np.asarray(axis, float) / np.linalg.norm(axis)
    ahead = np.asarray(forward, float) - np.dot(forward, axis) * axis
    ahead /= np.linalg.norm(ahead)
    aside = np.cross(axis, ahead)
    angles = np.linspace(0, 2 * np.pi, sides + 1)
    spokes = np.outer(np.cos(angles), ahead) + np.outer(np.sin(angles), aside)
    # The ring's edges lie inside the body. Otherwise, there would be a gap where the body gets thinner.
    profile = [(-0.5, -0.028, -1), (-0.44, height * 0.75, -0.7), (0, height, 0), (0.44, height * 0.75, 0.7),
               (0.5, -0.028, 1)]
    points, normals = [], []
    for along, high, lean in profile:
        start = np.asarray(middle, float) + axis * along * width + spokes * 0
        if outside:
            on_body, _ = outermost(field, start, spokes, reach)
        else:
            on_body = way_out(field, start, spokes, reach)
        points.append(on_body + spokes * high)
        normals.append(spokes * (1 - 0.6 * abs(lean)) + axis * lean)
    points, normals = np.concatenate(points), np.concatenate(normals)
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    return points, normals, facing(points, normals, grid(sides + 1, len(profile)))


def way_out(field, start, way, reach):
    """Returns where rays that start inside a body leave it."""
    shares = np.linspace(0, 1, 40)
    outside = np.stack([field(start + way * (reach * share)) for share in shares]) > 0
    first = np.argmax(outside, axis=0)
    low, high = shares[np.maximum(first - 1, 0)], shares[first]
    for _ in range(12):
        middle = (high + low) / 2
        inside = field(start + way * (reach * middle)[:, None]) < 0
        low, high = np.where(inside, middle, low), np.where(inside, high, middle)
    return start + way * (reach * low)[:, None]
