"""Draws the leagues' shields: wood, bronze, silver, gold and diamond. The rim gets richer with each of them."""

from math import cos, pi, sin

import numpy as np
from PIL import Image

from shapes import Drawing, ellipse, places, shield_outline, smoothstep
from toys import colour


def shaded(code, light):
    """Returns a colour that is lightened if light is above 1, and darkened if it's below 1."""
    base = colour(code)
    return tuple(base + (1 - base) * (light - 1) if light > 1 else base * light)


class Crest(Drawing):
    def __init__(self, size=1.0):
        super().__init__(240, 240)
        self.size = size

    def outline(self, scale):
        """Returns the shield's outline. Shields with a crown are smaller, to leave room for it."""
        lower = 113 * (1 - self.size)
        return [(120 + (x - 120) * self.size, 121 + (y - 121) * self.size + lower) for x, y in shield_outline(scale)]

    def rim(self, code, inner, facets=0):
        """Draws a metal rim with a bright upper edge, and any number of facets."""
        self.polygon(self.outline(1), shaded(code, 0.6))
        self.polygon(self.outline(0.975), shaded(code, 1.5))
        self.polygon(self.outline(0.945), shaded(code, 1))
        outside, inside = self.outline(0.975), self.outline(inner)
        for facet in range(facets):
            first, last = (len(outside) * (facet + side) // facets for side in (0, 1))
            around = [i % len(outside) for i in range(first, last + 1)]
            light = (1.65, 0.86, 1.3, 0.98)[facet % 4]
            self.polygon([outside[i] for i in around] + [inside[i] for i in reversed(around)], shaded(code, light))
        self.polygon(self.outline(inner + 0.03), shaded(code, 0.55))

    def field(self, code, inner):
        inside = self.outline(inner - 0.005)
        self.polygon(inside, shaded(code, 1.12))
        self.polygon([(max(x, 120), y) for x, y in inside], shaded(code, 0.88))
        return inside

    def around(self, count, scale):
        path = self.outline(scale)
        return [path[(50 + len(path) * i // count) % len(path)] for i in range(count)]

    def studs(self, code, count, scale, size=12):
        for x, y in self.around(count, scale):
            self.polygon(ellipse(x, y + 1.5, size + 3, size + 3, 0), shaded(code, 0.5))
            self.polygon(ellipse(x, y, size, size, 0), shaded(code, 1.35))
            self.polygon(ellipse(x - 1.5, y - 1.5, size * 0.4, size * 0.4, 0), (1, 1, 1))

    def gem(self, x, y, size, code):
        corners = [(x + size * cos(pi * i / 3 + pi / 6), y - size * sin(pi * i / 3 + pi / 6)) for i in range(6)]
        for i, light in enumerate((1.5, 1.7, 1.3, 0.9, 0.7, 0.85)):
            self.polygon([(x, y), corners[i], corners[(i + 1) % 6]], shaded(code, light))

    def crown(self, code, jewel):
        """Draws a crown on the upper edge of the shield."""
        points = [(58, 44), (52, 14), (87, 27), (120, 2), (153, 27), (188, 14), (182, 44)]
        self.polygon(points, shaded(code, 0.55))
        self.polygon([(120 + (x - 120) * 0.93, 26 + (y - 26) * 0.8) for x, y in points], shaded(code, 1.25))
        for x, y, size in ((52, 14, 7), (188, 14, 7), (120, 9, 9)):
            self.gem(x, y, size, jewel)

    def finished(self):
        """Returns the finished picture, lit from above and with a soft diagonal reflection."""
        picture = self.picture()
        x, y = places(240, 240)
        along = (x + 0.55 * y) / 240
        shine = 0.16 * smoothstep(0.44, 0.47, along) * (1 - smoothstep(0.66, 0.69, along))
        picture[..., :3] *= (1.08 - 0.26 * y / 240)[..., None]
        picture[..., :3] += (1 - picture[..., :3]) * shine[..., None]
        return np.clip(picture, 0, 1)


def wood():
    crest = Crest()
    crest.rim("8A5228", 0.8)
    inside = crest.field("C98A4B", 0.8)
    for x in (74, 105, 136, 167):  # the gaps between the planks of the wooden shield
        ends = [y for across, y in inside if abs(across - x) < 3]
        crest.polygon([(x - 1.5, min(ends)), (x + 1.5, min(ends)), (x + 1.5, max(ends)), (x - 1.5, max(ends))],
                      shaded("7A4520", 1))
    crest.studs("A9B4C8", 4, 0.89, 9)
    return crest


def bronze():
    crest = Crest()
    crest.rim("E08A48", 0.79)
    crest.field("9C4A22", 0.79)
    crest.studs("F0A868", 6, 0.89)
    return crest


def silver():
    crest = Crest()
    crest.rim("CFDBF0", 0.78, facets=32)
    crest.field("8FA6D2", 0.78)
    crest.studs("E4ECFA", 8, 0.88)
    return crest


def gold():
    crest = Crest(0.9)
    crest.crown("FFC02E", "F7583F")
    crest.rim("FFBE2B", 0.75, facets=32)
    crest.field("C4381F", 0.75)
    crest.studs("FFE08A", 10, 0.87)
    return crest


def diamond():
    crest = Crest(0.9)
    crest.crown("8FE9FF", "B26BFF")
    crest.rim("7FDCFF", 0.74, facets=40)
    crest.field("4A36C8", 0.74)
    for x, y in crest.around(12, 0.865):
        crest.gem(x, y, 10, "C58CFF")
    return crest


# The positions and sizes of the stars on a league's shield, for one, two or three stars.
STARS = {1: [(120, 112, 126)], 2: [(88, 112, 80), (152, 112, 80)], 3: [(120, 78, 70), (86, 128, 70), (154, 128, 70)]}


def league(shield, sign, stars):
    """Draws a league's shield with the given number of signs, usually stars. The sign is a picture."""
    crest = shield()
    result = crest.finished()
    for x, y, size in STARS[stars]:
        size = round(size * crest.size * 0.97)
        x, y = (120 + (x - 120) * crest.size - size / 2, 121 + (y - 121) * crest.size + 113 * (1 - crest.size) - size / 2)
        place = np.s_[round(y) : round(y) + size, round(x) : round(x) + size]
        seen = np.asarray(sign.resize((size, size), Image.LANCZOS), np.float32) / 255
        result[place][..., :3] += seen[..., 3:] * (seen[..., :3] - result[place][..., :3])
    return result


# For each league's picture: its shield, the code of the emoji on it, and how often the emoji appears.
LEAGUES = {
    "Beginner": (wood, "1f3be", 1),
    **{f"Rookie{step}": (bronze, "2b50", step) for step in (1, 2, 3)},
    **{f"Junior{step}": (silver, "2b50", step) for step in (1, 2, 3)},
    **{f"Challenger{step}": (gold, "2b50", step) for step in (1, 2, 3)},
    **{f"Master{step}": (diamond, "2b50", step) for step in (1, 2)},
    "GrandSlam": (diamond, "1f3c6", 1),
}
