"""The players' characters and their outfits. The colours of each are in the order of COLORS."""

from copy import copy

COLORS = ("skin", "hair", "cheeks", "shirt", "shorts", "trim", "bands", "soles")


class Look:
    def __init__(self, colors, hair, width=1.0, height=1.0, extras=(), brows=1.0, waist=1.0):
        self.colors = dict(zip(COLORS, colors.split()))
        self.hair, self.width, self.height, self.extras, self.brows = hair, width, height, extras, brows
        self.waist = waist
        self.like = None  # for an outfit, the name of the character who wears it

    def dressed(self, name, colors):
        outfit = copy(self)
        outfit.colors, outfit.like = dict(zip(COLORS, colors.split())), name
        return outfit


CAST = {
    "Alma": Look("C98557 3A2420 D9714F FFFFFF FF6B57 FF6B57 FF6B57 DFF247", "bun", 0.96, 0.99, ("headband",),
                 waist=0.86),
    "Bruno": Look("8A5638 241A1C 8F4A36 1F6FE0 16264F FFFFFF FFFFFF FFC53A", "short", 1.18, 1.03,
                  ("cap", "beard"), 1.5, waist=1.06),
    "Chiara": Look("F6C8A4 F2C25A F2937C 8B5CF6 F7F3FF F7F3FF F7F3FF 8B5CF6", "ponytail", 0.92, 0.97,
                   ("headband",), waist=0.84),
    "Dario": Look("EAB38A C4512A E2805F 17B890 FFFFFF FFFFFF FFD84A 17B890", "curls", 1.0, 1.0,
                  ("headband",)),
    "Emi": Look("F0C49B 2A2436 EE8F78 FFC53A 3B2B78 FFFFFF FFFFFF F7583F", "bob", 0.94, 0.95, (),
                waist=0.88),
    "Farid": Look("B97A4E 4A4B55 B5603F F2F4FA 0F7F7A 0F7F7A 0F7F7A FFB05E", "fade", 1.08, 1.05,
                  ("moustache", "headband"), 1.3),
    # Sofia is the coach.
    "Sofia": Look("DDA177 6B3A24 DC7A5C F7F7FB 20386F 2FD3AE 2FD3AE 2FD3AE", "long", 0.97, 1.0, ("visor",),
                  waist=0.86),
}

OUTFITS = {
    "AlmaNight": ("Alma", "C98557 3A2420 D9714F 1B2A63 8E5BFF FFC63A FFC63A FFC63A"),
    "BrunoSunset": ("Bruno", "8A5638 241A1C 8F4A36 FF9A3D 8C2F4F FFF0D4 FFF0D4 F7583F"),
    "ChiaraGarden": ("Chiara", "F6C8A4 F2C25A F2937C FFFFFF 2E9E5B 2E9E5B 2E9E5B DFF247"),
    "DarioNeon": ("Dario", "EAB38A C4512A E2805F 23263A 23263A E8FA3C E8FA3C E8FA3C"),
    "EmiBerry": ("Emi", "F0C49B 2A2436 EE8F78 E8357F 5A1547 FFD9EC FFD9EC FFD9EC"),
    "FaridRoyal": ("Farid", "B97A4E 4A4B55 B5603F 5B2BD6 F7F3FF FFC63A FFC63A FFC63A"),
}
CAST |= {outfit: CAST[name].dressed(name, colors) for outfit, (name, colors) in OUTFITS.items()}
