#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Hides the stand over which the camera looks, so that it never covers the players. Everything between the camera and
// the stand's front wall is clipped.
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
