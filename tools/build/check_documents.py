#!/usr/bin/env python3
"""Checks that all files and folders that the documents mention exist. Words in capitals match any name."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
TOPS = [ROOT, ROOT / "src", ROOT / "src/gameplay", ROOT / "assets"]
MADE = ("build/", "local/", "ecs/generated/")


def is_there(path, document):
    pattern = re.sub(r"\b[A-Z]{4,}\b", "*", path.rstrip("/"))
    # Documents often leave out the extension of a source file.
    return any(next(top.glob(pattern + ending), None) for top in (document.parent, *TOPS) for ending in ("", ".*"))


def main():
    faults = []
    for document in sorted([ROOT / "README.md", *ROOT.glob("docs/*.md"), *ROOT.glob("src/**/*.md"),
                            *ROOT.glob("tools/assets/*.md")]):
        for number, line in enumerate(document.read_text().splitlines(), 1):
            if line.startswith("    "):
                continue  # code blocks contain examples, so skip them
            named = re.findall(r"\]\(([^)#]+)", line) + re.findall(r"`(\w+/[\w./*-]*)`", line)
            faults += [f"{document.relative_to(ROOT)}:{number}: {path} does not exist" for path in named
                       if "://" not in path and not path.startswith(MADE) and not is_there(path, document)]
    print(*faults, sep="\n")
    return len(faults) > 0


if __name__ == "__main__":
    sys.exit(main())
