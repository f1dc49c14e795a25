#include "court/presentation/characters/LowStaminaVisualController.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "platform/loop/Engine.h"
#include "ui/views/Framework.h"

using namespace Platform;

namespace Metagame {

void LowStaminaVisualController::ShowLowStaminaEffect(float current, float max) {
    constexpr float FewestDrops = 5.0f, MostDrops = 8.0f;  // drops per second when no stamina is left
    Object().SetActive(true);
    const float missing = 1.0f - current / max;
    const float draw = std::uniform_real_distribution<float>(FewestDrops, MostDrops)(GetEngine().random);
    particle->rateFactor = missing * draw;
    if (current != 0.0f) {
        canShowText = true;
    } else if (std::exchange(canShowText, false)) {
        tiredText->SetText(Marrowvale::UI::Framework::Of(GetEngine()).localize("tired_tips"));
        AnimateVerticalWorldPosition();
    }
}

void LowStaminaVisualController::AnimateVerticalWorldPosition() {
    constexpr float Height = 2.0f, Seconds = 1.0f;
    SceneObject& label = tiredText->Object();
    label.SetActive(true);
    label.transform.localPosition = {};
    rise.Kill();
    const auto move = [&label](float y) {
        const Vector3 place = label.transform.Position();
        label.transform.SetPosition({place.x, y, place.z});
    };
    rise = GetEngine().tweens.To([&label] { return label.transform.Position().y; }, Height, Seconds, move);
    rise.OnComplete([&label] { label.SetActive(false); });
}

}  // namespace Metagame

namespace Gameplay {

ECSLowStaminaVisualSystem::ECSLowStaminaVisualSystem(GameContext& game)
    : game(game), players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStamina))) {}

void ECSLowStaminaVisualSystem::Execute() {
    for (GameEntity* player : players) {
        const ECSStaminaComponent& stamina = player->eCSStamina();
        for (GameEntity* effects : game.GetEntitiesWithECSGameEffectsVisual(player->eCSPlayer().Id)) {
            auto& effect = *effects->eCSGameEffectsVisual().LowStaminaSceneObject;
            if (stamina.CurrentValue < stamina.MaxValue * 0.5f) {
                effect.ShowLowStaminaEffect(stamina.CurrentValue, stamina.MaxValue);
            } else {
                effect.HideLowStaminaEffect();
            }
        }
    }
}

}  // namespace Gameplay
