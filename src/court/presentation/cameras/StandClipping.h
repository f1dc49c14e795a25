#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Prevents the spectators' stand, which is between the camera and the court, from covering the players. Clips
// everything between the camera and the stand's front wall.
class StandClipping final : public Platform::Behaviour {
public:
    void OnCreated() override;

    FIELDS(wall)

private:
    void Cut(Platform::Camera& camera) const;

    float wall = 0.0f;  // the front wall's distance from the net, in metres
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Gameplay
