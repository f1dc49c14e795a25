#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/ui/text/Text.h"

namespace Metagame {

// Shows that a player is getting tired: drops of sweat when less than half of the stamina is left, and a rising text
// when none is left.
class LowStaminaVisualController final : public Platform::Behaviour {
public:
    void ShowLowStaminaEffect(float current, float max);
    void HideLowStaminaEffect() { Object().SetActive(false); }
    // Makes the text rise, then hides it.
    void AnimateVerticalWorldPosition();

    void OnDestroyed() override { rise.Kill(); }

    FIELDS(particle, tiredText)

private:
    Platform::Ref<Platform::ParticleSystem> particle;  // emits one drop per second if rateFactor is 1
    Platform::Ref<Platform::Text> tiredText;
    bool canShowText = false;
    Platform::Tween rise;
};

}  // namespace Metagame

namespace Gameplay {

class ECSLowStaminaVisualSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSLowStaminaVisualSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
