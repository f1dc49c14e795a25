"""How the characters stand on cards, in selections and before a match. Each of them has a pose of their own."""

from movement import Clip, but, plus
from posing import pose

# The usual stance: the weight on one leg, the racket lowered, and a fist raised.
EASY = pose(hips=(0.045, -0.055, 0), hips_turn=(2, 6, 4), chest=(0, -6, -5), gaze=(0, -2, 3),
            r_hand=(0.43, 0.98, 0.12), l_hand=(-0.17, 1.42, 0.35),
            racket=(0.27, -0.86, 0.42), face=(0.8, 0.3, 0.6), r_elbow=(0.8, 0.2, -0.7),
            l_elbow=(-0.8, -1.0, 0.1), r_foot=(0.27, 0.08, -0.02),
            l_foot=(-0.31, 0.08, 0.06), r_foot_turn=(0, 14), l_foot_turn=(0, -24), l_roll=40, brows=2)


def standing(name, told, blinks=(1.9,), **breath):
    """Returns a clip of a player who breathes but otherwise stands still."""
    moved = dict(chest=(-2.5, 1, 0), r_hand=(0, 0.012, 0), l_hand=(0, 0.012, 0), hips=(0, 0.006, 0)) | breath
    return Clip(name, [(0, told), (1.6, plus(told, **moved)), (3.2, told)], loop=True, blinks=blinks)


def all_clips():
    # The usual pose on cards: a narrow stance with the racket upright and the free hand on the hip.
    card = but(EASY, r_hand=(0.40, 1.30, 0.24), racket=(0.16, 0.96, -0.14), face=(0.3, 0, 1),
               r_elbow=(0.5, -1, -0.2), l_hand=(-0.27, 1.02, 0.10), l_elbow=(-1, 0.1, -0.5),
               hips=(0.02, -0.03, 0), l_foot=(-0.20, 0.08, 0.05), r_foot=(0.17, 0.08, -0.02), gaze=(-2, 0, 4))
    yield standing("Card", card)
    yield standing("CardAlma", but(EASY, r_hand=(0.38, 0.99, 0.14), racket=(0.10, -0.88, 0.46)))
    # Bruno rests the racket on his shoulder.
    yield standing("CardBruno", but(card, r_hand=(0.30, 1.36, 0.26), racket=(0.34, 0.62, -0.70),
                                    face=(0.2, 0.7, 0.7), r_elbow=(0.9, -0.8, 0.2), gaze=(-5, -4, -3),
                                    r_foot=(0.26, 0.08, -0.02), l_foot=(-0.26, 0.08, 0.05), brows=-4))
    # Chiara twirls the racket.
    twirl = but(card, r_hand=(0.33, 1.40, 0.34), racket=(0.09, 0.98, 0.12), face=(0.5, 0, 0.9), r_open=0.3,
                l_hand=(-0.40, 1.06, 0.20), l_elbow=(-0.8, -0.6, -0.5), l_open=0.8, l_roll=60,
                hips=(-0.05, -0.03, 0), hips_turn=(0, -6, -6), chest=(-2, 6, 9), gaze=(-2, -2, 6),
                l_foot=(-0.15, 0.08, 0.0), r_foot=(0.17, 0.13, 0.10), r_foot_turn=(30, 16))
    yield standing("CardChiara", twirl)
    # Dario juggles. The balls are added when his pictures are taken.
    juggle = but(card, r_hand=(0.31, 1.08, 0.30), racket=(-0.26, 0.34, 0.90), face=(0, 0.95, -0.35),
                 r_elbow=(0.6, -1, -0.3), l_hand=(-0.36, 1.16, 0.36), l_elbow=(-0.6, -1, -0.3), l_open=0.5, l_roll=-95,
                 gaze=(-9, -4, 4), brows=8, r_foot=(0.20, 0.08, -0.02))
    yield standing("CardDario", juggle)
    # Emi crouches, ready to jump for the ball.
    crouch = pose(hips=(0, -0.22, -0.08), hips_turn=(22, 8, 0), chest=(14, -6, 0), gaze=(-2, -2, 4),
                  r_hand=(0.26, 0.98, 0.46), l_hand=(-0.10, 1.06, 0.44), both=1, racket=(-0.55, 0.62, 0.55),
                  face=(0.5, 0.1, 0.9), r_foot=(0.31, 0.08, -0.02), l_foot=(-0.31, 0.08, 0.04),
                  r_knee=(0.5, 0, 1), l_knee=(-0.5, 0, 1), r_foot_turn=(0, 24), l_foot_turn=(0, -24), brows=-6)
    yield standing("CardEmi", crouch, hips=(0, 0.014, 0))
    # Farid folds his arms over the racket.
    folded = but(card, r_hand=(-0.13, 1.25, 0.27), racket=(-0.42, 0.88, 0.16), face=(0.2, -0.1, 1),
                 r_elbow=(0.9, -0.7, 0.4), l_hand=(0.15, 1.17, 0.25), l_elbow=(-0.9, -0.7, 0.4), l_roll=0,
                 hips=(0, -0.01, 0), hips_turn=(-2, 0, 0), chest=(-5, 0, 0), gaze=(-5, 0, -3),
                 r_foot=(0.21, 0.08, 0), l_foot=(-0.21, 0.08, 0.02), brows=-3)
    yield standing("CardFarid", folded)

    # Lifting, with the barbell just below the chin.
    yield standing("Lift", pose(hips=(0, -0.16, -0.04), hips_turn=(4, 0, 0), chest=(-4, 0, 0), gaze=(-6, 0, 0),
                                r_hand=(0.33, 1.24, 0.26), l_hand=(-0.33, 1.24, 0.26), racket=(-1, 0, 0), face=(0, 1, 0.3),
                                r_elbow=(0.5, -1, 0.2), l_elbow=(-0.5, -1, 0.2), r_foot=(0.30, 0.08, 0), l_foot=(-0.30, 0.08, 0),
                                r_foot_turn=(0, 28), l_foot_turn=(0, -28), r_knee=(0.6, 0, 1), l_knee=(-0.6, 0, 1)))
    # Climbing a cliff straight ahead, with the face turned to the camera.
    yield standing("Climb", pose(hips=(0, 0.06, -0.12), hips_turn=(4, 10, 0), chest=(-4, 8, 0), gaze=(-4, 70, 4),
                                 r_hand=(0.24, 1.62, 0.22), l_hand=(-0.26, 1.88, 0.24), r_foot=(0.22, 0.52, 0.16),
                                 l_foot=(-0.16, 0.24, 0.10), r_foot_turn=(20, 20), l_foot_turn=(30, -10),
                                 r_knee=(0.6, 0, 1), l_knee=(-0.5, 0, 1)))
