"""Builds meshes from simple shapes, and writes the files that the stage loads as models.

Space is left-handed and in metres: x to the right, y up, z forward. Triangles are clockwise as seen from outside."""

import json
import struct
import zlib
from pathlib import Path

import numpy as np

ASSETS = Path(__file__).resolve().parents[2] / "assets"


def rgb(hex_color, alpha=1.0):
    """Converts a colour from six hexadecimal digits."""
    value = int(hex_color, 16)
    return np.array([value >> 16 & 255, value >> 8 & 255, value & 255, alpha * 255]) / 255


class Mesh:
    def __init__(self, name):
        self.name = name
        self.positions, self.normals, self.uvs, self.colors = [], [], [], []
        self.triangles = []
        self.parts = []  # each part is a pair: first index, index count
        self.bones, self.weights = None, None  # arrays with one row per vertex and four columns
        self.bind_poses = []  # one 4x4 matrix per bone

    def add(self, positions, normals, triangles, color, uvs=None):
        """Adds vertices, with one colour for all of them or one each. Returns the index of the first vertex."""
        first = sum(len(block) for block in self.positions)
        positions = np.asarray(positions, float)
        count = len(positions)
        self.positions.append(positions)
        self.normals.append(np.broadcast_to(normals, (count, 3)))
        self.uvs.append(np.zeros((count, 2)) if uvs is None else np.asarray(uvs, float))
        self.colors.append(np.broadcast_to(color, (count, 4)))
        self.triangles.append(np.asarray(triangles, int).reshape(-1, 3) + first)
        return first

    def quad(self, corners, color, uvs=None):
        """Adds a rectangle. Its corners are clockwise, and have one colour or one each."""
        a, b, c, d = np.asarray(corners, float)
        normal = np.cross(b - a, c - a)
        normal /= np.linalg.norm(normal)
        self.add([a, b, c, d], normal, [[0, 1, 2], [0, 2, 3]], color,
                 [[0, 0], [0, 1], [1, 1], [1, 0]] if uvs is None else uvs)

    def box(self, low, high, color, shade_below=1.0, without=""):
        """Adds an upright box, whose lower corners may be darker. without names the sides to leave out, for example
        "xY" for the lower x and the upper y."""
        (x, y, z), (X, Y, Z) = low, high
        color = np.asarray(color, float)
        dark = np.append(color[:3] * shade_below, color[3])
        sides = {
            "x": ([(x, y, Z), (x, Y, Z), (x, Y, z), (x, y, z)], [dark, color, color, dark]),
            "X": ([(X, y, z), (X, Y, z), (X, Y, Z), (X, y, Z)], [dark, color, color, dark]),
            "y": ([(x, y, Z), (x, y, z), (X, y, z), (X, y, Z)], dark),
            "Y": ([(x, Y, z), (x, Y, Z), (X, Y, Z), (X, Y, z)], color),
            "z": ([(x, y, z), (x, Y, z), (X, Y, z), (X, y, z)], [dark, color, color, dark]),
            "Z": ([(X, y, Z), (X, Y, Z), (x, Y, Z), (x, y, Z)], [dark, color, color, dark]),
        }
        for side, (corners, colors) in sides.items():
            if side not in without:
                self.quad(corners, colors)

    def tube(self, start, end, start_radius, end_radius, color, sides=8, caps=True):
        """Adds a straight tube. Its ends may have different radii."""
        start, end = np.asarray(start, float), np.asarray(end, float)
        axis = (end - start) / np.linalg.norm(end - start)
        across = np.cross(axis, [0, 0, 1] if abs(axis[2]) < 0.9 else [1, 0, 0])
        across /= np.linalg.norm(across)
        other = np.cross(axis, across)
        angles = np.arange(sides) * 2 * np.pi / sides
        ring = np.outer(np.cos(angles), across) + np.outer(np.sin(angles), other)
        low, high = start + ring * start_radius, end + ring * end_radius
        triangles = []
        for i in range(sides):
            j = (i + 1) % sides
            triangles += [[i, j, sides + i], [j, sides + j, sides + i]]
        self.add(np.concatenate([low, high]), np.concatenate([ring, ring]), orient(low, high, triangles, ring), color)
        if caps:
            fan = [[0, i, i + 1] for i in range(1, sides - 1)]
            for points, normal in ((low, -axis), (high, axis)):
                self.add(points, normal, facing(points, fan, normal), color)

    def end_part(self):
        """Makes everything that was added since the last call a part of its own, which can have another material."""
        first = sum(count for _, count in self.parts)
        self.parts.append((first, 3 * sum(len(block) for block in self.triangles) - first))

    def arrays(self):
        return (np.concatenate(self.positions), np.concatenate(self.normals), np.concatenate(self.uvs),
                np.concatenate(self.colors), np.concatenate(self.triangles))


def facing(points, triangles, normal):
    """Flips the triangles that don't face in the direction of the normal."""
    a, b, c = (np.asarray(points)[np.asarray(triangles)[:, i]] for i in range(3))
    turned = np.cross(b - a, c - a) @ np.asarray(normal) < 0
    return [t[::-1] if flip else t for t, flip in zip(triangles, turned)]


def orient(low, high, triangles, ring):
    points = np.concatenate([low, high])
    outwards = np.concatenate([ring, ring])
    return [t if np.dot(np.cross(points[t[1]] - points[t[0]], points[t[2]] - points[t[0]]),
                        outwards[t].mean(axis=0)) > 0 else t[::-1] for t in triangles]


class Blob:
    """The binary data after a file's header."""

    def __init__(self):
        self.data = b""

    def add(self, raw, count):
        place = {"offset": len(self.data), "count": count}
        self.data += raw + b"\0" * (-len(raw) % 4)
        return place


def write_file(path, header, blob):
    path.parent.mkdir(parents=True, exist_ok=True)
    text = json.dumps(header, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    path.write_bytes(struct.pack("<I", len(text)) + text + blob.data)


def write_png(path, pixels):
    """Writes a picture. Rows run from top to bottom, and each pixel has red, green, blue and alpha from 0 to 255."""
    rows = b"".join(b"\0" + row.tobytes() for row in pixels.astype("u1"))

    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", pixels.shape[1], pixels.shape[0], 8, 6, 0, 0, 0)) +
                     chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


class ModelFile:
    def __init__(self):
        self.nodes, self.meshes, self.materials = [], [], []

    def material(self, name, shader, keywords=(), **values):
        self.materials.append({"name": name, "shader": shader, "keywords": list(keywords),
                               "values": {key: list(value) if isinstance(value, np.ndarray) else value
                                          for key, value in values.items()}})
        return len(self.materials) - 1

    def node(self, name, parent=-1, position=(0, 0, 0), rotation=(0, 0, 0, 1), mesh=None, materials=(), bones=None, scale=1):
        node = {"name": name, "parent": parent, "position": [round(float(v), 5) for v in position],
                "rotation": [round(float(v), 6) for v in rotation]}
        if mesh is not None:
            self.meshes.append(mesh)
            node |= {"mesh": len(self.meshes) - 1, "materials": list(materials)}
        if bones is not None:
            node["bones"] = list(bones)
        if scale != 1:
            node["scale"] = scale
        self.nodes.append(node)
        return len(self.nodes) - 1

    def write(self, name):
        blob, meshes = Blob(), []
        for mesh in self.meshes:
            positions, normals, uvs, colors, triangles = mesh.arrays()
            vertices = np.zeros(len(positions), [("p", "<f4", 3), ("n", "<f4", 3), ("uv", "<f4", 2), ("c", "u1", 4)])
            vertices["p"], vertices["n"], vertices["uv"] = positions, normals, uvs
            vertices["c"] = np.clip(np.round(colors * 255), 0, 255)
            skin = np.zeros(0 if mesh.bones is None else len(positions), [("b", "u1", 4), ("w", "u1", 4)])
            if mesh.bones is not None:
                skin["b"], skin["w"] = mesh.bones, mesh.weights
            parts = np.array(mesh.parts, "<u4").reshape(-1, 2)
            binds = np.array([np.asarray(m).T for m in mesh.bind_poses], "<f4")
            meshes.append({"name": mesh.name,
                           "vertices": blob.add(vertices.tobytes(), len(vertices)),
                           "indices": blob.add(triangles.astype("<u4").tobytes(), triangles.size),
                           "parts": blob.add(parts.tobytes(), len(parts)),
                           "skin": blob.add(skin.tobytes(), len(skin)),
                           "bindPoses": blob.add(binds.tobytes(), len(binds))})
        write_file(ASSETS / "models" / f"{name}.model",
                   {"nodes": self.nodes, "meshes": meshes, "materials": self.materials}, blob)
