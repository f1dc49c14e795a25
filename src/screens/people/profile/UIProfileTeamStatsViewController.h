#pragma once

#include "platform/data/Fields.h"
#include "screens/cards/widgets/UIDeckStatsView.h"
#include "screens/people/PeopleScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/graphics/UICustomRotatedGradient.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIProfileTeamStatsView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Picture> playerAvatar, playerCharacter;
    Platform::Ref<UICustomRotatedGradient> characterColor;
    Platform::Ref<Platform::Text> playerName;
    Platform::Ref<UIDeckStatsView> deckStats;
    Platform::Ref<Platform::Button> close;

    FIELDS_AFTER(CanvasView, transitionEnter, playerAvatar, playerCharacter, characterColor, playerName, deckStats,
                 close)
};

// The popup that shows how strong a player's team is.
class UIProfileTeamStatsViewController final : public UI::PopupViewController<UIProfileTeamStatsView> {
public:
    UIProfileTeamStatsViewController(UIProfileTeamStatsView& view, UIViewControllerFactory& screens,
                                     const ProfileTeamStatsRequest& request);
};

}  // namespace Marrowvale
