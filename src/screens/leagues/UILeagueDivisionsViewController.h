#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/UILeagueDivisionsScrollView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// All leagues on a screen of their own; also what a change of league says.
class UILeagueDivisionsView final : public UI::CanvasView {
public:
    Platform::Ref<UILeagueDivisionsScrollView> divisions;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<Platform::Text> outcomeText;
    Platform::Ref<UIFxActionPlayer> outcome;

    FIELDS_AFTER(CanvasView, divisions, close, outcomeText, outcome)
};

class UILeagueDivisionsViewController final : public UI::ViewControllerImplementation<UILeagueDivisionsView> {
public:
    UILeagueDivisionsViewController(UILeagueDivisionsView& view, const ScreenServices& services);

    void Setup(const std::string& leagueType);
    // Tells whether the player has gone up, stays, or has gone down.
    void SetupChangeLeague(const std::string& oldLeagueType, const std::string& newLeagueType);
    // In place of just closing it.
    std::function<void()> onExit;

    void Back() override;

private:
    const ScreenServices& services;
};

}  // namespace Marrowvale
