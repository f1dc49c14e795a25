#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/UITournamentScorecardView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UITournamentTryAgainView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> cost, matchFee;
    Platform::Ref<Platform::Button> tryAgain, close;
    Platform::Ref<UITournamentScorecardView> scorecard;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cost, matchFee, tryAgain, close, scorecard, transitionEnter)
};

// The popup that sells the player another try for their worst match in a tournament round. They pay with gems, and the
// result of the new match replaces the old one. The popup shows all matches of the round and marks the worst one.
class UITournamentTryAgainViewController final : public UI::PopupViewController<UITournamentTryAgainView> {
public:
    UITournamentTryAgainViewController(UITournamentTryAgainView& view, UIViewControllerFactory& screens,
                                       const TournamentTryAgainRequest& request);
};

}  // namespace Marrowvale
