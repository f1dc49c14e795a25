"""Hair, beards, headbands and caps."""

import numpy as np

import binding
from surface import balls, band, cut, ellipsoid, grown, join, outermost, oval, patch, polygonize, tube, union, without

BIND = binding.to("Head_JNT")
BAND = np.array([0, 1, 0.16]) / np.hypot(1, 0.16)  # the direction of a headband's axis; the band is higher at the back


def hair(figure, look, head, face):
    """Adds a character's hair and accessories. head is the centre of the head, and face its distance field."""
    scalp = grown(face, 0.016)
    # The layer of hair that covers the head from the forehead to the neck.
    shell = cut(scalp, head + [0, 0.060, 0.090], (0, -1.1, 1.0), 0.022)
    body = {"bun": bun, "short": short, "ponytail": ponytail, "curls": curls, "bob": bob, "fade": fade,
            "long": long}[look.hair](head, scalp, shell)
    # The hair below curls can be a coarser mesh, because the curls hide most of it.
    figure.form(body, "hair", 0.018 if look.hair == "curls" else 0.0135, BIND)
    if look.hair in ("curls", "fade"):
        add_curls(figure, head, body, everywhere=look.hair == "curls")
    for extra in look.extras:
        {"headband": headband, "visor": visor, "cap": cap, "beard": beard,
         "moustache": moustache}[extra](figure, look, head, face, union(scalp, body))


def at_front(field, head, x, y):
    return outermost(field, head + [[x, y, 0]], np.array([0, 0, 1.0]), 0.4)[0][0]


def sideburns(head):
    return union(*[tube(head + [0.150 * sign, 0.05, 0.045], head + [0.151 * sign, -0.045, 0.038], 0.017,
                        0.012) for sign in (-1, 1)])


def bun(head, scalp, shell):
    rolls = join(ellipsoid(head + [0.056, 0.144, 0.060], (0.066, 0.052, 0.074)),
                 ellipsoid(head + [-0.060, 0.136, 0.060], (0.062, 0.046, 0.070)),
                 soft=0.006)
    return join(join(shell, rolls, soft=0.015), ellipsoid(head + [0, 0.226, -0.045], (0.080, 0.078, 0.080)),
                sideburns(head), soft=0.02)


def short(head, scalp, shell):
    return join(shell, sideburns(head), soft=0.02)


def ponytail(head, scalp, shell):
    quiff = join(ellipsoid(head + [0.036, 0.160, 0.055], (0.080, 0.058, 0.076)),
                 ellipsoid(head + [-0.056, 0.150, 0.058], (0.066, 0.048, 0.072)),
                 soft=0.012)
    tail = join(tube(head + [0, 0.105, -0.135], head + [0, 0.115, -0.225], 0.034, 0.060),
                tube(head + [0, 0.115, -0.225], head + [0, 0.015, -0.262], 0.062, 0.056),
                tube(head + [0, 0.015, -0.262], head + [0, -0.150, -0.235], 0.056, 0.010), soft=0.05)
    return join(join(shell, quiff, soft=0.02), tail, soft=0.015)


def curls(head, scalp, shell):
    """Returns the hair below the curls, which is fuller above the headband."""
    crown = ellipsoid(head + [0, 0.045, -0.004], (0.166, 0.168, 0.168))
    return union(shell, cut(crown, head + [0, 0.124, 0], -BAND, 0.03))


def add_curls(figure, head, body, everywhere):
    """Adds curls as balls that are spread evenly over the hair, except on the headband. If everywhere isn't set, they
    are only above it."""
    numbers = np.arange(4000) + 0.5
    up, turn = 1 - 2 * numbers / 4000, numbers * np.pi * (1 + 5 ** 0.5)
    ways = np.stack([np.sqrt(1 - up * up) * np.cos(turn), up, np.sqrt(1 - up * up) * np.sin(turn)], -1)
    places, _ = outermost(body, head + [0, 0.05, 0] + ways * 0, ways, 0.4)
    above = (places - head - [0, 0.108, 0]) @ BAND
    places -= ways * np.where(above < 0, 0.014, 0)[:, None]  # puts the curls below the headband closer to the head
    behind = (places - head - [0, 0.070, 0.095]) @ [0, 0.74, -0.67]
    places = places[(above > 0.012) | (everywhere & (above < -0.012) & (behind > -0.022))]
    # Spread the curls evenly: move each of them to the middle of the points that are closer to it than to any other
    # curl, and repeat this.
    centers = places[::len(places) // (86 if everywhere else 34)]
    for _ in range(40):
        nearest = np.argmin([np.linalg.norm(places - center, axis=1) for center in centers], axis=0)
        centers = np.array([places[nearest == i].mean(axis=0) for i in range(len(centers))])

    radius = 0.037
    points, normals, triangles = polygonize(ellipsoid((0, 0, 0), (radius,) * 3), (-0.05,) * 3, (0.05,) * 3,
                                            0.0125 if figure.fine else 0.031)
    for i, center in enumerate(centers):  # leave out points that are hidden inside other curls
        free = union(body, balls(np.delete(centers, i, 0), radius))(points + center) > 0
        used, seen = np.unique(triangles[free[triangles].any(axis=1)], return_inverse=True)
        figure.add((points[used] + center, normals[used], seen.reshape(-1, 3)), "hair", BIND, small=False)
    figure.bodies.append(balls(centers, radius))


def bob(head, scalp, shell):
    """Chin-length hair with a fringe."""
    bell = ellipsoid(head + [0, -0.022, -0.012], (0.186, 0.200, 0.182))
    bell = cut(bell, head + [0, -0.118, 0], (0, -1, 0), 0.03)
    window = join(ellipsoid(head + [0, -0.105, 0.17], (0.130, 0.141, 0.20)), tube(head + [0, -0.24, 0.12],
                                                                                  head + [0, -0.12, 0.24],
                                                                                  0.125), soft=0.02)
    return without(bell, window, 0.045)


def fade(head, scalp, shell):
    """Short at the sides, with curls on top."""
    return join(curls(head, scalp, shell), sideburns(head), soft=0.02)


def long(head, scalp, shell):
    """Shoulder-length waves, parted at the side."""
    fringe = join(ellipsoid(head + [0.045, 0.142, 0.055], (0.080, 0.050, 0.074)),
                  ellipsoid(head + [-0.064, 0.130, 0.055], (0.062, 0.050, 0.070)), soft=0.02)
    fall = union(*[join(tube(head + [0.120 * sign, 0.0, -0.055], head + [0.150 * sign, -0.110, -0.045], 0.052,
                             0.052),
                        tube(head + [0.150 * sign, -0.110, -0.045], head + [0.125 * sign, -0.215, -0.040],
                             0.052, 0.020), soft=0.03) for sign in (-1, 1)])
    back = ellipsoid(head + [0, -0.075, -0.085], (0.150, 0.150, 0.095))
    return join(join(shell, fringe, soft=0.03), fall, back, soft=0.035)


def ring(figure, head, field, height, width, thick, place, slope=0.16):
    """Adds a band around the head, which is higher at the back."""
    sides = 44 if figure.fine else 20
    figure.trim(band(field, head + [0, height, 0], (0, 1, slope), width,
                     thick if figure.fine else thick + 0.003, sides, outside=True), place, BIND)


def headband(figure, look, head, face, body):
    scalp = grown(face, 0.017)
    field = scalp if look.hair == "curls" else union(scalp, sideburns(head))
    ring(figure, head, field, 0.108, 0.036, 0.016 if look.hair == "curls" else 0.010, "bands")


def visor(figure, look, head, face, body):
    ring(figure, head, grown(face, 0.017), 0.110, 0.036, 0.010, "bands")
    brim(figure, head, face, 0.092, "bands")


def brim(figure, head, face, height, place):
    """Adds a brim that shades the eyes."""
    middle = head + [0, height, 0.0]
    disc = ellipsoid(middle + [0, -0.010, 0.115], (0.144, 0.030, 0.135))
    thin = without(without(disc, ellipsoid(middle + [0, -0.036, 0.105], (0.155, 0.044, 0.145)), 0.012), face,
                   0.003)
    rounded = grown(cut(thin, middle + [0, 0, 0.07], (0, 0, -1), 0.004), 0.004)
    figure.form(rounded, place, 0.0055 if figure.fine else 0.006, BIND, shades=False)


def cap(figure, look, head, face, body):
    dome = join(grown(face, 0.030), ellipsoid(head + [0, 0.07, -0.01], (0.168, 0.145, 0.172)), soft=0.03)
    dome = cut(dome, head + [0, 0.074, 0], (0, -1, -0.12), 0.024)
    dome = join(dome, ellipsoid(head + [0, 0.212, -0.01], (0.018, 0.012, 0.018)), soft=0.01)
    figure.form(dome, "cap", 0.0135, BIND)
    brim(figure, head, grown(face, 0.015), 0.086, "cap")
    figure.trim(patch(dome, oval(0.072, 0.064), head + [0, 0.136, 0], (0, 0.25, 1), 0.003,
                      9 if figure.fine else 5, 9 if figure.fine else 5), "shirt",
                BIND)


def beard(figure, look, head, face, body):
    jaw = grown(face, 0.012)
    jaw = cut(jaw, head + [0, -0.048, 0], (0, 1, 0.10), 0.024)
    jaw = cut(jaw, head + [0, 0, 0.012], (0, 0.25, -1), 0.024)
    mouth = tube(head + [-0.026, -0.066, 0.05], head + [-0.026, -0.066, 0.4], 0.032)
    mouth = union(mouth, tube(head + [0.026, -0.066, 0.05], head + [0.026, -0.066, 0.4], 0.032),
                  tube(head + [0, -0.075, 0.05], head + [0, -0.075, 0.4], 0.034))
    figure.form(without(jaw, mouth, 0.02), "hair", 0.0105, BIND, shades=False)


def moustache(figure, look, head, face, body):
    lip = [at_front(face, head, x, y) + [0, 0, 0.003] for x, y in ((0.006, -0.041), (0.034, -0.046),
                                                                   (0.056, -0.036))]
    half = join(tube(lip[0], lip[1], 0.0125, 0.0115), tube(lip[1], lip[2], 0.0115, 0.005), soft=0.006)
    flip = np.array([-1, 1, 1])
    figure.form(join(half, lambda p: half(p * flip), soft=0.006), "hair", 0.0065 if figure.fine else 0.009,
                BIND, shades=False)
