"""Draws pictures of what players hold and wear, by repainting emojis in the colours of the models."""

from math import cos, pi, sin

import numpy as np

from model_file import rgb
from shapes import Drawing, places, smoothstep

# Outlines of parts of the shoe, in pixels of its picture.
SOLE = [(0, 53), (41, 53), (52, 63), (64, 75), (75, 86), (86, 99), (97, 112), (106, 126), (113, 138), (118, 149), (124, 160),
        (131, 171), (143, 183), (156, 193), (171, 200), (187, 207), (202, 211), (217, 215), (240, 215), (240, 240), (0, 240)]
STRIPE = [(36, 50), (56, 38), (73, 54), (87, 69), (97, 81), (103, 91), (107, 100), (108, 114), (108.5, 131), (96, 130)]
TONGUE = [(112, 60), (115, 50), (131, 45), (148, 50), (161, 75), (148, 74.5), (141, 78), (134, 78), (126, 73)]
LACES = [(157.7, 100.9), (169.9, 126.1), (179.1, 152.8)]


def lit(plain, paint, usual):
    """Repaints an emoji but keeps its light and shadows. usual is the brightness at which the paint has its own
    colour."""
    light = (plain[..., :3] @ np.float32([0.3, 0.59, 0.11]) / usual)[..., None]
    shown = paint * np.minimum(light, 1) + (1 - paint) * np.clip(light - 1, 0, 1)
    return np.concatenate([shown, plain[..., 3:]], axis=2)


def shirt(plain, paint):
    return lit(plain, rgb(paint)[:3], 0.68)


def racket(plain, paint, tip):
    """Repaints the racket's frame, but not its ball, handle and strings."""
    x, y = places(240, 240)
    head_end = smoothstep(37.5, 38.5, (x - 150) * 0.5 + (75 - y) * 0.87)[..., None]
    frame = smoothstep(0.1, 0.45, plain[..., 0] - plain[..., 1])[..., None]  # only the frame is red
    paint, tip = rgb(paint)[:3], rgb(tip)[:3]
    return plain + frame * (lit(plain, paint + head_end * (tip - paint), 0.42) - plain)


def lace(x, y):
    """Returns the outline of a lace around this position."""
    turns = [2 * pi * (i + 0.5) / 24 for i in range(24)]
    return [(x + 8.4 * cos(t) + (9.7 if cos(t) > 0 else -9.7), y + 8.4 * sin(t)) for t in turns]


def shoe(plain, upper, sole, stripe):
    paints, usual = Drawing(240, 240), Drawing(240, 240)
    whole = [(0, 0), (240, 0), (240, 240), (0, 240)]
    parts = [(whole, upper, 0.76), (STRIPE, stripe, 0.4), (SOLE, sole, 0.85), (TONGUE, stripe, 0.54)]
    for outline, paint, brightness in parts + [(lace(*place), stripe, 0.93) for place in LACES]:
        paints.polygon(outline, tuple(rgb(paint)[:3]))
        usual.polygon(outline, brightness)
    return lit(plain, paints.picture()[..., :3], usual.picture()[..., 0])
