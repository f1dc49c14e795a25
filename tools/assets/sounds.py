#!/usr/bin/python3
"""Makes every sound and the music from waves and noise. Writes assets/sounds; long pieces need oggenc (vorbis-tools)."""

import subprocess
import wave

import numpy as np

from model_file import ASSETS

RATE = 44100
FOLDER = ASSETS / "sounds"
random = np.random.default_rng(3)


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def tone(seconds, pitch, fall=8.0, overtones=((1, 1.0),), bend=0.0):
    """A struck tone: its partials, each as a multiple and a strength, ring out."""
    t = times(seconds)
    phase = 2 * np.pi * np.cumsum(pitch * (1 + bend * np.exp(-t * 30))) / RATE
    return sum(strength * np.sin(phase * multiple) * np.exp(-t * fall * multiple ** 0.5) for multiple, strength in overtones)


def noise(seconds, low, high, fall=None, rise=0.0):
    """Noise between two pitches."""
    count = int(seconds * RATE)
    spectrum = np.fft.rfft(random.standard_normal(count))
    pitches = np.fft.rfftfreq(count, 1 / RATE)
    spectrum *= 1 / (1 + (low / np.maximum(pitches, 1)) ** 4) / (1 + (pitches / high) ** 4)
    sound = np.fft.irfft(spectrum, count)
    sound /= np.abs(sound).max()
    t = times(seconds)
    if rise:
        sound = sound * np.minimum(t / rise, 1)
    return sound if fall is None else sound * np.exp(-np.maximum(t - rise, 0) * fall)


def together(*parts):
    """Sounds with the moments at which they begin."""
    length = max(int(start * RATE) + len(sound) for start, sound in parts)
    result = np.zeros(length)
    for start, sound in parts:
        first = int(start * RATE)
        result[first:first + len(sound)] += sound
    return result


def level(sound, peak):
    return sound / max(np.abs(sound).max(), 1e-9) * peak


def save(name, sound, peak=0.8, fade=0.01):
    """A short sound, as it is; a long or a two-channel one, packed."""
    sound = level(np.asarray(sound, float), peak)
    edge = int(fade * RATE)
    if edge:
        ramp = np.linspace(1, 0, edge)
        sound[-edge:] *= ramp if sound.ndim == 1 else ramp[:, None]
    FOLDER.mkdir(parents=True, exist_ok=True)
    path = FOLDER / f"{name}.wav"
    with wave.open(str(path), "wb") as file:
        file.setnchannels(1 if sound.ndim == 1 else 2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((sound * 32767).astype("<i2").tobytes())
    if len(sound) > RATE * 1.5:
        subprocess.run(["oggenc", "-Q", "-q", "4", "--serial", "1", str(path), "-o", str(path.with_suffix(".ogg"))], check=True)
        path.unlink()


def loop(sound, seconds):
    """Its end flows into its beginning."""
    overlap = int(seconds * RATE)
    ramp = np.linspace(0, 1, overlap)
    if sound.ndim == 2:
        ramp = ramp[:, None]
    body = sound[:-overlap].copy()
    body[:overlap] = body[:overlap] * np.sqrt(ramp) + sound[-overlap:] * np.sqrt(1 - ramp)
    return body


def court():
    for i in range(3):
        shift = 1 + 0.05 * (i - 1)
        save(f"BallHard{i + 1}", together((0, noise(0.09, 200, 2400, 70)), (0, tone(0.16, 165 * shift, 42, bend=0.7) * 1.1)), 0.5)
        save(f"BallClay{i + 1}", together((0, noise(0.13, 120, 1300, 48)), (0, tone(0.14, 125 * shift, 46, bend=0.5) * 0.8)), 0.45)
        strings = ((1, 1.0), (2.1, 0.45), (3.3, 0.25), (5.2, 0.12))
        for name, pitch, power in (("Weak", 520, 0.45), ("Medium", 455, 0.65), ("Strong", 395, 0.9)):
            hit = together((0, noise(0.05, 600, 5200, 110) * 0.9), (0, tone(0.22, pitch * shift, 30, strings, 0.12)),
                           (0, tone(0.16, 120, 34, bend=1.0) * (0.5 + power)))
            save(f"Hit{name}{i + 1}", hit, power)
        save(f"Step{i + 1}", together((0, noise(0.07, 150, 1100, 60)), (0.015, noise(0.06, 1900 + 260 * i, 3400, 52, 0.012) * 0.25)), 0.22)
    for i in range(2):
        t = times(0.3)
        save(f"Swing{i + 1}", noise(0.3, 350, 1500 + 300 * i) * np.sin(np.pi * t / 0.3) ** 3, 0.3)
    save("Net", together((0, noise(0.2, 150, 900, 22)), (0.03, noise(0.2, 900, 2600, 20) * 0.35)), 0.45)
    save("NetCord", together((0, tone(0.3, 230, 16, ((1, 1), (2.7, 0.4)))), (0, noise(0.08, 400, 2600, 60))), 0.45)
    save("BallMachine", together((0, noise(0.28, 90, 700, 18)), (0, tone(0.2, 80, 18, bend=1.5) * 1.2)), 0.55)


def clapping(seconds, people):
    sound = np.zeros(int((seconds + 0.2) * RATE))
    for _ in range(people):
        pace, start, pitch = random.uniform(0.2, 0.32), random.uniform(0, 0.9), random.uniform(900, 2200)
        clap = noise(0.03, pitch * 0.6, pitch * 1.5, 130) * random.uniform(0.3, 1)
        stop = seconds * random.uniform(0.6, 1)
        for moment in np.arange(start, stop, pace):
            first = int((moment + random.uniform(0, 0.03)) * RATE)
            sound[first:first + len(clap)] += clap
    t = np.arange(len(sound)) / RATE
    return sound * np.minimum(t / 0.4, 1) * np.clip((seconds - t) / (seconds * 0.45), 0, 1)


def crowd():
    def murmur(seconds):
        t = times(seconds)
        voices = noise(seconds, 180, 650)
        for _ in range(14):
            pace, phase = random.uniform(1.5, 5), random.uniform(0, 7)
            low = random.uniform(200, 700)
            voices += noise(seconds, low, low * 1.5) * np.clip(np.sin(t * pace + phase), 0, 1) ** 2 * 0.16
        return voices
    save("CrowdIdle", loop(murmur(9), 1.5), 0.22, 0)
    save("Applause", clapping(3.4, 90), 0.5)
    t = times(3.2)
    roar = noise(3.2, 350, 1500) * np.minimum(t / 0.25, 1) * np.exp(-np.maximum(t - 0.7, 0) * 1.3)
    save("Cheer", together((0, roar), (0.2, clapping(3.0, 60) * 0.35)), 0.6)
    t = times(1.6)
    save("Disappointed", noise(1.6, 200, 650) * np.sin(np.pi * np.minimum(t / 1.5, 1)) ** 1.5, 0.4)


BELL = ((1, 1.0), (2, 0.35), (3, 0.18), (4.2, 0.08))
WOOD = ((1, 1.0), (3.9, 0.25), (9.2, 0.05))


def note(name):
    """The pitch of a note such as "C5" or "F#4"."""
    steps = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
    return 440 * 2 ** ((steps[name[0]] + ("#" in name) + 12 * (int(name[-1]) - 4) - 9) / 12)


def melody(notes, pace, length=0.5, fall=7, kind=BELL):
    return together(*[(i * pace, tone(length, note(n), fall, kind)) for i, n in enumerate(notes.split())])


def interface():
    def click(first, second=None, peak=0.35):
        parts = [(0, tone(0.12, note(first), 34, WOOD)), (0, noise(0.01, 1500, 6000, 400) * 0.2)]
        return together(*parts, *([(0.055, tone(0.16, note(second), 28, WOOD))] if second else [])), peak
    for name, notes in {"Default": ("E5",), "Back": ("E5", "B4"), "Cancel": ("D5", "A4"), "Confirm": ("E5", "A5"), "Play": ("A4", "E5"),
                        "Select": ("G5",), "Equip": ("C5", "G5")}.items():
        save("Button" + name, *click(*notes))
    save("ButtonBlocked", together((0, tone(0.1, note("E3"), 24, WOOD)), (0.09, tone(0.14, note("D3"), 22, WOOD))), 0.4)
    save("Error", melody("A4 F4", 0.13, 0.3, 12, WOOD), 0.4)
    save("Coin", melody("B5 E6", 0.07, 0.4, 11), 0.32)
    save("Gem", melody("E6 G6 B6", 0.055, 0.5, 9), 0.3)
    save("Card", together((0, noise(0.12, 900, 5000, 40, 0.03) * 0.5), (0.05, melody("C5 G5", 0.06, 0.4, 10))), 0.35)
    save("Reveal", melody("C5 E5 G5 C6 E6", 0.07, 0.9, 5), 0.4)
    save("Upgrade", melody("G4 C5 E5 G5", 0.08, 0.6, 7), 0.4)
    save("Tick", tone(0.06, note("A5"), 60, WOOD), 0.25)
    t = times(0.55)
    save("Whoosh", noise(0.55, 250, 2200) * np.sin(np.pi * t / 0.55) ** 2.5, 0.3)
    save("Victory", together((0, melody("C5 E5 G5", 0.13, 0.6, 6)), (0.42, melody("C6", 0.1, 1.0, 4)), (0.42, tone(1.0, note("E5"), 4, BELL)),
                             (0.42, tone(1.0, note("G5"), 4, BELL))), 0.45)
    save("Defeat", together((0, melody("G4 E4", 0.2, 0.6, 6)), (0.42, tone(0.95, note("C4"), 4, BELL))), 0.4)
    save("Popup", melody("G5 D6", 0.06, 0.35, 12), 0.3)


def music(name, tempo, chords, lead, drums):
    """Sixteen bars: soft chords, a bass, a marimba that wanders through a scale, and light drums."""
    beat = 60 / tempo
    bars = len(chords)
    total = bars * 4 * beat
    left, right = np.zeros(int((total + 3) * RATE)), np.zeros(int((total + 3) * RATE))

    def put(start, sound, volume, side=0.0):
        first = int(start * RATE)
        left[first:first + len(sound)] += sound * volume * (1 - side)
        right[first:first + len(sound)] += sound * volume * (1 + side)

    for bar, chord in enumerate(chords):
        start = bar * 4 * beat
        notes = chord.split()
        t = times(4 * beat + 0.6)
        swell = np.minimum(t / 0.35, 1) * np.clip((4 * beat + 0.6 - t) / 0.6, 0, 1)
        for i, n in enumerate(notes[1:]):
            pad = sum(np.sin(2 * np.pi * note(n) * detune * t + i) + 0.25 * np.sin(4 * np.pi * note(n) * detune * t) for detune in (0.997, 1.003))
            put(start, pad * swell, 0.045, (i - 1) * 0.35)
        for step in (0, 1.5, 2, 3.5):
            put(start + step * beat, tone(beat * 1.2, note(notes[0]), 5, ((1, 1), (2, 0.25))), 0.24)
        scale = [n[:-1] + "5" for n in notes[1:]] + [notes[1][:-1] + "6"]
        for step in range(8):
            if lead[(bar * 8 + step) % len(lead)] == "x":
                put(start + step * beat / 2, tone(0.7, note(scale[random.integers(len(scale))]), 8, WOOD), 0.13, random.uniform(-0.5, 0.5))
        if drums:
            for step in range(8):
                put(start + step * beat / 2, noise(0.05, 6000, 12000, 90), 0.035 if step % 2 else 0.05, 0.2)
            for step in (0, 2.5):
                put(start + step * beat, tone(0.25, 55, 16, bend=1.6), 0.4)
            for step in (1, 3):
                put(start + step * beat, noise(0.12, 900, 5000, 32), 0.11, -0.1)
    sound = np.stack([left, right], -1)
    length = int(total * RATE)
    sound[:len(sound) - length] += sound[length:]  # what rings on is heard at the beginning
    save(name, sound[:length], 0.6, 0)


def main():
    court()
    crowd()
    interface()
    calm = ["F2 A3 C4 E4", "G2 B3 D4 F4", "E2 G3 B3 D4", "A2 C4 E4 G4", "D2 F3 A3 C4", "G2 B3 D4 F4", "C2 E3 G3 B3", "C2 G3 C4 E4"]
    music("MusicMenu", 96, calm * 2, "x.x..x.xx..x.x..", True)
    tense = ["A2 C4 E4 G4", "F2 A3 C4 E4", "D2 F3 A3 C4", "E2 G3 B3 D4"]
    music("MusicSearch", 112, tense * 2, "x.xx.x.x", True)
    print(f"assets/sounds: {sum(path.stat().st_size for path in FOLDER.iterdir()) // 1024} KiB")


if __name__ == "__main__":
    main()
