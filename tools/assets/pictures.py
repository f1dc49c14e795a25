#!/usr/bin/python3
"""Generates the pictures for the screens from the emoji package, and adds shapes and toys that it lacks. Writes
assets/pictures."""

from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np
from PIL import Image

import crests
import flags
import image
import shapes
import toys
import worn
from equipment import RACKETS, SHOES

ROOT = Path(__file__).parents[2]
EMOJIS = ROOT / "tools/build/node_modules/@lobehub/fluent-emoji-3d/assets"
PICTURES = ROOT / "assets/pictures"

THINGS = """
    coin 1fa99   coins 1f4b0   gem 1f48e   trophy 1f3c6   star 2b50   pass 1f3ab   ticket 1f39f-fe0f   key 1f511
    purse 1f45b   card 1f4b3
    gift 1f381   first 1f947   second 1f948   third 1f949   medal 1f3c5   order 1f396-fe0f   crown 1f451   chest 1f9f0
    bag 1f392   box 1f4e6
    racket 1f3be   shoes 1f45f   shirt 1f455   cap 1f9e2   skins 1f3a8   cards 1f0cf
    serve 1f680   forehand 1f4aa   backhand 1f91b   volley 1f3af   speed 1f4a8   stamina 2764-fe0f   power 26a1
    spin 1f300   streak 1f525   guard 1f6e1-fe0f   burst 1f4a5
    shop 1f6cd-fe0f   club 1f3e0   stadium 1f3df-fe0f   target 1f3af   mail 1f4e9   mailbox 1f4ec
    friendship 1f91d   talk 1f4ac   news 1f514   film 1f3ac   replay 1f4fa   calendar 1f4c5
    alarm 23f0   stopwatch 23f1-fe0f   hourglass 231b   statistics 1f4ca   progress 1f4c8   lock 1f512   rules 1f4dc
    notice 1f4e3   flag 1f6a9   castle 1f3f0   garden 1f333   world 1f30d
    pagoda 1f3ef   statue 1f5fd   llama 1f999   giraffe 1f992   kangaroo 1f998
    settings 2699-fe0f   sounds 1f50a   music 1f3b5   language 1f310   region 1f4e1   graphics 1f3a8   edit 270f-fe0f
    warning 26a0-fe0f   help 2139-fe0f   search 1f50d   link 1f50c   code 1f9e9   address 1f4e7   question 2753
    phone 1f4f1   connection 1f4f6   barrier 1f6a7   forbidden 1f6ab   hand 1f446   bin 1f5d1-fe0f
    hundred 1f4af
"""

# Pictures that players without a photo can choose, and emblems for clubs. Each name is followed by the code of its
# emoji.
FACES = """
    fox 1f98a   lion 1f981   tiger 1f42f   shark 1f988   panda 1f43c   parrot 1f99c   frog 1f438   octopus 1f419
    wolf 1f43a   unicorn 1f984   bee 1f41d   dragon 1f432   penguin 1f427   bear 1f43b   rabbit 1f430   monkey 1f435
    eagle 1f985   ninja 1f977   astronaut 1f9d1-200d-1f680   robot 1f916   clover 1f340
"""

EMOTIONS = """
    laughing 1f602   cool 1f60e   angry 1f621   crying 1f62d   shocked 1f631   celebrating 1f973   starstruck 1f929
    thinking 1f914   loving 1f60d   snorting 1f624   hot 1f975   sleeping 1f634   relieved 1f62e-200d-1f4a8
    clapping 1f44f   thumbs-up 1f44d   waving 1f44b   thanking 1f64f
"""

# Pictures of cards that have no model on the court. Each name is followed by the code of its emoji.
ADVICE = """
    trainer-school 1f9d1-1f3fb-200d-1f3eb   trainer-academy 1f468-1f3fd-200d-1f3eb   trainer-olympia 1f469-1f3fe-200d-1f3eb
"""

# Regions without a flag in the package. Each is followed by the code of a country's emoji with the same flag.
SHARED_FLAGS = """
    bl 1f1eb-1f1f7   bq 1f1f3-1f1f1   mf 1f1eb-1f1f7   re 1f1eb-1f1f7   sj 1f1f3-1f1f4   td 1f1f7-1f1f4
"""

# For each card of a racket or of shoes: the model whose colours the card's picture gets.
RACKET_CARDS = {"racket-club": "RacketClub", "racket-cannon": "RacketCannon", "racket-feather": "RacketFeather",
                "racket-anvil": "RacketAnvil"}
SHOE_CARDS = {"shoes-canvas": "ShoesCanvas", "shoes-sprint": "ShoesSprint", "shoes-glide": "ShoesGlide"}


def emoji(code, size=240):
    # Pillow takes the transparency into account when it shrinks a picture, so that the edges don't get dark.
    return Image.open(EMOJIS / f"{code}.webp").convert("RGBA").resize((size, size), Image.LANCZOS)


def picture(code, size=240):
    return np.asarray(emoji(code, size), np.float32) / 255


def crest(shield, sign, count):
    return crests.league(shield, emoji(sign), count)


def pairs(text):
    words = text.split()
    return zip(words[::2], words[1::2])


def jobs():
    """Yields the name, the function and the arguments of every picture. The slowest ones come first."""
    yield from ((name, *job) for name, job in toys.TOYS.items())
    yield from ((shape.__name__, shape) for shape in shapes.SHAPES)
    yield from ((card, worn.racket, picture("1f3be"), *RACKETS[model][:2]) for card, model in RACKET_CARDS.items())
    yield from ((card, worn.shoe, picture("1f45f"), *SHOES[model]) for card, model in SHOE_CARDS.items())
    yield "shirt-blue", worn.shirt, picture("1f455"), "5AB2FA"
    yield from ((f"leagues/iconLeague{name}", crest, *look) for name, look in crests.LEAGUES.items())
    for folder, names in (("", THINGS), ("", ADVICE), ("faces/", FACES), ("emotions/", EMOTIONS)):
        yield from ((folder + name, picture, code) for name, code in pairs(names))
    # Emojis of flags consist of two characters, which stand for the letters of the country code.
    for file in EMOJIS.glob("1f1??-1f1??.webp"):
        country = "".join(chr(int(code, 16) - 0x1F1E6 + ord("a")) for code in file.stem.split("-"))
        if country not in flags.FLAGS:
            yield "flags/" + country, picture, file.stem, 128
    yield from (("flags/" + region, picture, code, 128) for region, code in pairs(SHARED_FLAGS))
    # Where the flags of Poland, Austria and Indonesia are laid over each other, one of them is always white.
    white = np.maximum.reduce([picture(code, 512) for code in ("1f1f5-1f1f1", "1f1e6-1f1f9", "1f1ee-1f1e9")])
    yield from (("flags/" + country, flags.waving, country, white) for country in flags.FLAGS)


def make(job):
    name, function, *arguments = job
    image.save(function(*arguments), PICTURES / f"{name}.png")


if __name__ == "__main__":
    for folder in (PICTURES, *(PICTURES / name for name in ("faces", "emotions", "flags", "leagues"))):
        folder.mkdir(parents=True, exist_ok=True)
        for former in folder.glob("*.png"):
            former.unlink()
    with ProcessPoolExecutor() as pool:
        list(pool.map(make, jobs()))
