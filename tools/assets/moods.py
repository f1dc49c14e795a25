"""Clips of celebrations and disappointment, and of what players do in the hub and while they wait to serve."""

from movement import Clip, STAND, but, lerp, plus
from posing import pose
from stances import EASY

WIDE = dict(r_foot=(0.26, 0.08, 0), l_foot=(-0.26, 0.08, 0.04))
UPRIGHT = dict(hips_turn=(-3, 0, 0), chest=(-5, 0, 0), gaze=(-8, 0, 0), r_foot=(0.18, 0.08, 0),
               l_foot=(-0.18, 0.08, 0.04))

CROUCH = pose(hips=(0, -0.24, 0), hips_turn=(14, 0, 0), r_hand=(0.40, 1.0, 0.22), l_hand=(-0.40, 1.0, 0.22),
              racket=(0.2, 0.7, 0.6), **WIDE)
BOTH_UP = pose(r_hand=(0.44, 1.94, 0.10), l_hand=(-0.44, 1.94, 0.10), racket=(0.25, 0.95, 0.1),
               hips=(0, 0, 0), l_open=0, brows=6, **UPRIGHT)
JUMP = plus(BOTH_UP, hips=(0, 0.34, 0), r_foot=(0.06, 0.32, -0.14), l_foot=(-0.06, 0.28, -0.04),
            r_hand=(0, 0.34, 0), l_hand=(0, 0.34, 0),
            r_foot_turn=(40, 0), l_foot_turn=(40, 0))
FIST = pose(hips=(0, -0.13, 0), hips_turn=(10, -10, 0), chest=(12, -12, 0), gaze=(2, 0, 0),
            r_hand=(0.40, 1.00, 0.10), l_hand=(-0.30, 1.36, 0.38),
            racket=(0.25, -0.45, 0.85), l_elbow=(-0.9, -0.7, 0.1), brows=-8, **WIDE)
PUMPED = plus(FIST, l_hand=(0, -0.20, 0.02), hips=(0, -0.06, 0), chest=(5, 0, 0))
# The pose of a champion: racket and fist beside the head, knees apart.
CHAMPION = pose(hips=(0, -0.13, 0), hips_turn=(2, 0, 0), chest=(-2, 0, 0), gaze=(-4, 0, 0),
                r_hand=(0.50, 1.50, 0.16), l_hand=(-0.50, 1.50, 0.16),
                racket=(0.18, 0.95, 0.05), face=(0.2, 0, 1), r_elbow=(0.6, -0.9, -0.1),
                l_elbow=(-0.6, -0.9, -0.1), brows=6,
                r_foot=(0.30, 0.08, 0), l_foot=(-0.30, 0.08, 0), r_knee=(0.45, 0, 1), l_knee=(-0.45, 0, 1))
HANGING = pose(hips=(0, -0.04, 0), hips_turn=(5, 0, 0), chest=(20, 0, 0), gaze=(34, 0, 0),
               r_hand=(0.27, 0.80, 0.20), l_hand=(-0.27, 0.80, 0.20),
               racket=(0.0, -0.95, 0.22), face=(1, 0, 0), r_elbow=(0.8, 0, -0.6), l_elbow=(-0.8, 0, -0.6),
               r_foot=(0.13, 0.08, 0), l_foot=(-0.13, 0.08, 0.04),
               brows=16)


def celebrations():
    """Celebrations after a point. They last until the score is shown: a burst of joy, then a greeting to the stands."""
    smiling = [(0, "smile"), (0.25, "laugh"), (0.9, "smile"), (1.4, "laugh")]
    high = pose(hips=(0.03, -0.04, 0), hips_turn=(0, -12, 0), chest=(-4, -12, 3), gaze=(-10, 0, 0), brows=6,
                r_hand=(0.44, 1.92, 0.16), l_hand=(-0.36, 1.00, 0.08), racket=(0.12, 0.98, 0.1),
                r_foot=(0.2, 0.08, 0), l_foot=(-0.2, 0.08, 0.1))
    lower = plus(high, r_hand=(0, -0.10, 0), hips=(0, -0.03, 0))
    wide = pose(hips=(0, -0.06, 0.02), hips_turn=(-4, 0, 0), chest=(-8, 0, 0), gaze=(-12, 0, 0), brows=8,
                r_hand=(0.66, 1.36, 0.14), l_hand=(-0.66, 1.36, 0.14), racket=(0.80, 0.55, 0.1),
                r_elbow=(0, -1, -0.4), l_elbow=(0, -1, -0.4), l_open=1, l_roll=70, **WIDE)
    wider = plus(wide, r_hand=(0, 0.08, 0), l_hand=(0, 0.08, 0), hips=(0, 0.03, 0))
    greeting = [(1.15, lower), (1.4, high), (1.65, lower), (1.9, high), (2.3, STAND)]
    yield Clip("CelebrateFist", [(0, STAND), (0.22, FIST), (0.40, PUMPED), (0.56, FIST), (0.72, PUMPED), *greeting],
               face=[(0, "smile"), (0.2, "shout"), (0.8, "smile"), (1.3, "laugh")])
    yield Clip("CelebrateJump", [(0, STAND), (0.2, CROUCH), (0.48, JUMP), (0.76, CROUCH), (1.15, FIST),
                                 (1.35, PUMPED), (1.55, FIST), (1.75, PUMPED), (2.3, STAND)],
               face=smiling)
    yield Clip("CelebrateRacket", [(0, STAND), (0.3, high), (0.55, lower), (0.8, high), (1.15, FIST), (1.35, PUMPED),
                                   (1.55, FIST), (1.75, PUMPED), (2.3, STAND)], face=smiling)
    yield Clip("CelebrateArms", [(0, STAND), (0.3, wide), (0.6, wider), (0.8, wide), *greeting], face=smiling)

    up = plus(CHAMPION, r_hand=(0, 0.12, 0), l_hand=(0, 0.12, 0), hips=(0, 0.07, 0))
    yield Clip("Victory", [(0, CHAMPION), (0.35, up), (0.7, CHAMPION), (1.05, plus(up, gaze=(0, 12, 0))),
                           (1.4, CHAMPION)], loop=True)
    yield Clip("VictoryJump", [(0, CROUCH), (0.3, JUMP), (0.6, CROUCH), (0.95, BOTH_UP),
                               (1.5, plus(BOTH_UP, gaze=(0, 14, 0), hips=(0, -0.04, 0))),
                               (2.0, plus(BOTH_UP, gaze=(0, -14, 0))), (2.4, CROUCH)], loop=True,
               face="laugh")


def disappointment():
    """Disappointment after a point. The player's head hangs for as long as the point is shown."""
    shake = [(0.5, HANGING), (0.9, plus(HANGING, gaze=(-4, 20, 0))), (1.3, plus(HANGING, gaze=(-4, -20, 0))),
             (1.7, HANGING)]
    sad = [(0, "calm"), (0.15, "sad")]
    yield Clip("Bummer", [(0, STAND), *shake, (2.3, plus(HANGING, chest=(-2, 0, 0)))], face=sad)
    knees = pose(hips=(0, -0.20, -0.08), hips_turn=(30, 0, 0), chest=(24, 0, 0), gaze=(48, 0, 0),
                 r_hand=(0.26, 0.68, 0.24), l_hand=(-0.26, 0.68, 0.24),
                 racket=(-0.1, -0.55, 0.85), r_elbow=(1, 0.2, -0.2), l_elbow=(-1, 0.2, -0.2), brows=16,
                 **WIDE)
    yield Clip("BummerKnees", [(0, STAND), (0.45, knees), (1.0, plus(knees, hips=(0, -0.02, 0))),
                               (1.7, knees), (2.3, HANGING)], face=sad)
    hands = pose(hips=(0, -0.02, 0), hips_turn=(-4, 0, 0), chest=(-8, 0, 0), gaze=(-16, 0, 0),
                 r_hand=(0.42, 1.40, 0.18), l_hand=(-0.42, 1.40, 0.18),
                 racket=(0.55, 0.80, 0.1), r_elbow=(0.4, -1, -0.3), l_elbow=(-0.4, -1, -0.3), l_open=1,
                 l_roll=80, brows=16, r_foot=(0.16, 0.08, 0), l_foot=(-0.16, 0.08, 0.04))
    asking = plus(hands, r_hand=(0, -0.06, 0.04), l_hand=(0, -0.06, 0.04))
    yield Clip("BummerWhy", [(0, STAND), (0.35, hands), (0.9, asking), (1.4, HANGING), (2.3, plus(HANGING, chest=(-2, 0, 0)))],
               face=sad)
    yield Clip("Defeat", [(0, HANGING), (1.5, plus(HANGING, chest=(-2, 0, 0), gaze=(-2, 6, 0))),
                          (3.0, HANGING), (4.5, plus(HANGING, chest=(-2, 0, 0), gaze=(-2, -6, 0))),
                          (6.0, HANGING)], loop=True, face="sad", blinks=(1.2, 4.0))


def given_up():
    """Gestures of a player who can't reach the ball: it's on the racket's side, on the other side, or already past."""
    sad = [(0, "calm"), (0.35, "sad")]
    right = pose(hips=(0.06, -0.10, 0), hips_turn=(6, 20, 4), chest=(4, 14, 2), gaze=(8, 42, 0),
                 r_hand=(0.60, 1.08, 0.20), l_hand=(-0.30, 0.94, 0.12),
                 racket=(0.92, -0.2, 0.2), brows=12, **WIDE)
    left = pose(hips=(-0.06, -0.10, 0), hips_turn=(6, -20, -4), chest=(4, -14, -2), gaze=(8, -42, 0),
                r_hand=(-0.16, 1.06, 0.46), l_hand=(-0.46, 0.94, 0.10),
                racket=(-0.95, -0.1, 0.2), brows=12, **WIDE)
    rest = lerp(STAND, HANGING, 0.75)
    yield Clip("GiveUpForehand", [(0, STAND), (0.28, right), (0.75, plus(right, r_hand=(-0.08, -0.12, 0))),
                                  (1.5, but(rest, gaze=(14, 30, 0)))], face=sad)
    yield Clip("GiveUpBackhand", [(0, STAND), (0.28, left), (0.75, plus(left, r_hand=(0.08, -0.12, 0))),
                                  (1.5, but(rest, gaze=(14, -30, 0)))], face=sad)
    past = pose(hips=(0.0, -0.10, 0), hips_turn=(2, 34, 0), chest=(0, 30, 0), gaze=(6, 100, 0),
                r_hand=(0.46, 0.98, -0.08), l_hand=(-0.14, 1.06, 0.34),
                racket=(0.5, -0.5, -0.3), brows=12, r_foot=(0.24, 0.08, -0.04), l_foot=(-0.24, 0.08, 0.06),
                r_foot_turn=(0, 30), l_foot_turn=(12, 16))
    yield Clip("FlyBy", [(0, STAND), (0.22, past), (0.8, plus(past, gaze=(6, 6, 0))), (1.5, rest)], face=sad)


def bouncing():
    bend = pose(hips=(0.0, -0.10, 0), hips_turn=(18, 42, 0), chest=(14, 6, 0), gaze=(30, 10, 0),
                r_hand=(0.28, 1.00, 0.34), l_hand=(0.00, 0.96, 0.48),
                racket=(0.35, 0.35, 0.85), r_foot=(0.14, 0.08, -0.18), l_foot=(-0.14, 0.08, 0.16),
                r_foot_turn=(0, 75), l_foot_turn=(0, 45), l_roll=-75, l_open=0.6)
    press = plus(bend, l_hand=(0, -0.16, 0.02), hips=(0, -0.03, 0), l_open=(0.4))
    yield Clip("ServeBounce", [(0, bend), (0.25, press), (0.50, plus(press, l_hand=(0, 0.05, 0))),
                               (0.7, plus(bend, l_hand=(0, -0.03, 0))), (1.05, bend)], loop=True,
               events=[(0.25, "LeaveHand"), (0.58, "BackToHand"), (0.64, "Bounce")], face="calm",
               blinks=(0.9,))


def hub():
    """How the player stands in the hub, seen up close and for a long time: the weight on one leg, the racket lowered,
    and a fist raised."""
    easy = EASY
    breath = plus(easy, chest=(-2.5, 1, 0), r_hand=(0.005, 0.014, 0), l_hand=(0, 0.018, 0.004),
                  hips=(0, 0.006, 0))
    other = but(plus(easy, hips=(-0.07, 0.004, 0), hips_turn=(0, -4, -7), chest=(0, 4, 9)), gaze=(0, 10, -3))
    yield Clip("HubIdle", [(0, easy), (1.3, breath), (2.6, easy), (3.9, breath),
                           (5.0, plus(easy, gaze=(0, -8, 0))), (6.2, other),
                           (7.5, plus(other, chest=(-2.5, 0, 0))),
                           (8.8, other), (10.0, easy)], loop=True, blinks=(1.1, 3.2, 5.4, 5.7, 8.1))
    wave = but(easy, l_hand=(-0.39, 1.68, 0.24), l_elbow=(-0.5, -1, -0.2), l_open=1, l_roll=10,
               gaze=(-3, 0, -5), brows=8)
    left, right = plus(wave, l_hand=(0.05, 0, 0)), plus(wave, l_hand=(-0.09, -0.03, 0))
    yield Clip("HubWave", [(0, easy), (0.35, wave), (0.58, right), (0.81, left), (1.04, right), (1.27, left),
                           (1.75, easy)], face=[(0, "smile"), (0.3, "laugh"), (1.3, "smile")])
    up = but(easy, r_hand=(0.52, 1.46, 0.24), racket=(0.20, 0.95, 0.1), l_hand=(-0.46, 1.42, 0.26),
             hips=(0, -0.12, 0), gaze=(-4, 0, 0), brows=6)
    higher = plus(up, r_hand=(0, 0.12, 0), l_hand=(0, 0.14, 0), hips=(0, 0.08, 0))
    yield Clip("Taunt", [(0, easy), (0.35, up), (0.6, higher), (0.85, up), (1.1, higher), (1.35, up),
                         (1.9, easy)],
               face=[(0, "smile"), (0.25, "shout"), (1.3, "smile")])
    yield from pastimes(easy)


def pastimes(easy):
    """What an idle player does in the hub. Curves in the clips move the ball and spin the racket."""
    flat = but(easy, r_hand=(0.32, 1.10, 0.34), racket=(-0.62, 0.06, 0.78), face=(0, 1, 0), r_elbow=(0.9, -0.5, -0.4),
               l_hand=(-0.24, 1.22, 0.40), l_elbow=(-0.9, -0.7, 0), l_open=0.7, l_roll=60, hips=(0.02, -0.09, 0),
               gaze=(16, -6, 0), brows=4)
    low, high = plus(flat, r_hand=(0, -0.05, 0), hips=(0, -0.015, 0)), plus(flat, r_hand=(0, 0.04, 0))
    bounces = (0.95, 1.40, 1.85, 2.30)
    keys = [(0, easy), (0.45, flat)]
    for time in bounces:
        keys += [(time - 0.13, low), (time, high)]
    look = plus(flat, gaze=(-18, 0, 0), l_hand=(0, 0.22, 0))
    keys += [(2.65, look), (3.05, plus(flat, l_hand=(0, 0.06, 0))), (3.7, easy)]
    rise = [[0, 0]]
    for start, end in zip((0.5, *bounces), (*bounces, 3.05)):
        height = 9.81 / 8 * (end - start) ** 2
        rise += [[round(start + (end - start) * i / 8, 3), round(4 * height * i / 8 * (1 - i / 8), 3)] for i in range(9)]
    yield Clip("HubBounce", keys, face=[(0, "smile"), (2.4, "laugh"), (3.3, "smile")],
               curves={"BallSize": [[0, 0], [0.3, 0], [0.4, 1], [3.2, 1], [3.35, 0]], "BallRise": rise,
                       "BallOnRacket": [[0, 0], [0.5, 0], [bounces[0], 1], [bounces[-1], 1], [3.05, 0]]})
    twirl = but(easy, r_hand=(0.36, 1.24, 0.36), racket=(-0.12, 0.96, 0.26), face=(0.3, 0, 1), r_elbow=(0.7, -1, -0.2),
                gaze=(0, 14, 0), hips=(0.03, -0.07, 0), brows=6)
    yield Clip("HubTwirl", [(0, easy), (0.45, twirl), (1.0, plus(twirl, r_hand=(0, 0.04, 0))), (1.7, twirl), (2.3, easy)],
               face=[(0, "smile"), (0.9, "laugh"), (1.8, "smile")],
               curves={"RacketTurn": [[0, 0], [0.45, 0], [0.6, 40], [1.55, 1040], [1.75, 1080], [1.75, 0]]})


def refereeing():
    ready = pose(hips=(0, -0.16, -0.06), hips_turn=(30, 0, 0), chest=(20, 0, 0), gaze=(10, 0, 0),
                 r_hand=(0.22, 0.70, 0.26), l_hand=(-0.22, 0.70, 0.26),
                 r_elbow=(1, 0.2, -0.2), l_elbow=(-1, 0.2, -0.2), r_foot=(0.22, 0.08, 0),
                 l_foot=(-0.22, 0.08, 0))
    yield Clip("RefereeReady", [(0, ready), (1.4, plus(ready, hips=(0, -0.012, 0))), (2.8, ready)], loop=True,
               face="calm", blinks=(1.1,))
    stand = pose(hips=(0, 0, 0), hips_turn=(0, 0, 0), chest=(-2, 0, 0), gaze=(0, 0, 0),
                 r_hand=(0.13, 1.00, -0.20), l_hand=(-0.13, 1.00, -0.20),
                 r_elbow=(1, 0, -0.6), l_elbow=(-1, 0, -0.6), r_foot=(0.14, 0.08, 0), l_foot=(-0.14, 0.08, 0))
    yield Clip("RefereeStanding", [(0, stand), (1.8, plus(stand, chest=(-2, 0, 0))), (3.6, stand)], loop=True,
               face="calm", blinks=(2.0,))
    out = but(stand, r_hand=(0.72, 1.50, 0.05), r_elbow=(0, -1, -0.3), r_open=1, l_hand=(-0.30, 0.92, 0.02),
              racket=(0, 0.2, 1), face=(0, 1, 0))
    yield Clip("RefereeOut", [(0, stand), (0.16, plus(out, r_hand=(0, 0.05, 0))), (0.3, out), (1.2, out)],
               face=[(0, "shout"), (0.6, "calm")])


def all_clips():
    for part in (celebrations, disappointment, given_up, bouncing, hub, refereeing):
        yield from part()
