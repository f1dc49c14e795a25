#!/usr/bin/env python3
"""Checks that the sources of each room include only headers of rooms that src/CMakeLists.txt allows.

    check_rooms.py SRC [GENERATED...]    src/, and folders of generated code with the same structure
"""
import re
import sys
from pathlib import Path

KEYWORDS = {"USES", "LIBRARIES", "PRECOMPILED", "SOURCES"}
PROTOS = "server/tennis-protos"


def read_rooms(cmake):
    """Returns the rooms that each room lists after USES. Rooms are named after their folders."""
    uses = {PROTOS: set()}
    for call in re.findall(r"^tennis_room\(([^)]*)\)", cmake, re.MULTILINE):
        room, *words = call.split()
        uses[room], keyword = set(), None
        for word in words:
            if word in KEYWORDS:
                keyword = word
            elif keyword == "USES":
                uses[room].add(PROTOS if word == "protos" else word)
    return uses


def reach(room, uses):
    """Returns the room and all rooms that it uses, directly or indirectly."""
    found, open_rooms = set(), [room]
    while open_rooms:
        room = open_rooms.pop()
        if room not in found:
            found.add(room)
            open_rooms += uses.get(room, ())
    return found


def main(src, *made):
    uses = read_rooms((src / "CMakeLists.txt").read_text())
    innermost_first = sorted(uses, key=len, reverse=True)

    def room_of(path):
        return next((room for room in innermost_first if path.startswith(room + "/")), None)

    allowed = {room: reach(room, uses) for room in uses}
    faults, includes = [], 0
    for root in (src, *made):
        for file in sorted(root.rglob("*")):
            room = room_of(file.relative_to(root).as_posix())
            if room is None or file.suffix not in (".h", ".cpp"):
                continue
            for included in re.findall(r'^\s*#\s*include\s*[<"]([^>"]+)[>"]', file.read_text(), re.MULTILINE):
                other = room_of(included)
                includes += other is not None
                if other and other not in allowed[room]:
                    faults.append(f"{file}: {room} may not use {other}, but includes {included}")
    if not includes:
        faults.append(f"Found no includes in {src}. Is this the right folder?")
    print(*faults, sep="\n")
    return len(faults) > 0


if __name__ == "__main__":
    sys.exit(main(*map(Path, sys.argv[1:])))
