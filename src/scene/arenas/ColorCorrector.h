#pragma once

#include "platform/loop/Event.h"
#include "scene/arenas/ArenaSharedAssetsManager.h"
#include "stage/rendering/Light.h"

namespace Arenas {

// Corrects the colours of a whole arena, by setting a matrix that all its shaders use. Also turns off details of the
// arena if the graphics quality is low.
class ColorCorrector final : public Platform::Behaviour {
public:
    enum class DebubMode : int32_t { Ambient, Directional, Normals };

    float brightness = 0.0f, contrast = 1.0f, saturation = 1.0f, exposure = 1.0f;
    float hue = 0.0f;  // in degrees
    bool debugLighting = false, debugVertexBakedAO = false;
    DebubMode debugMode = DebubMode::Ambient;
    Platform::Ref<Platform::Light> directionalLight;
    // Rotates the apparent direction of the light by these angles, in degrees.
    float rotationLeftRight = 0.0f, rotationUpDown = 0.0f;

    std::shared_ptr<ArenaSharedAssetsManager> ArenaSharedAssetsFactory() const { return arenaSharedAssetsFactory; }
    void SetArenaSharedAssetsFactory(std::shared_ptr<ArenaSharedAssetsManager> value);

    void UpdateColorCorrectionUniforms();
    void SetupAdjustedLightDirection(bool flipped);

    void QualityChanged();
    void SetQualityHigh() { SetQuality(true, false, true); }
    void SetQualityMedium() { SetQuality(false, true, true); }
    void SetQualityLow() { SetQuality(false, false, false); }
    void SetClothEnabled(bool value);
    // Shows or hides the pictures on the screens around the court.
    void SetVideoPlayerClips(bool value);

    void OnEnabled() override;
    void OnDisabled() override { qualityChanged = {}; }

private:
    void SetQuality(bool high, bool medium, bool lively);

    std::shared_ptr<ArenaSharedAssetsManager> arenaSharedAssetsFactory;
    Platform::Subscription qualityChanged;
};

}  // namespace Arenas
