#include "ui/blur/Blur.h"

using namespace Platform;

// Blurs the picture in one or two passes. Each pass blurs horizontally, then vertically. The second pass reaches twice
// as far as the first.
Blur::Picture Blur::Apply(Stage& stage, Picture picture) {
    if (!material) material = stage.assets.CreateMaterial("Blur");
    const auto pixels = [this](int size) {
        return std::max(Mathf::TruncateToInt(renderTargetSize * static_cast<float>(size)), 1);
    };
    const int width = pixels(picture->Width()), height = pixels(picture->Height());
    const auto shrink = [&](int newWidth, int newHeight, Material* with) {
        const Picture drawn = stage.rendering.GetTemporary(newWidth, newHeight);
        stage.rendering.Blit(std::exchange(picture, drawn), drawn.get(), with);
    };
    const auto draw = [&](Material* with) { shrink(width, height, with); };
    // Shrink the picture in steps, to half its size each time, so that every pixel affects the result. Otherwise, fine
    // lines would leave stripes.
    while (picture->Width() > 2 * width) shrink(picture->Width() / 2, picture->Height() / 2, nullptr);
    draw(nullptr);
    for (int pass = 1; pass <= static_cast<int>(passes); ++pass) {
        const float reach = range * static_cast<float>(pass);
        material->values.Set("_Offsets", Vector4{reach / static_cast<float>(width), 0, 0, 0});
        draw(material.get());
        material->values.Set("_Offsets", Vector4{0, reach / static_cast<float>(height), 0, 0});
        draw(material.get());
    }
    return picture;
}
