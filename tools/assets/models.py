#!/usr/bin/python3
"""Builds all models in parallel: players, their equipment, and the arenas. Writes assets/models."""

import os
import shutil
from concurrent.futures import ProcessPoolExecutor

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # takes effect only if it's set before numpy is imported

import arena  # noqa: E402
import equipment  # noqa: E402
import figure  # noqa: E402
import gym  # noqa: E402
import machine  # noqa: E402
import mole  # noqa: E402
import staff  # noqa: E402
from cast import CAST  # noqa: E402
from model_file import ASSETS  # noqa: E402
from places import PLACES  # noqa: E402


def main():
    # Delete the old models first. Otherwise, the game would still contain models that no script builds any more.
    shutil.rmtree(ASSETS / "models", ignore_errors=True)
    with ProcessPoolExecutor() as workers:
        places = list(PLACES)
        making = [workers.submit(arena.write_all, places[i::3]) for i in range(3)]
        making += [workers.submit(write) for write in (equipment.write_small, staff.write_referee, machine.write_machine,
                                                    mole.write_moles, gym.write_gym)]
        shoes = list(workers.map(figure.worn_shoes, (2.2, 1)))
        making += [workers.submit(figure.write, name, shoes) for name, look in CAST.items() if not look.like]
        making.append(workers.submit(equipment.write_shoes, shoes))
        for task in making:
            task.result()


if __name__ == "__main__":
    main()
