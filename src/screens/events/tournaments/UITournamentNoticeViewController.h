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

    Platform::Event<> Updated;  // every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, tournamentName, leagueName, leagueCrest, sentence, costs, goLabel, steps, prizes, prize,
                 go, close, transitionEnter)
};

// Tells of the next tournament: when it is, and what the first three of the player's league win.
class UITournamentNoticeViewController final : public UI::PopupViewController<UITournamentNoticeView> {
public:
    // Before it opens; shows itself.
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     const TournamentNoticeRequest& request);
    // To somebody who cannot take part yet.
    UITournamentNoticeViewController(UITournamentNoticeView& view, UIViewControllerFactory& screens,
                                     const TournamentLockNoticeRequest& request);
    // While he can sign up.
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

// Whether the player is told today that he can sign up; and that he has been told.
bool ShouldShowTournamentEvent(const ScreenServices& services);
void SetTournamentEventDisplayed(const ScreenServices& services);

}  // namespace Marrowvale
