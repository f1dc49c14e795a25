#!/usr/bin/python3
"""Generates the players' animations. Writes assets/animations/Player.clips."""

import os
from concurrent.futures import ProcessPoolExecutor

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # takes effect only if it's set before numpy is imported

import gaits  # noqa: E402
import moods  # noqa: E402
import stances  # noqa: E402
import strokes  # noqa: E402
from model_file import ASSETS, Blob, write_file  # noqa: E402
from movement import Clip  # noqa: E402
from skeleton import NAMES  # noqa: E402


def main():
    blob, told = Blob(), []
    clips = [*gaits.all_clips(), *strokes.all_clips(), *moods.all_clips(),
             *stances.all_clips()]
    with ProcessPoolExecutor() as workers:
        for clip, (turns, hips) in zip(clips, workers.map(Clip.frames, clips)):
            told.append({"name": clip.name, "length": round(float(clip.length), 4), "frames": len(hips),
                         "loop": clip.loop,
                         "rotations": blob.add(turns.astype("<f4").tobytes(),
                                               turns.shape[0] * turns.shape[1]),
                         "positions": blob.add(hips.astype("<f4").tobytes(), len(hips)),
                         "events": [{"time": time, "name": name} for time, name in clip.events],
                         "curves": clip.curves, "travel": round(float(clip.travel()), 3),
                         "tracks": clip.tracks()})
    write_file(ASSETS / "animations" / "Player.clips", {"bones": NAMES, "clips": told}, blob)


if __name__ == "__main__":
    main()
