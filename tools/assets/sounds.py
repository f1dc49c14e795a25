#!/usr/bin/python3
"""Synthesises all sounds and the music. Writes assets/sounds."""

import os
import subprocess
import wave
from concurrent.futures import ProcessPoolExecutor

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # takes effect only if it's set before numpy is imported

import court_sounds  # noqa: E402
import crowd_sounds  # noqa: E402
import menu_sounds  # noqa: E402
import songs  # noqa: E402
import voices  # noqa: E402
from model_file import ASSETS  # noqa: E402
from synthesis import RATE, level  # noqa: E402

FOLDER = ASSETS / "sounds"
SONGS = {"MusicMenu": -18, "MusicMatch": -18, "MusicSearch": -18, "Victory": -16, "Defeat": -18}


def save(name, sound, decibels):
    """Saves a short sound uncompressed, so that its attack stays crisp, and a long one compressed."""
    sound = level(sound, decibels)
    path = FOLDER / f"{name}.wav"
    with wave.open(str(path), "wb") as file:
        file.setnchannels(1 if sound.ndim == 1 else 2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((sound * 32767).astype("<i2").tobytes())
    if len(sound) > RATE * 0.6:
        quality = "1.5" if len(sound) > RATE * 20 else "4"
        subprocess.run(["oggenc", "-Q", "-q", quality, "--serial", "1", str(path), "-o", str(path.with_suffix(".ogg"))], check=True)
        path.unlink()


def save_all(sounds):
    for sound in sounds():
        save(*sound)


def save_song(song):
    save(song, getattr(songs, song.removeprefix("Music").lower())(), SONGS[song])


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    with ProcessPoolExecutor() as workers:
        work = [workers.submit(save_song, song) for song in SONGS]
        work += [workers.submit(save_all, part.sounds) for part in (court_sounds, crowd_sounds, voices, menu_sounds)]
        for done in work:
            done.result()
    print(f"assets/sounds: {sum(path.stat().st_size for path in FOLDER.iterdir()) // 1024} KiB")


if __name__ == "__main__":
    main()
