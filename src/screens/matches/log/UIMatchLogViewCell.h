#pragma once

#include "metagame/caches/matches/BattleLogCache.h"
#include "model/cards/ItemAssets.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

class UIViewControllerFactory;

// Shows one of the two players of a past match. Each match in the list has two of these views.
class UIMatchLogSideView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> bust, face, flag;  // only one of bust and face is visible
    Platform::Ref<Platform::Text> points, name, trophies;
    Platform::Ref<Platform::SceneObject> forfeit;

    void Setup(const Metagame::BattleLogPlayer& player, const Metagame::CharacterEquippedAssets& look, int32_t score,
               bool hasWon, bool hasForfeited);

    FIELDS(bust, face, flag, points, name, trophies, forfeit)
};

// The entry of a past match in the list.
class UIMatchLogViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<UIMatchLogSideView> player, opponent;
    Platform::Ref<Platform::SceneObject> victory, defeat;
    Platform::Ref<Platform::Text> place, coins, trophies;
    Platform::Ref<Platform::Button> opponentButton, compare, share, replay;

    struct Actions {
        std::function<void()> showOpponent, compare, share, replay;
    };
    void Setup(const UIViewControllerFactory& screens, const Metagame::BattleLogEntry& match, Actions actions);

    FIELDS(player, opponent, victory, defeat, place, coins, trophies, opponentButton, compare, share, replay)

private:
    std::vector<Platform::Subscription> clicks;
};

}  // namespace Marrowvale
