"""Pictures as arrays: rows from top to bottom, with red, green, blue and alpha from 0 to 1."""

import numpy as np
from PIL import Image


def shrunk(picture, times):
    """Shrinks a picture by a whole number, which smooths its edges."""
    height, width = picture.shape[0] // times, picture.shape[1] // times
    solid = np.concatenate([picture[..., :3] * picture[..., 3:], picture[..., 3:]], axis=2)
    solid = solid.reshape(height, times, width, times, 4).mean(axis=(1, 3))
    solid[..., :3] /= np.maximum(solid[..., 3:], 1e-4)
    return solid


def with_edges_continued(picture):
    """Extends the colours at the picture's edges into its transparent areas. Otherwise, texture filtering and mipmaps
    would show a dark rim."""
    height, width = picture.shape[:2]
    side = 1 << (max(height, width) - 1).bit_length()
    solid = np.zeros((side, side, 4), np.float32)
    solid[:height, :width, :3] = picture[..., :3] * picture[..., 3:]
    solid[:height, :width, 3:] = picture[..., 3:]
    copies = [solid]
    while len(copies[-1]) > 1:
        half = len(copies[-1]) // 2
        copies.append(copies[-1].reshape(half, 2, half, 2, 4).mean(axis=(1, 3)))
    colour = copies[-1][..., :3] / max(float(copies[-1][0, 0, 3]), 1e-6)
    for copy in reversed(copies[:-1]):
        colour = colour.repeat(2, axis=0).repeat(2, axis=1)
        cover = copy[..., 3:]
        colour += np.minimum(cover * 4, 1) * (copy[..., :3] / np.maximum(cover, 1e-6) - colour)
    return np.concatenate([colour[:height, :width], picture[..., 3:]], axis=2)


def save(picture, path):
    pixels = np.clip(with_edges_continued(picture) * 255 + 0.5, 0, 255).astype(np.uint8)
    Image.fromarray(pixels, "RGBA").save(path)
