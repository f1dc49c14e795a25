"""Clips of the strokes. Players hit the ball 0.7 m beside them and 0.2 m in front of them, mostly low, and serves above
the head.

assets/gameplay/AnimationMetadata.json says how long each clip takes and when it hits the ball. Matches are computed
with the same file."""

import json
import re

from model_file import ASSETS
from movement import Clip, STAND, but, lerp, plus
from posing import pose

# Each stroke has four poses: the end of the backswing, the contact with the ball, the follow-through, and the end.
FOREHAND = {
    "back": pose(hips=(0.06, -0.17, -0.04), hips_turn=(8, 52, 3), chest=(8, 40, 0), gaze=(4, 4, 0),
                 r_hand=(0.50, 1.24, -0.40), l_hand=(0.20, 1.22, 0.46), racket=(0.30, 0.72, -0.62),
                 face=(0.5, -0.7, -0.55),
                 r_elbow=(0.8, 0.1, -0.7), l_elbow=(-0.4, -0.8, 0.2), r_foot=(0.32, 0.08, -0.18),
                 l_foot=(-0.26, 0.08, 0.22),
                 r_foot_turn=(0, 55), l_foot_turn=(0, 25), l_open=0.8),
    "hit": pose(hips=(-0.02, -0.15, 0.07), hips_turn=(6, 2, 0), chest=(8, 4, 3), gaze=(8, 20, 0),
                r_hand=(0.38, 0.86, 0.16), l_hand=(-0.26, 1.14, 0.20), racket=(0.88, -0.44, 0.16),
                face=(-0.15, 0.1, 1),
                r_elbow=(0.4, -0.9, -0.4), l_elbow=(-0.9, -0.5, -0.2), r_foot=(0.28, 0.14, -0.16),
                l_foot=(-0.26, 0.08, 0.26),
                r_foot_turn=(34, 30), l_foot_turn=(0, 5), l_open=0.5),
    "through": pose(hips=(-0.05, -0.11, 0.11), hips_turn=(5, -26, -1), chest=(6, -24, -2), gaze=(5, 8, 0),
                    r_hand=(0.16, 1.34, 0.58), l_hand=(-0.34, 1.20, 0.16), racket=(0.20, 0.86, 0.46),
                    face=(-0.75, 0.1, 0.6),
                    r_elbow=(0.9, -0.2, 0.2), l_elbow=(-1, -0.5, -0.3), r_foot=(0.22, 0.17, -0.12),
                    l_foot=(-0.24, 0.08, 0.27),
                    r_foot_turn=(48, 8), l_foot_turn=(0, -8), l_open=0.3),
    "end": pose(hips=(-0.07, -0.11, 0.11), hips_turn=(5, -40, -2), chest=(6, -36, -4), gaze=(4, 0, 0),
                r_hand=(-0.27, 1.38, 0.36), l_hand=(-0.40, 1.16, 0.02), racket=(-0.66, 0.30, -0.62),
                face=(0.5, 0.8, -0.2),
                r_elbow=(0.9, 0.1, 0.6), l_elbow=(-1, -0.4, -0.5), r_foot=(0.18, 0.18, -0.06),
                l_foot=(-0.24, 0.08, 0.27),
                r_foot_turn=(52, -5), l_foot_turn=(0, -18)),
}
BACKHAND = {
    "back": pose(hips=(-0.06, -0.17, -0.04), hips_turn=(8, -54, -3), chest=(8, -44, 0), gaze=(4, -4, 0),
                 r_hand=(-0.44, 1.12, -0.14), l_hand=(-0.50, 1.14, -0.22), racket=(-0.42, 0.62, -0.66),
                 face=(0.8, -0.1, -0.6),
                 r_elbow=(0.3, -1, 0.5), l_elbow=(-0.6, -0.4, -0.8), r_foot=(0.24, 0.08, 0.24),
                 l_foot=(-0.32, 0.08, -0.18),
                 r_foot_turn=(0, -30), l_foot_turn=(0, -58), both=1),
    "hit": pose(hips=(0.02, -0.15, 0.07), hips_turn=(6, -14, 0), chest=(8, -16, -3), gaze=(8, -20, 0),
                r_hand=(-0.27, 0.85, 0.24), l_hand=(-0.36, 0.80, 0.24), racket=(-0.90, -0.43, 0.06),
                face=(0.1, 0.1, 1),
                r_elbow=(0.5, -0.9, 0.1), l_elbow=(-0.7, -0.9, -0.2), r_foot=(0.22, 0.08, 0.26),
                l_foot=(-0.28, 0.13, -0.16),
                r_foot_turn=(0, -8), l_foot_turn=(32, -32), both=1),
    "through": pose(hips=(0.04, -0.11, 0.11), hips_turn=(5, 14, 1), chest=(6, 14, 2), gaze=(5, -6, 0),
                    r_hand=(0.04, 1.28, 0.56), l_hand=(0.02, 1.34, 0.54), racket=(-0.22, 0.86, 0.44),
                    face=(0.75, 0.1, 0.6),
                    r_elbow=(0.9, -0.6, 0.0), l_elbow=(-0.8, -0.4, 0.2), r_foot=(0.23, 0.08, 0.27),
                    l_foot=(-0.22, 0.16, -0.12),
                    r_foot_turn=(0, 6), l_foot_turn=(46, -8), both=1),
    "end": pose(hips=(0.06, -0.11, 0.11), hips_turn=(5, 32, 2), chest=(6, 32, 4), gaze=(4, 0, 0),
                r_hand=(0.34, 1.34, 0.30), l_hand=(0.28, 1.36, 0.34), racket=(0.62, 0.34, -0.62),
                face=(0.7, -0.6, 0.4),
                r_elbow=(1, -0.4, -0.2), l_elbow=(-0.2, -0.2, 1), r_foot=(0.23, 0.08, 0.27),
                l_foot=(-0.19, 0.17, -0.06),
                r_foot_turn=(0, 15), l_foot_turn=(50, 4), both=1),
}
# The poses of the serve. The free hand holds the ball until the toss.
SERVICE = {
    "start": pose(l_roll=115, hips=(0.02, -0.05, 0), hips_turn=(4, 50, 0), chest=(6, 10, 0), gaze=(8, 4, 0),
                  r_hand=(0.22, 1.04, 0.42),
                  l_hand=(0.08, 1.04, 0.46), racket=(-0.3, 0.35, 0.85), r_foot=(0.14, 0.08, -0.18),
                  l_foot=(-0.14, 0.08, 0.16),
                  r_foot_turn=(0, 75), l_foot_turn=(0, 45)),
    "toss": pose(l_roll=150, hips=(0.03, -0.09, 0.03), hips_turn=(0, 54, -3), chest=(-2, 18, -6),
                 gaze=(-18, 8, 0),
                 r_hand=(0.50, 0.94, -0.16),
                 l_hand=(-0.04, 1.52, 0.56), racket=(0.5, -0.35, -0.65), face=(0.6, 0.5, 0.2),
                 r_elbow=(0.7, 0, -0.9), l_elbow=(-0.6, -0.4, 0.3),
                 r_foot=(0.14, 0.08, -0.18), l_foot=(-0.14, 0.08, 0.16), r_foot_turn=(4, 75),
                 l_foot_turn=(0, 45), l_open=0.9),
    "back": pose(l_roll=150, hips=(0.03, -0.17, 0.07), hips_turn=(-6, 58, -6), chest=(-14, 26, -12),
                 gaze=(-34, 10, 0),
                 r_hand=(0.46, 1.50, -0.30), l_hand=(-0.12, 1.98, 0.40), racket=(0.04, 0.90, -0.20),
                 face=(-0.3, -0.2, -0.9),
                 r_elbow=(0.9, -0.3, -0.7), l_elbow=(-0.6, 0, 0.6), r_foot=(0.14, 0.10, -0.16),
                 l_foot=(-0.14, 0.08, 0.16),
                 r_foot_turn=(14, 75), l_foot_turn=(0, 45), l_open=0.7),
    "drop": pose(l_roll=90, hips=(-0.01, -0.02, 0.14), hips_turn=(0, 34, -8), chest=(-8, 14, -14),
                 gaze=(-34, 8, 0),
                 r_hand=(0.42, 1.66, -0.16), l_hand=(-0.22, 1.62, 0.44), racket=(0.12, -0.85, -0.52),
                 face=(-0.5, -0.5, 0.7),
                 r_elbow=(0.9, 0.5, 0.2), l_elbow=(-0.8, -0.2, 0.4), r_foot=(0.13, 0.18, -0.12),
                 l_foot=(-0.13, 0.13, 0.17),
                 r_foot_turn=(40, 50), l_foot_turn=(26, 25), l_open=0.4),
    "hit": pose(l_roll=20, hips=(-0.06, 0.12, 0.22), hips_turn=(10, 8, -8), chest=(6, 4, -12),
                gaze=(-26, 4, 0),
                r_hand=(0.20, 1.98, 0.20), l_hand=(-0.24, 1.22, 0.28), racket=(-0.12, 0.98, 0.14),
                face=(0, -0.2, 1),
                r_elbow=(1, 0, 0.1), l_elbow=(-0.8, -0.6, -0.2), r_foot=(0.12, 0.26, -0.10),
                l_foot=(-0.12, 0.20, 0.18),
                r_foot_turn=(55, 20), l_foot_turn=(45, 10)),
    "through": pose(hips=(-0.06, -0.04, 0.30), hips_turn=(20, -14, 0), chest=(18, -14, 0), gaze=(-4, 2, 0),
                    r_hand=(0.20, 1.32, 0.78), l_hand=(-0.26, 1.10, 0.26), racket=(0.10, 0.10, 0.98),
                    face=(0.1, -1, 0.1),
                    r_elbow=(0.9, 0, 0.4), l_elbow=(-0.9, -0.4, -0.3), r_foot=(0.14, 0.30, -0.20),
                    l_foot=(-0.13, 0.10, 0.34),
                    r_foot_turn=(66, 8), l_foot_turn=(6, 6)),
    "end": pose(hips=(-0.06, -0.16, 0.34), hips_turn=(24, -30, 0), chest=(20, -30, 0), gaze=(2, 0, 0),
                r_hand=(-0.30, 0.92, 0.60), l_hand=(-0.28, 1.12, 0.22), racket=(-0.60, -0.50, -0.35),
                face=(0.8, -0.4, -0.2),
                r_elbow=(0.7, 0, 0.8), l_elbow=(-1, -0.2, -0.4), r_foot=(0.16, 0.34, -0.20),
                l_foot=(-0.14, 0.08, 0.40),
                r_foot_turn=(70, 0), l_foot_turn=(0, 4)),
}


def volley(side):
    """A short punch in front of the body, with a firm wrist."""
    stroke = FOREHAND if side > 0 else BACKHAND
    ready = pose(hips=(0, -0.17, 0.03), r_hand=(0.16, 1.18, 0.42), l_hand=(-0.10, 1.2, 0.44),
                 racket=(-0.2, 0.9, 0.3))
    back = but(lerp(ready, stroke["back"], 0.5), r_hand=(0.50 * side - 0.02, 1.34, 0.16),
               racket=(0.42 * side, 0.88, -0.12), face=(-0.4 * side, 0, 1), both=0,
               l_hand=(-0.14, 1.24, 0.44))
    hit = but(lerp(ready, stroke["hit"], 0.85), r_hand=(0.44 * side, 1.10, 0.26), racket=(0.72 * side, 0.68,
                                                                                          0.10),
              face=(0, 0, 1), both=0,
              l_hand=(-0.26 if side > 0 else -0.30, 1.18, 0.30 if side > 0 else 0.02))
    end = plus(hit, r_hand=(-0.06 * side, -0.05, 0.10), hips=(0, -0.02, 0.05))
    return {"back": back, "hit": hit, "through": lerp(hit, end, 0.7), "end": end}


SMASH = {key: plus(told, hips=(0, -0.03, -0.06)) for key, told in SERVICE.items()}
SMASH["end"] = lerp(SERVICE["end"], STAND, 0.3)
FAMILIES = {"Smash": SMASH, "Service": SERVICE, "ForehandVolley": volley(1), "BackhandVolley": volley(-1),
            "Forehand": FOREHAND, "Backhand": BACKHAND}

# A weaker stroke ends before the racket has swung all the way round.
POWER = {"Weak": 0.55, "Medium": 0.85}
LOW = {"hips": (0, -0.20, 0), "r_hand": (0, -0.28, 0.04), "l_hand": (0, -0.20, 0), "chest": (12, 0, 0)}


def reach(side, far):
    """Returns the changes to a pose for a lunge onto the outer foot."""
    change = {"hips": (0.22 * side * far, -0.13 * far, 0.06), "r_hand": (0.20 * side * far, -0.04, 0.04),
              "l_hand": (0.06 * side, 0, -0.04),
              "hips_turn": (4, 0, 9 * side * far)}
    return change | ({"r_foot": (0.42 * far, 0, 0.22)} if side > 0 else {"l_foot": (-0.42 * far, 0, 0.22)})


def follow(side, way):
    """Returns the changes to the feet of a lunging player. Root motion carries the player on during the stroke, so the
    outer foot moves back in the clip to stay in place on the court. The other foot follows it."""
    outer, inner = ("r_foot", "l_foot") if side > 0 else ("l_foot", "r_foot")

    def step(share, up=0.0):
        return share * way * side, up, 0

    return {"hit": {inner: step(-0.10)},
            "through": {outer: step(-0.24, -0.06), inner: step(-0.24, 0.05)},
            "end": {outer: step(-0.30, -0.06), inner: step(0.08)},
            "after": {outer: step(-0.10), inner: step(0.04)}}


def family(name):
    return next(stroke for known, stroke in FAMILIES.items() if known in name)


def curves(name, length, contact=None):
    """Returns curves that say how far inverse kinematics may correct each hand. The dominant hand leads the racket to
    the ball. The other hand also holds the racket in most backhands."""
    both = "Backhand" in name and not any(word in name for word in ("Far", "Volley", "Smash", "Reach"))
    told = {"NonDominantHandIK": [[0, 1.0 if both else 0.0]]}
    if contact:
        left = length - contact
        if both:  # the free hand lets go of the racket before the stroke ends
            told["NonDominantHandIK"] = [[0, 1], [contact + left * 0.4, 1], [contact + left * 0.8, 0]]
        told["DominantHandIK"] = [[0, 0], [contact * 0.5, 0.6], [contact, 1], [contact + left * 0.5, 0]]
    return told


def prepare(name, length):
    stroke = family(name)
    if "Service" in name:
        return Clip(name, [(0, stroke["start"]), (length * 0.4, stroke["toss"]), (length, stroke["back"])],
                    curves=curves(name, length), face="calm")
    # An additional pose in the middle, so that the racket moves around the head and not through it.
    side = -1 if "Backhand" in name else 1
    middle = but(lerp(STAND, stroke["back"], 0.55), racket=(0.45 * side, 0.85, 0.25),
                 r_hand=(0.40, 1.18, 0.16) if side > 0 else (-0.14, 1.10, 0.42))
    return Clip(name, [(0, STAND), (length * 0.45, middle), (length, stroke["back"])],
                curves=curves(name, length), face="calm")


def swing(name, length, contact, way):
    stroke = family(name)
    side = -1 if "Backhand" in name else 1
    back, hit, through, end = (stroke[moment] for moment in ("back", "hit", "through", "end"))
    power = POWER.get(re.sub("^(Fore|Back)hand", "", name), 1.0)
    through, end = lerp(hit, through, 0.5 + power / 2), lerp(through, end, power)
    change = LOW if "Low" in name else {}
    if re.search("Far|Reach", name):
        change = reach(side, 1.25 if "SuperFar" in name else 1.0)
    if "Forward" in name:
        change = {"hips": (0, -0.04, 0.08), ("l_foot" if side > 0 else "r_foot"): (0, 0, 0.16)}
    if "Body" in name:
        change = {"r_hand": (0.16, 0.10, -0.06)}
    if "Stepback" in name:
        change = {"hips": (0, 0, -0.16), "hips_turn": (-12, 0, 0), "l_foot": (0, 0.14, 0.10)}
    if "SuperStrong" in name:  # the player jumps for this stroke
        change = {"hips": (0, 0.15, 0), "r_foot": (0, 0.17, 0), "l_foot": (0, 0.17, 0),
                  "r_hand": (0, 0.12, 0), "l_hand": (0, 0.12, 0)}
    single = {"both": 0} if "Far" in name else {}
    hit, through, end = (but(plus(told, **{key: [part * share for part in value] for key,
                                           value in change.items()}), **single)
                         for told, share in ((hit, 1.0), (through, 0.9), (end, 0.6)))
    after = lerp(end, STAND, 0.10)
    if re.search("Far|Reach", name):
        steps = follow(side, way)
        hit, through = plus(hit, **steps["hit"]), plus(through, **steps["through"])
        end, after = plus(end, **steps["end"]), plus(after, **steps["after"])
    left = length - contact
    keys = [(0, lerp(back, hit, 0.12) if "back" not in change else back), (contact, hit),
            (contact + left * 0.16, through), (contact + left * 0.40, end),
            (contact + left * 0.56, after), (length, STAND)]
    if "drop" in stroke:
        keys[0] = (0, stroke["drop"])
    loud = any(word in name for word in ("Strong", "Service", "Smash", "Far"))
    return Clip(name, keys, events=[(contact, "StrokeContactPoint")],
                curves=curves(name, length, contact),
                face=[(0, "shout" if loud else "calm"), (contact + left * 0.45, "calm")] if loud else "calm")


def read_metadata():
    text = (ASSETS / "gameplay" / "AnimationMetadata.json").read_text()
    text = re.sub(r"^\s*//.*$", "", text, flags=re.M)
    return json.loads(re.sub(r",(\s*[\]}])", r"\1", text))


def all_clips():
    metadata = read_metadata()
    for told in metadata["prepares"]:
        yield prepare(told["name"], told["prepareDuration"])
    for told in metadata["swings"]:
        yield swing(told["name"], told["strokeAnimationDuration"], told["strokeContactTime"],
                    told["rootMotion"][-1][1] / 100)
