#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/graphics/UICustomRotatedGradient.h"
#include "ui/framework/popup/PopupViewController.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/cards/widgets/UIDeckStatsView.h"
#include "ui/screens/people/PeopleScreens.h"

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

// How strong somebody's team is.
class UIProfileTeamStatsViewController final : public UI::PopupViewController<UIProfileTeamStatsView> {
public:
    UIProfileTeamStatsViewController(UIProfileTeamStatsView& view, UIViewControllerFactory& screens,
                                     const ProfileTeamStatsRequest& request);
};

}  // namespace Marrowvale
