"""The game's music, written for the instruments in instruments.py. Lengths are in beats."""

from functools import cache

import numpy as np

import instruments as band
from synthesis import RATE, bump, convolve, echo, fade, pan, pitch, response, shape, wrap

# For each instrument: its volume, its position from left (-1) to right (1), and how much echo of the room it gets.
SEATS = {
    band.piano: (0.30, -0.25, 0.16), band.strings: (0.30, 0.15, 0.45), band.brass: (0.34, 0.2, 0.3),
    band.flute: (0.30, 0.12, 0.32), band.guitar: (0.30, 0.45, 0.14), band.muted: (0.26, 0.5, 0.1),
    band.bass: (0.50, 0.0, 0.02), band.synth_bass: (0.46, 0.0, 0.02), band.marimba: (0.30, -0.4, 0.22),
    band.vibraphone: (0.27, -0.1, 0.3), band.bell: (0.2, 0.3, 0.4),
    band.kick: (0.62, 0.0, 0.02), band.snare: (0.36, 0.05, 0.16), band.rim: (0.34, 0.1, 0.2), band.clap: (0.3, -0.08, 0.2),
    band.hat: (0.2, 0.3, 0.04), band.open_hat: (0.17, 0.3, 0.06), band.crash: (0.22, -0.25, 0.25), band.shaker: (0.16, -0.45, 0.06),
    band.conga: (0.26, -0.3, 0.12), band.low_conga: (0.28, -0.35, 0.12), band.tom: (0.4, 0.1, 0.16), band.timpani: (0.5, -0.05, 0.35),
}
DRUMS = {band.kick, band.snare, band.rim, band.clap, band.hat, band.open_hat, band.crash, band.shaker, band.conga,
         band.low_conga, band.tom, band.timpani}


@cache
def play(instrument, frequency, length, force, side):
    return pan(instrument() if instrument in DRUMS else instrument(frequency, length, force), side).astype("f4")


class Song:
    def __init__(self, tempo, bars, swing=0.0):
        self.beat = 60 / tempo
        self.seconds = bars * 4 * self.beat
        self.swing = swing  # how late every second sixteenth note comes, as a fraction of its length
        self.random = np.random.default_rng(5)  # varies the notes, because people don't play like machines
        self.tracks = {}

    def note(self, instrument, start, length=0.5, names="", force=0.7):
        """Plays a note, or several at once, such as "A3 C4 E4". Drums need no names."""
        late = self.swing * 0.25 if round(start * 4) % 2 else 0
        moment = max((start + late) * self.beat + self.random.uniform(-0.004, 0.004), 0)
        volume, place, _ = SEATS[instrument]
        if instrument not in self.tracks:
            self.tracks[instrument] = np.zeros((int((self.seconds + 4) * RATE), 2), "f4")
        track = self.tracks[instrument]
        for i, name in enumerate(names.split() or [None]):
            hard = round(float(np.clip(force * self.random.uniform(0.92, 1.08), 0.05, 1)), 1 if name else 3)
            key = (pitch(name), round(length * self.beat, 3), hard) if name else (0.0, 0.0, 1.0)
            sound = play(instrument, *key, place)
            first = int((moment + i * 0.003) * RATE)
            track[first:first + len(sound)] += sound[:len(track) - first] * (volume if name else volume * hard)

    def melody(self, instrument, start, notes, force=0.75, shift=0):
        """Plays notes with their lengths, such as "C5:1 -:0.5 A4:1.5". A dash is a rest. The shift is in octaves."""
        for word in notes.split():
            name, length = word.split(":")
            if name != "-":
                accent = 0.08 if start % 1 == 0 else 0
                self.note(instrument, start, float(length) * 0.94, name[:-1] + str(int(name[-1]) + shift), force + accent)
            start += float(length)

    def beats(self, instrument, bar, pattern, force=0.7):
        """Plays a rhythm in a bar, usually of sixteen parts: "x" is a beat, "X" a hard one, "o" a soft one, and a dot
        is a rest."""
        for i, sign in enumerate(pattern.replace(" ", "")):
            if sign != ".":
                self.note(instrument, bar * 4 + i * 4 / len(pattern.replace(" ", "")), force=force * {"X": 1.25, "x": 1, "o": 0.5}[sign])

    def mix(self, goes_round=True):
        """Mixes all instruments in one room. Weakens low frequencies that rumble or boom, because small speakers would
        play little else."""
        dry, wet = 0, 0
        for instrument, track in self.tracks.items():
            dry, wet = dry + track, wet + track * SEATS[instrument][2]
        hall = shape(echo(np.random.default_rng(8), 1.7, delay=0.02), lambda f: 1 / (1 + (220 / f) ** 4))
        sound = convolve(wet, hall)
        sound[:len(dry)] += dry
        tone = response(lambda f: bump(f, 90, -7, 1.3) * bump(f, 320, -4) * bump(f, 1500, 3.5, 1.3) * bump(f, 9000, 1.5, 1.3) / (1 + (32 / f) ** 6))
        sound = convolve(sound, tone)[len(tone) // 2:]
        return wrap(sound, self.seconds) if goes_round else sound


def chords(text):
    """Reads bars of one chord or two, each with its bass note first: "F2 A3 C4 E4 G4 / ..."."""
    result = []
    for bar in text.strip().splitlines():
        parts = [part.split() for part in bar.split("/")]
        length = 4 / len(parts)
        result.append([(i * length, length, part[0], " ".join(part[1:])) for i, part in enumerate(parts)])
    return result


# The bass of the verse goes back to the home key in steps of a fifth. In the bridge, the chords climb while the bass
# hardly moves.
VERSE = chords("""F2 A3 C4 E4 G4
    D2 A3 C4 E4 F4
    Bb1 A3 C4 D4 F4
    C2 G3 Bb3 D4 F4
    F2 A3 C4 E4 G4
    A2 G3 C4 E4 / D2 F#3 C4 E4 A4
    G2 F3 Bb3 D4 A4
    C2 F3 Bb3 D4 G4 / C2 E3 Bb3 Db4 G4""")
BRIDGE = chords("""Bb1 F3 A3 C4 D4
    Bb1 E3 G3 C4 E4
    A1 G3 C4 E4
    D2 F3 A3 C4 D4
    G1 F3 A3 Bb3 D4
    A1 G3 C4 E4 / Bb1 G3 Bb3 D4 F4
    C2 Bb3 D4 F4 A4
    C2 Bb3 E4 G4""")
VERSE_TUNE = """C5:0.75 A4:0.75 C5:1 D5:0.5 E5:1  C5:1.5 A4:0.5 G4:0.5 A4:1.5
    D5:0.75 C5:0.75 A4:1 C5:0.5 D5:1  G4:2.5 -:0.5 A4:0.5 Bb4:0.5
    C5:0.75 A4:0.75 C5:1 D5:0.5 G5:1  E5:0.75 D5:0.75 C5:0.5 A4:1 F#4:1
    G4:0.5 Bb4:0.5 D5:1 F5:1.5 E5:0.5  D5:1.5 C5:0.5 Db5:0.5 Bb4:0.5 G4:1"""
BRIDGE_TUNE = """D5:2.5 F5:1 D5:0.5  E5:2.5 G5:1 E5:0.5  C5:1.5 E5:1.5 G5:1  F5:3 E5:1
    D5:1.5 F5:1.5 A5:1  G5:1.5 E5:0.5 F5:2  A5:3 G5:1  G5:1 E5:0.5 C5:0.5 Bb4:1 G4:1"""


def menu():
    """The menu's music is sunny and unhurried: an introduction, the verse, the bridge, and the verse again with all
    instruments."""
    song = Song(104, 32, swing=0.16)
    form = [(VERSE, 0), (VERSE, 1), (BRIDGE, 2), (VERSE, 3)]
    for part, (bars, scene) in enumerate(form):
        for i, bar in enumerate(bars):
            number = part * 8 + i
            for start, length, root, upper in bar:
                at = number * 4 + start
                hits = ((0, 1.3, 0.62), (1.5, 0.5, 0.5), (2.5, 1.3, 0.58)) if length == 4 else ((0, 0.9, 0.62), (1.5, 0.5, 0.52))
                if scene == 2:
                    hits = ((0, length * 0.95, 0.5),)
                for moment, held, force in hits:
                    song.note(band.piano, at + moment, held, upper, force)
                octave = root if length == 2 else root[:-1] + str(int(root[-1]) + 1)
                for moment, held, name, force in ((0, 1.2, root, 0.85), (1.5, 0.45, root, 0.6), (2.5, 0.8, root, 0.75), (3.5, 0.45, octave, 0.6)):
                    if moment < length:
                        song.note(band.bass, at + moment, held, name, force)
                if scene >= 2:
                    song.note(band.strings, at, length * 0.98, upper, 0.42 if scene == 2 else 0.34)
                if scene != 2:
                    for moment in np.arange(0.5, length, 1):
                        song.note(band.muted, at + moment, 0.2, " ".join(upper.split()[-2:]), 0.5)
                else:
                    for k, name in enumerate((upper.split() * 2)[:int(length * 2)]):
                        song.note(band.guitar, at + k * 0.5, 0.9, name[:-1] + str(int(name[-1]) + (k >= 4)), 0.45)
            last = i == 7
            song.beats(band.kick, number, "x.....o...x..... " if scene != 2 else "x.........o.....", 0.72)
            song.beats(band.rim if scene in (0, 2) else band.snare, number, "....x.......x..o" if last and scene else "....x.......x...", 0.55)
            song.beats(band.shaker, number, "xoxoxoxoxoxoxoxo", 0.6)
            song.beats(band.conga, number, "......x.......xx" if i % 2 else "......x.......x.", 0.55)
            song.beats(band.low_conga, number, "...x......x.....", 0.45)
            if scene in (1, 3):
                song.beats(band.hat, number, "x.x.x.x.x.x.x.o.", 0.6)
                song.beats(band.open_hat, number, "..............x.", 0.5)
        if scene:
            song.note(band.crash, part * 32, force=0.4)
    # The melody is played high enough to be heard on small speakers.
    for start, instrument, octave, force in ((0, band.marimba, 1, 0.5), (32, band.vibraphone, 0, 0.85), (32, band.marimba, 1, 0.4),
                                             (96, band.flute, 0, 0.9), (96, band.vibraphone, 1, 0.6), (96, band.marimba, 1, 0.4)):
        song.melody(instrument, start, VERSE_TUNE, force, octave)
    song.melody(band.flute, 64, BRIDGE_TUNE, 0.9)
    song.melody(band.vibraphone, 64, BRIDGE_TUNE, 0.5, 1)
    for start, middle in ((46, "A5"), (110, "A5"), (126, "Bb5")):  # bells answer the melody
        song.melody(band.bell, start, f"G5:0.5 {middle}:0.5 C6:1", 0.5)
    return song.mix()


DRIVE = chords("""D2 F3 A3 C4 E4
    D2 F3 A3 C4 E4
    Bb1 F3 A3 C4 D4
    C2 E3 G3 C4 D4
    D2 F3 A3 C4 E4
    F2 F3 A3 C4 G4
    G1 F3 A3 Bb3 D4
    A1 G3 A3 D4 E4 / A1 G3 A3 C#4 E4""")
LIFT = chords("""Bb1 F3 A3 D4
    C2 G3 C4 E4
    A1 G3 C4 E4
    D2 A3 D4 F4
    G1 G3 Bb3 D4 F4
    A1 A3 C4 E4
    Bb1 Bb3 D4 F4 A4
    A1 A3 C#4 E4 G4""")


def drive(song, first, bars, scene):
    """Plays the accompaniment of the match's music. scene names the instruments that take part."""
    for i, bar in enumerate(bars):
        number = first + i
        for start, length, root, upper in bar:
            at, tones = number * 4 + start, upper.split()
            for k in range(int(length * 2)):
                name = root[:-1] + str(int(root[-1]) + (k % 4 == 3))
                song.note(band.synth_bass, at + k * 0.5, 0.4, name, 0.75 if k % 4 == 0 else 0.5)
            if "pad" in scene:
                song.note(band.strings, at, length * 0.98, upper, 0.4)
            if "marimba" in scene:
                for k, place in enumerate((0, 2, 1, 3, 2, 1, 3, 2)[:int(length * 2)]):
                    name = tones[place % len(tones)]
                    song.note(band.marimba, at + k * 0.5, 0.3, name[:-1] + str(int(name[-1]) + 1), 0.7 if k % 3 == 0 else 0.5)
            if "guitar" in scene:
                for moment in (0.75, 1.5, 2.25, 3.0, 3.75):
                    if moment < length:
                        song.note(band.muted, at + moment, 0.2, " ".join(tones[-3:]), 0.6)
            if "stabs" in scene:
                for moment, held in ((0, 0.3), (1.5, 0.3)):
                    song.note(band.brass, at + moment, held, upper, 0.6)
        last = i == 7
        song.beats(band.kick, number, "x...x...x...x..." if "kick" in scene else "x.......x.......", 0.62)
        song.beats(band.hat, number, "o.x.o.x.o.x.o.xo", 0.6)
        song.beats(band.shaker, number, "xoxoxoxoxoxoxoxo", 0.5)
        if "clap" in scene:
            song.beats(band.clap, number, "....x.......x..." if not last else "....x.......x.xx", 0.55)
        if last:
            song.beats(band.tom, number, "..........x.x.xx", 0.5)


def match():
    """The music of a rally: a pulse and little melody, which leave room for the sounds of the ball."""
    song = Song(120, 32)
    drive(song, 0, DRIVE, "kick marimba guitar")
    drive(song, 8, DRIVE, "kick marimba guitar clap pad")
    drive(song, 16, LIFT, "pad guitar")
    drive(song, 24, DRIVE, "kick marimba guitar clap pad")
    call = "-:1 D5:0.5 F5:0.5 A5:1 G5:0.5 F5:0.5  E5:1.5 C5:0.5 D5:2"
    for bar in (12, 28):
        song.melody(band.vibraphone, bar * 4, call, 0.55)
    song.melody(band.flute, 64, "F5:3 D5:1 E5:3 C5:1 E5:2 G5:2 F5:4 D5:2 F5:2 E5:3 C5:1 D5:2 F5:2 E5:3 C#5:1", 0.42)
    for bar in (8, 16, 24):
        song.note(band.crash, bar * 4, force=0.35)
    return song.mix()


def search():
    """The music while the game searches for an opponent: a calmer version of the match's music."""
    song = Song(112, 16)
    drive(song, 0, DRIVE, "marimba")
    drive(song, 8, LIFT, "marimba pad guitar clap")
    return song.mix()


def victory():
    song = Song(126, 3)
    for start, length, notes in ((0, 0.3, "F3 A3 C4"), (0.33, 0.3, "F3 A3 C4"), (0.67, 0.3, "F3 A3 C4"), (1, 0.9, "F3 C4 F4 A4"),
                                 (2, 0.6, "G3 Bb3 D4 Bb4"), (2.67, 0.3, "C4 E4 G4 C5"), (3, 0.9, "C4 E4 Bb4 D5"),
                                 (4, 3.6, "F3 C4 F4 A4 C5 F5")):
        song.note(band.brass, start, length, notes, 0.85 if start >= 4 else 0.75)
    for start, length, name in ((0, 1, "F2"), (1, 1, "F2"), (2, 1, "Bb1"), (3, 1, "C2"), (4, 3.6, "F2")):
        song.note(band.bass, start, length * 0.95, name, 0.8)
    for start, notes in ((1, "A4 C5 F5"), (2, "Bb4 D5 F5"), (3, "Bb4 C5 E5")):
        song.note(band.strings, start, 0.95, notes, 0.5)
    song.note(band.strings, 4, 3.7, "A4 C5 F5 G5 C6", 0.6)
    for k, name in enumerate("F5 G5 A5 C6 D6 F6 G6 A6 C7".split()):
        song.note(band.bell, 4 + k / 6, 0.6, name, 0.55)
    for start in (0, 0.33, 0.67, 1, 3, 3.25, 3.5, 3.75, 4):
        song.note(band.timpani, start, force=0.8 if start in (1, 4) else 0.5)
    for start in (1, 2, 3, 4):
        song.note(band.snare, start, force=0.5)
    song.note(band.crash, 1, force=0.6)
    song.note(band.crash, 4, force=0.9)
    return fade(song.mix(goes_round=False)[:int(4.6 * RATE)], 0.6)  # no silence at the end, because the music waits for it


def defeat():
    """The music after a defeat is consoling: a chord with a minor sixth, then the home key."""
    song = Song(84, 2)
    for start, length, root, upper in ((0, 2, "Bb1", "F3 A3 D4"), (2, 2, "Bb1", "F3 G3 Db4"), (4, 3.5, "F2", "E3 A3 C4 G4")):
        song.note(band.piano, start, length, upper, 0.6)
        song.note(band.strings, start, length, upper, 0.42)
        song.note(band.bass, start, length * 0.9, root, 0.5)
    song.melody(band.flute, 0, "A4:1 F4:1 G4:0.5 F4:0.5 Db4:1 C4:3", 0.55)
    song.note(band.vibraphone, 5, 2, "G4 C5", 0.4)
    return fade(song.mix(goes_round=False)[:int(5.8 * RATE)], 1.4)
