#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/ui/text/Text.h"

namespace Metagame {

// What is seen of a player whose strength is going: drops that fly from him, and a word when it is gone.
class LowStaminaVisualController final : public Platform::Behaviour {
public:
    void ShowLowStaminaEffect(float current, float max);
    void HideLowStaminaEffect() { Object().SetActive(false); }
    // Lets the word rise.
    void AnimateVerticalWorldPosition();

    void OnDestroyed() override { rise.Kill(); }

    FIELDS(particle, tiredText)

private:
    Platform::Ref<Platform::ParticleSystem> particle;  // of one a second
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
