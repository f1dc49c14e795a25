#!/usr/bin/python3
"""Makes all models side by side: players, what they wear and hold, the arena. Writes assets/models."""

import os
from concurrent.futures import ProcessPoolExecutor

os.environ["OPENBLAS_NUM_THREADS"] = "1"  # before numpy comes

import arena  # noqa: E402
import equipment  # noqa: E402
import figure  # noqa: E402
from cast import CAST  # noqa: E402


def main():
    with ProcessPoolExecutor() as workers:
        making = [workers.submit(arena.main), workers.submit(equipment.write_small)]
        shoes = list(workers.map(equipment.shoes, (2.2, 1)))
        making += [workers.submit(figure.write, name, shoes) for name, look in CAST.items() if not look.like]
        making.append(workers.submit(equipment.write_shoes, shoes))
        for task in making:
            task.result()


if __name__ == "__main__":
    main()
