#pragma once

#include "platform/data/Fields.h"
#include "screens/leagues/UILeagueDivisionsScrollView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// A screen with all leagues. At the end of a league's week, it also says in which league the player continues.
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
    // Announces whether the player was promoted, was demoted, or stays in their league.
    void SetupChangeLeague(const std::string& oldLeagueType, const std::string& newLeagueType);
    // Called when the player leaves the screen. If this callback isn't set, the screen closes instead.
    std::function<void()> onExit;

    void Back() override;

private:
    const ScreenServices& services;
};

}  // namespace Marrowvale
