#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Cuts away the stand that its camera looks over, straight down at its wall, so that players are seen up to there.
class StandCut final : public Platform::Behaviour {
public:
    void OnCreated() override;

    FIELDS(wall)

private:
    void Cut(Platform::Camera& camera) const;

    float wall = 0.0f;  // metres from the net
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
