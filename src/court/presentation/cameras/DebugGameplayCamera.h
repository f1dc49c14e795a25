#pragma once

#include "court/presentation/cameras/GameCamera.h"

namespace Gameplay {

// Shows two character models with the same camera and framing as in a match, for tools that don't run a match.
class DebugGameplayCamera final : public Platform::Behaviour {
public:
    // The camera films from behind `player`. `court` must outlive this behaviour.
    DebugGameplayCamera(Platform::SceneObject& player, Platform::SceneObject& opponent,
                        const TennisCourtInterestPointsManager& court)
        : player(&player), opponent(&opponent), court(court) {}

    bool isServing = false;

    void OnCreated() override;
    void OnFrame() override;

private:
    Platform::Ref<Platform::SceneObject> player, opponent;
    const TennisCourtInterestPointsManager& court;
    Platform::Ref<GameCamera> rig;
};

}  // namespace Gameplay
