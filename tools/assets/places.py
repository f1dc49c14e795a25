"""Describes how the arenas differ. The court, the stands and the crowd have the same shape everywhere."""


class Place:
    def __init__(self, court, stands, sky, trees, scenery=(), grain=0.10, mown=0.0, wear="FFFFFF/0", rows=9,
                 filled=0.82, light="FFF4E4/53 A9BFE8/44",
                 glow=0.0):
        self.court = court.split()    # colours inside the lines, outside of them, and of the lines
        self.walls, self.accent, self.seats = stands.split()
        self.sky = sky.split()        # colours from the horizon upwards
        *self.trees, self.mist = trees.split()  # colours from far to near
        self.scenery = scenery
        self.grain, self.mown, self.wear = grain, mown, wear
        self.rows, self.filled = rows, filled
        self.light = light            # on the stands: colour/strength in the sun, then in the shade
        self.glow = glow              # brightness of the floodlights


PLACES = {
    "Seaside": Place("2F74D6 27A59A FFFFFF", "1D3A78 FF7A5C 5D95E0", "FFF0D4 FFE3C0 B9E4FB 5FB4F7 2F83E6",
                     "A9DCD2 7CC7B4 4FAE96 FFE9CF",
                     ("clouds", "hills", "sea"), grain=0.07),
    "OldTown": Place("C25A33 8F3B27 FFF6E6", "3D2A5C FFC04A A06EC0", "FFD9A0 FFC27E FF9F7A C77AB8 6A5FC4",
                     "E39A86 C9777F 9A5876 FFC790",
                     ("clouds", "hills", "town"), grain=0.16, wear="F0A070/22", light="FFE3C4/54 B79AD0/42"),
    "Garden": Place("4C9C3F 2A7440 FFFFFF", "17503C 8B6CF0 7FB89A", "F2FBE8 DCF5EE A8E2F5 62BDF0 3590DF",
                    "A5D99A 72C07A 3F9D62 EEFBE0",
                    ("clouds", "hills", "trees"), grain=0.12, mown=0.055, wear="9C8A52/50"),
    "Canyon": Place("BF4A38 DD9C62 FFFFFF", "5A2438 2FD3AE E39A6E", "FFF1DA FFE6C4 BFE6F4 62B8F2 2E86DE",
                    "F0B88E DB8A63 B65A42 FFE2BE",
                    ("clouds", "mesas"), grain=0.13, wear="F2B080/24"),
    "Blossom": Place("7D5BD0 A78BE2 FFFFFF", "3A2A6E FF8FB0 B3A0E6", "FFF1F4 F8E0F0 CFD8F8 8DB8F4 5687DE",
                     "E6C6E4 E3A8D0 DB86BC FFEAF4",
                     ("clouds", "peaks", "hills", "trees"), grain=0.07, light="FFEAF0/53 B4B0E8/43"),
    "Practice": Place("3C86B8 3F8F5E FFFFFF", "2C5A4A FFC63A C79A68", "F4F8E4 E0F2EA A9DDF3 66B8EE 3A8FDC",
                      "A8D6A6 77BE80 47A068 EDF8E0",
                      ("clouds", "hills", "trees"), grain=0.14, wear="D8E2E8/20", rows=2, filled=0.22),
    "Bullseye": Place("7B4BE8 1B8F86 FFFFFF", "2C1466 E8FA3C B58CF2", "FFB98C FF93A0 CF6FCB 7D4FD6 3B2C9C",
                      "A765C4 7C48AC 53308A FFA9A2",
                      ("clouds", "hills", "balloons"), grain=0.08, light="FFE0E4/52 B29AE8/42"),
    "Night": Place("2E6BE0 4A2F96 FFFFFF", "0E1D4C 35D0FF 40609F", "2A4A90 20397C 162A62 0E1B48 070E2C",
                   "22407A 182F60 0F2148 34559C",
                   ("stars", "hills", "skyline"), grain=0.07, light="C9D8FF/44 93A8E0/34", glow=1.0),
}
