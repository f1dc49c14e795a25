#!/usr/bin/python3
"""Copies the typefaces and the icon font from their packages to assets/fonts, with their licences."""

import shutil
from pathlib import Path

ROOT = Path(__file__).parents[2]
RUBIK = ROOT / "tools/build/node_modules/@expo-google-fonts/rubik"
DEBIAN = Path("/usr/share/fonts/truetype")
TERMS = Path("/usr/share/doc")

FILES = {
    "Manrope-SemiBold.ttf": DEBIAN / "manrope/Manrope-SemiBold.ttf",
    "Manrope-ExtraBold.ttf": DEBIAN / "manrope/Manrope-ExtraBold.ttf",
    "Rubik-ExtraBold.ttf": RUBIK / "800ExtraBold/Rubik_800ExtraBold.ttf",
    "Rubik-BlackItalic.ttf": RUBIK / "900Black_Italic/Rubik_900Black_Italic.ttf",
    "Icons.ttf": DEBIAN / "materialdesignicons-webfont/materialdesignicons-webfont.ttf",
    "Manrope.LICENSE.txt": TERMS / "fonts-manrope/copyright",
    "Rubik.LICENSE.txt": RUBIK / "LICENSE_FONT",
    "Icons.LICENSE.txt": TERMS / "fonts-materialdesignicons-webfont/copyright",
}

if __name__ == "__main__":
    for name, source in FILES.items():
        if source.exists() or name.endswith(".ttf"):  # minimal systems don't install the licences
            shutil.copyfile(source, ROOT / "assets/fonts" / name)
