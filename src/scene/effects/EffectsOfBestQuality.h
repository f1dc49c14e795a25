#pragma once

#include "scene/effects/CameraEffect.h"
#include "scene/quality/QualityUtil.h"

// Enables the camera effects on its object only at the highest graphics quality, because the effects are expensive:
// each one processes the whole picture at least once.
class EffectsOfBestQuality final : public Platform::Behaviour {
public:
    void OnEnabled() override {
        qualityChanged = Utils::QualityUtil::QualityChanged(GetEngine()).Add([this] { UpdateEffects(); });
        UpdateEffects();
    }
    void OnDisabled() override { qualityChanged = {}; }

private:
    void UpdateEffects() {
        std::vector<CameraEffect*> effects;
        Object().CollectInChildren(effects);
        const bool isBest = Utils::QualityUtil::Level(GetEngine()) == Utils::QualityUtil::NumberOfQualities - 1;
        for (CameraEffect* effect : effects) effect->SetEnabled(isBest);
    }

    Platform::Subscription qualityChanged;
};
