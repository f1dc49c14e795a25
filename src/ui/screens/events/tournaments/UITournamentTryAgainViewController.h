#pragma once

#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/popup/PopupViewController.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/events/EventScreens.h"
#include "ui/screens/events/tournaments/UITournamentScorecardView.h"

namespace Marrowvale {

class UITournamentTryAgainView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> cost;
    Platform::Ref<Platform::Button> tryAgain, close;
    Platform::Ref<UITournamentScorecardView> scorecard;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cost, tryAgain, close, scorecard, transitionEnter)
};

// What another match costs, and which one it would replace.
class UITournamentTryAgainViewController final : public UI::PopupViewController<UITournamentTryAgainView> {
public:
    UITournamentTryAgainViewController(UITournamentTryAgainView& view, UIViewControllerFactory& screens,
                                       const TournamentTryAgainRequest& request);
};

}  // namespace Marrowvale
