#pragma once

#include "court/presentation/cameras/GameCamera.h"

namespace Gameplay {

// Films two figures as their match would be filmed, where there is no match.
class DebugGameplayCamera final : public Platform::Behaviour {
public:
    // Seen from behind the player. The court must outlive it.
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
