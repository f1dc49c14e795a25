#include "court/hud/messages/StrokeLabels.h"

#include "core/device/MatchPreferences.h"
#include "court/hud/MatchHud.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/messages/ECSStrokeTypeIndicatorSystem.h"
#include "court/hud/messages/StrokeIndicatorViews.h"
#include "court/presentation/ArrangeForWindow.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

namespace {

// Returns whether the players' shouts are shown as text. The remote configuration can turn the texts off for everyone.
// Otherwise, the player's own setting decides. Players who have never changed this setting see the texts until they
// have unlocked the arena that the remote configuration names.
bool AreStrokesNamed(const MatchPresentation& match) {
    const MatchServices& services = match.belongings.services;
    const Utils::RemoteConfigurationUtil& remote = services.configuration.RemoteConfiguration();
    if (!remote.EnableStrokeTypeIndicator) return false;
    const Marrowvale::MatchPreferences preferences(Marrowvale::Preferences::Of(services.engine));
    const auto [areNamed, isChosen] = preferences.GetStrokeTypeIndicatorEnabled();
    if (isChosen) return areNamed;
    return services.tours.GetHighestUnlockedTour(match.local.profile->MaxTrophies).TourNumber <
           remote.DisableDefaultStrokeTypeIndicatorAtTour;
}

GameEntity& AddFollower(MatchPresentation& match, int16_t playerId, Platform::SceneObject& label) {
    UIGameplayViewController& screen = ScreenOf(match.contexts);
    label.SetParent(screen.GetView().Object());
    label.SetSiblingIndex(0);  // behind the bubbles with emoji and phrases
    GameEntity* entity = match.contexts.game().CreateEntity();
    entity->AddECSFollowPlayer(
        {.PlayerId = playerId, .Visual = &label, .CanvasRectTransform = &screen.TView().GetRect()});
    // In a wide window, the camera is closer to the local player, so place their label higher.
    ArrangeForWindow(match.belongings, [entity, isPlayer = playerId == match.local.profile.Id](bool isWide) {
        const float height = !isPlayer ? 150.0f : isWide ? 740.0f : 350.0f;
        entity->eCSFollowPlayer().Offset = {-50.0f, height, 0.0f};
    });
    return *entity;
}

}  // namespace

void AddStrokeLabels(MatchPresentation& match) {
    MatchScreenFactory& views = ScreenFactoryOf(match.contexts);
    const bool areStrokesNamed = AreStrokesNamed(match);
    for (const MatchPresentation::Player* player : {&match.local, &*match.opponent}) {
        const int16_t id = player->profile.Id;
        if (areStrokesNamed) {
            player->entity.setECSStrokeTypeIndicator(true);
            auto& label = views.CreateStrokeTypeIndicatorView();
            AddFollower(match, id, label.Object()).AddECSStrokeTypeIndicatorView(&label, id);
        }
        auto& skill = views.CreateStringSkillIndicatorView();
        AddFollower(match, id, skill.Object()).AddECSStringSkillIndicatorView(&skill, id);
    }
    match.rows.Add<ECSStrokeTypeIndicatorSystem>(match.contexts.game());
}

}  // namespace Gameplay
