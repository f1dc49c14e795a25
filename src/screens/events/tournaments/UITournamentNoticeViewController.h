#pragma once

#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "screens/hub/HubPopups.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UITournamentNoticeView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> tournamentName, leagueName, sentence, costs, goLabel;
    Platform::Ref<Platform::Picture> leagueCrest;
    Platform::Ref<UITournamentTimelineView> steps;
    Platform::Ref<Platform::SceneObject> prizes;
    const Platform::ViewTemplate* prize = nullptr;
    Platform::Ref<Platform::Button> go, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, tournamentName, leagueName, leagueCrest, sentence, costs, goLabel, steps, prizes, prize,
                 go, close, transitionEnter)
};

// The popup that announces the next tournament, with its dates and the prizes for the first three places in the
// player's league. There is a constructor for each occasion.
class UITournamentNoticeViewController final : public UI::PopupViewController<UITournamentNoticeView> {
public:
    // Creates the popup that appears before registration opens. It shows a countdown, then a button that leads to the
    // tournament.
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     const TournamentNoticeRequest& request);
    // Creates the popup for players who haven't unlocked tournaments yet. It says how many trophies they need.
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     const TournamentLockNoticeRequest& request);
    // Creates the popup that appears while registration is open. It invites the player to sign up.
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     const TournamentEventPopupRequest& request);

    void Back() override { close(); }

private:
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     std::shared_ptr<const Metagame::TournamentInfo> tournament,
                                     std::function<void()> goThere, bool isInvitation);
    void Update();

    UIViewControllerFactory& screens;
    const std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::optional<Metagame::TournamentLeagueInfo> league;
    std::function<void()> close;
};

// Returns true if it's time to invite the player to sign up for the tournament. This happens at most once a day.
bool ShouldShowTournamentEvent(const ScreenServices& services);
void SetTournamentEventDisplayed(const ScreenServices& services);

}  // namespace Marrowvale
