"""Builds the moles of the target event, which look out of their holes. A mole's cap shows how many points it's
worth."""

from machine import add
from model_file import Mesh, ModelFile
from surface import cut, ellipsoid, join, tube, without

FUR, BELLY, NOSE, EYE, SHINE, TOOTH, PAW = "8A5A44", "E9C3A0", "F2708C", "20161F", "FFFFFF", "FFFFFF", "F0B49A"
EARTH, DARK = "7A4B32", "1E1420"
CAPS = {"MoleGold": "FFC63A", "MoleSilver": "EAF1FF", "MoleBronze": "F7583F"}
HEAD = (0, 0.52, 0)


def body():
    mesh = Mesh("Body")
    add(mesh, ellipsoid((0, 0.22, 0), (0.27, 0.42, 0.24)), (-0.32, -0.05, -0.3), (0.32, 0.7, 0.3), FUR)
    add(mesh, ellipsoid((0, 0.2, 0.05), (0.2, 0.33, 0.215)), (-0.26, -0.05, 0.06), (0.26, 0.56, 0.32), BELLY)
    return mesh


def head(cap):
    mesh = Mesh("Head")
    skull = join(ellipsoid((0, 0.14, 0), (0.28, 0.25, 0.25)), ellipsoid((0, 0.06, 0.2), (0.14, 0.11, 0.14)), soft=0.08)
    add(mesh, join(skull, ellipsoid((-0.24, 0.3, -0.03), (0.08, 0.08, 0.05)), ellipsoid((0.24, 0.3, -0.03), (0.08, 0.08, 0.05))),
        (-0.4, -0.16, -0.3), (0.4, 0.46, 0.4), FUR)
    add(mesh, ellipsoid((0, 0.12, 0.335), (0.065, 0.05, 0.05)), (-0.1, 0.04, 0.26), (0.1, 0.2, 0.42), NOSE, 0.02)
    for side in (-1, 1):
        add(mesh, ellipsoid((side * 0.115, 0.2, 0.205), (0.05, 0.07, 0.04)),
            (side * 0.115 - 0.08, 0.1, 0.14), (side * 0.115 + 0.08, 0.3, 0.28), EYE, 0.02)
        add(mesh, ellipsoid((side * 0.115 + 0.015, 0.225, 0.24), (0.017, 0.02, 0.015)),
            (side * 0.115 - 0.03, 0.19, 0.21), (side * 0.115 + 0.06, 0.26, 0.27), SHINE, 0.01)
    add(mesh, tube((0, -0.01, 0.29), (0, -0.045, 0.285), 0.032), (-0.06, -0.1, 0.22), (0.06, 0.04, 0.34), TOOTH, 0.015)
    crown = cut(ellipsoid((0, 0.18, -0.01), (0.3, 0.265, 0.275)), (0, 0.27, 0), (0, -1, -0.12))
    peak = ellipsoid((0, 0.3, 0.24), (0.2, 0.022, 0.16))
    add(mesh, join(crown, peak, soft=0.02), (-0.36, 0.2, -0.34), (0.36, 0.5, 0.46), cap, 0.025)
    return mesh


def arm(side):
    mesh = Mesh("Arm")
    add(mesh, tube((0, 0, 0), (side * 0.1, -0.13, 0.08), 0.06, 0.05), (-0.24, -0.24, -0.1), (0.24, 0.1, 0.2), FUR, 0.025)
    add(mesh, ellipsoid((side * 0.12, -0.16, 0.11), (0.07, 0.05, 0.07)),
        (side * 0.12 - 0.1, -0.24, 0.02), (side * 0.12 + 0.1, -0.08, 0.2), PAW, 0.02)
    return mesh


def hole():
    mesh = Mesh("Hole")
    heap = without(ellipsoid((0, -0.02, 0), (0.52, 0.13, 0.52)), tube((0, -0.3, 0), (0, 0.4, 0), 0.34), soft=0.05)
    add(mesh, heap, (-0.6, 0, -0.6), (0.6, 0.16, 0.6), EARTH)
    add(mesh, ellipsoid((0, 0, 0), (0.37, 0.02, 0.37)), (-0.42, 0, -0.42), (0.42, 0.06, 0.42), DARK, 0.02)
    return mesh


def write_moles():
    for name, cap in CAPS.items():
        model = ModelFile()
        materials = [model.material("Mole", "Scene", _Color=[1, 1, 1, 1])]
        trunk = model.node("Body", mesh=body(), materials=materials)
        model.node("Head", parent=trunk, position=HEAD, mesh=head(cap), materials=materials)
        for side, place in ((-1, "ArmLeft"), (1, "ArmRight")):
            model.node(place, parent=trunk, position=(side * 0.22, 0.4, 0.06), mesh=arm(side), materials=materials)
        model.write(name)
    model = ModelFile()
    model.node("Hole", mesh=hole(), materials=[model.material("Hole", "Scene", _Color=[1, 1, 1, 1])])
    model.write("MoleHole")


if __name__ == "__main__":
    write_moles()
