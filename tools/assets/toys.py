"""Renders pictures of things that the emoji package lacks: the ball, grips, wristbands and strings. They look like
glossy toys, lit like the emojis."""

import re

import numpy as np

from equipment import GRIPS, WRISTBANDS
from image import shrunk
from model_file import ASSETS
from shapes import places, smoothstep

FINE = 2
LIGHT = np.array([-0.45, 0.75, 0.5]) / np.linalg.norm([-0.45, 0.75, 0.5])


def colour(text):
    return np.array([int(text[i : i + 2], 16) / 255 for i in (0, 2, 4)], np.float32)


def mix(low, high, share):
    return low + (high - low) * share[..., None]


def turned(points, turns):
    """Converts points to the space of an object that was rotated around x, y and z, in degrees."""
    for axis, degrees in turns:
        s, c = np.sin(np.radians(degrees)), np.cos(np.radians(degrees))
        a, b = [(1, 2), (2, 0), (0, 1)][axis]
        result = points.copy()
        result[..., a], result[..., b] = c * points[..., a] + s * points[..., b], c * points[..., b] - s * points[..., a]
        points = result
    return points


def ball():
    x, y = places(240, 240, FINE)
    x, y = (x - 120) / 118, (120 - y) / 118
    away = np.hypot(x, y)
    normal = np.stack([x, y, np.sqrt(np.maximum(1 - away**2, 0))], axis=2)
    light = np.clip(normal @ LIGHT * 0.55 + 0.5, 0, 1)
    felt = mix(colour("99BD0F"), colour("EDFC4D"), light**1.3)
    felt = mix(felt, colour("7FA80A"), smoothstep(0.8, 1, away) * 0.55)
    on_ball = turned(normal, [(2, 8), (0, 20), (1, 92)])
    wave = np.abs(on_ball[..., 1] - 0.47 * np.sin(2 * np.arctan2(on_ball[..., 0], on_ball[..., 2])))
    felt *= 1 - 0.16 * (1 - smoothstep(0.08, 0.17, wave))[..., None]
    seam = mix(colour("C9DDB8"), colour("FFFFFF"), np.clip(light * 1.4, 0, 1))
    felt = mix(felt, seam, 1 - smoothstep(0.065, 0.085, wave))
    shine = smoothstep(0.5, 0, np.hypot(x + 0.38, (y - 0.5) * 1.3)) * 0.4
    felt = mix(felt, np.ones(3, np.float32), shine)
    return shrunk(np.concatenate([felt, (away < 1)[..., None]], axis=2).astype(np.float32), FINE)


def shown(distance, colours, turns, size=240):
    """Renders the surface where distance(points) is 0. Its centre is at 0, and the edge of the picture is at 1."""
    x, y = places(size, size, FINE)
    points = np.stack([2 * x / size - 1, 1 - 2 * y / size, np.full_like(x, 1.6)], axis=2).reshape(-1, 3)
    on_way = np.arange(len(points))
    for _ in range(200):  # some rays pass close to a ribbed surface, and need more than 60 steps
        step = distance(turned(points[on_way], turns)) * 0.8
        points[on_way, 2] -= step
        on_way = on_way[(np.abs(step) > 1e-4) & (points[on_way, 2] > -1.6)]
    hit = points[:, 2] > -1.6
    hit[on_way] = False  # the rays that are still on their way have missed the surface
    points = points[hit]
    slopes = []
    for axis in range(3):
        step = np.zeros(3, np.float32)
        step[axis] = 0.004
        slopes.append(distance(turned(points + step, turns)) - distance(turned(points - step, turns)))
    normal = np.stack(slopes, axis=1)
    normal /= np.maximum(np.linalg.norm(normal, axis=1, keepdims=True), 1e-6)
    surface = colours(turned(points, turns))
    light = np.clip(normal @ LIGHT * 0.5 + 0.5, 0, 1)
    seen = surface * mix(np.array([0.42, 0.33, 0.5], np.float32), np.array([1.1, 1.08, 1.02], np.float32), light**0.9)
    rim = smoothstep(0.55, 0, normal[:, 2]) * 0.18
    seen = mix(seen, np.array([1, 0.85, 0.95], np.float32), rim)
    glossy = LIGHT + [0, 0, 1]
    shine = np.clip(normal @ (glossy / np.linalg.norm(glossy)), 0, 1) ** 30 * 0.35
    picture = np.zeros((len(hit), 4), np.float32)
    picture[hit, :3] = np.clip(mix(seen, np.ones(3, np.float32), shine), 0, 1)
    picture[hit, 3] = 1
    return shrunk(picture.reshape(*x.shape, 4), FINE)


def grip(tape, ring):
    """A grip: tape wound around a handle, between two rings."""
    tape, ring = colour(tape), colour(ring)

    def winding(p):
        return np.mod(p[..., 1] / 0.27 + np.arctan2(p[..., 0], p[..., 2]) / (2 * np.pi), 1)

    def distance(p):
        radius = np.hypot(p[..., 0], p[..., 2])
        handle = 0.215 + 0.035 * smoothstep(0, 0.85, winding(p)) * smoothstep(1, 0.9, winding(p))
        body = np.maximum(radius - handle, np.abs(p[..., 1]) - 0.86)
        rings = [
            np.hypot(np.maximum(radius - 0.235, 0), np.maximum(np.abs(p[..., 1] - at) - 0.05, 0)) - 0.045
            for at in (-0.84, 0.84)
        ]
        return np.minimum(body, np.minimum(*rings)) * 0.9

    def colours(p):
        seam = smoothstep(0.1, 0, winding(p))
        return mix(mix(tape, tape * 0.62, seam), ring, smoothstep(0.735, 0.745, np.abs(p[..., 1])))

    return shown(distance, colours, [(2, 40), (0, 18)])


def wristband(cloth, stripe, weights=False):
    cloth, stripe = colour(cloth), colour(stripe)

    def distance(p):
        radius = np.hypot(p[..., 0], p[..., 2])
        ribs = 0.006 * np.sin(np.arctan2(p[..., 0], p[..., 2]) * 60)
        across, along = np.abs(radius - 0.62) - 0.05, np.abs(p[..., 1]) - 0.3
        band = np.hypot(np.maximum(across, 0), np.maximum(along, 0)) + np.minimum(np.maximum(across, along), 0)
        return (band - 0.1 + ribs) * 0.8

    def colours(p):
        in_middle = np.abs(p[..., 1]) < 0.12
        if weights:
            in_middle &= np.mod(np.arctan2(p[..., 0], p[..., 2]) * 10 / (2 * np.pi), 1) < 0.62
        return mix(cloth, stripe, in_middle.astype(np.float32))

    return shown(distance, colours, [(2, 14), (0, 28)])


def string(tone, paper="FFF6EC"):
    """A coil of racket string, held together by a band. The string's end sticks out."""
    tone, paper = colour(tone), colour(paper)
    size, thick = 0.63, 0.2  # the radius of the ring, and that of the string bundle that forms it

    def parts(p):
        x, y, z = p[..., 0], p[..., 1], p[..., 2]
        away, angle = np.hypot(x, y), np.arctan2(y, x)
        out = away - size
        # The strands of the coil cross each other on their way around the ring.
        rounds = np.abs(np.cos(5 * np.arctan2(z, out) + angle))
        coil = np.hypot(out, z) - thick - 0.035 * np.sqrt(rounds)
        along = size * (angle - np.radians(40))
        band = np.maximum(np.hypot(out, z) - thick - 0.06, np.abs(along) - 0.13)
        way = np.clip((angle - np.radians(40)) / np.radians(75), 0, 1)
        beyond = np.maximum(angle - np.radians(115), 0) * away
        end = np.hypot(np.hypot(out - thick - 0.14 * way**2, z - 0.05), beyond) - 0.042
        return coil, band, np.where(along > 0, end, 1)

    def colours(p):
        coil, band, end = parts(p)
        return mix(tone, paper, (band < np.minimum(coil, end)).astype(np.float32))

    return shown(lambda p: np.minimum.reduce(parts(p)) * 0.7, colours, [(0, 24), (1, -14)], 480)


def strung(name):
    """Returns the colour that this kind of string has in a racket."""
    return re.search(r"_Color=#(\w+)", (ASSETS / f"objects/strings/{name}.object").read_text())[1]


# Things that players hold or wear get the same colours as their models.
TOYS = {
    "ball": (ball,),
    "grip-cotton": (grip, *GRIPS["GripCotton"]),
    "grip-leather": (grip, *GRIPS["GripLeather"]),
    "grip-carbon": (grip, *GRIPS["GripCarbon"]),
    "string": (string, "2C86F5"),
    "string-plain": (string, "DDE9F7", "5B8DF0"),
    "string-spring": (string, strung("StringSpring")),
    "string-mirror": (string, strung("StringMirror")),
    "string-thunder": (string, strung("StringThunder")),
    "wristband-plain": (wristband, *WRISTBANDS["WristbandPlain"]),
    "wristband-weighted": (wristband, *WRISTBANDS["WristbandWeighted"], True),
    "wristband-silk": (wristband, *WRISTBANDS["WristbandSilk"]),
}
