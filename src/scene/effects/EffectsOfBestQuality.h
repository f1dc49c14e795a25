#pragma once

#include "scene/effects/CameraEffect.h"
#include "scene/quality/QualityUtil.h"

// Lets the effects beside it run only where the graphics are best: each costs a pass over the whole picture, and more.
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
