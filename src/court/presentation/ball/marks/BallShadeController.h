#pragma once

#include "flight/OfficialReviewUtil.h"
#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/particles/ParticleSystem.h"

namespace Gameplay {

// The mark that a ball leaves where it bounces.
class BallShadeController final : public Platform::Behaviour {
public:
    void Show(const OfficialReviewUtil::BallEllipse& ballEllipse, bool playSmoke);
    // Sets how visible the mark is, from 0 (invisible) to 1.
    void SetTransparency(float value);

    void OnCreated() override { smoke->Stop(); }

    FIELDS(renderer, smoke, yOffset)

private:
    Platform::Ref<Platform::Renderer> renderer;
    Platform::Ref<Platform::ParticleSystem> smoke;
    float yOffset = 0.01f;
};

}  // namespace Gameplay
