/*
 * Creates the effect's material on first use and passes all drawing on to the stage's renderer, so
 * shader values that an effect sets in Material() stay there for its later draws.
 */
#include "scene/effects/CameraEffect.h"

using namespace Platform;

Platform::Material& CameraEffect::Material() {
    if (!material) material = Stage::Of(GetEngine())->assets.CreateMaterial(shader);
    return *material;
}

CameraEffect::Picture CameraEffect::Temporary(int width, int height) {
    // Callers may divide a small picture's size down to 0, for example 3 / 4, so each side gets at
    // least 1 pixel.
    return Stage::Of(GetEngine())->rendering.GetTemporary(std::max(width, 1), std::max(height, 1));
}

void CameraEffect::Draw(std::shared_ptr<const Texture> source, const RenderTexture* destination, int pass) {
    Stage::Of(GetEngine())->rendering.Blit(std::move(source), destination, &Material(), pass);
}

CameraEffect::Picture CameraEffect::Draw(const Picture& source, int width, int height, int pass) {
    const Picture drawn = Temporary(width, height);
    Draw(source, drawn.get(), pass);
    return drawn;
}

void CameraEffect::Copy(const Picture& source, const RenderTexture* destination) {
    Stage::Of(GetEngine())->rendering.Blit(source, destination);
}
