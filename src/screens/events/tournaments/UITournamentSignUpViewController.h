#pragma once

#include "metagame/clients/events/EventsClient.h"
#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/UITournamentGroundView.h"
#include "screens/events/tournaments/UITournamentLeagueSelectorView.h"
#include "screens/events/tournaments/UITournamentPrizeScrollView.h"
#include "screens/events/tournaments/UITournamentTimelineView.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UITournamentSignUpView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;

    Platform::Ref<UITournamentGroundView> ground;
    Text time, tournamentName, leaguePrizes, capLevel;
    Platform::Ref<UITournamentTimelineView> steps;
    Platform::Ref<UITournamentLeagueSelectorView> leagues;
    Platform::Ref<Platform::RectTransform> pointer;  // points at the selected league
    Platform::Ref<UITournamentPrizeScrollView> prizes;
    Platform::Ref<Platform::Button> signUp, back, rules;
    Text signUpCost, hint;
    Text notice;  // says why the player can't sign up; replaces the button
    Platform::Ref<UIFxActionPlayer> transition;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, ground, time, tournamentName, leaguePrizes, capLevel, steps, leagues, pointer, prizes,
                 signUp, back, rules, signUpCost, hint, notice, transition)
};

// The screen that shows the next tournament with its leagues and their prizes. The player can sign up for the
// tournament here.
class UITournamentSignUpViewController final : public UI::ViewControllerImplementation<UITournamentSignUpView> {
public:
    UITournamentSignUpViewController(UITournamentSignUpView& view, UIViewControllerFactory& screens,
                                     const TournamentSignUpRequest& request);

    void Present() override;
    void Back() override { Close(); }

private:
    using League = Metagame::TournamentLeagueInfo;

    bool CanEnroll(const League& league) const;
    void SelectLeague(const League& league);
    void ShowLeague();
    void Update();
    void RequestSignUp();
    void SignUp(bool useGems);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    const std::shared_ptr<const Metagame::TournamentInfo> tournament;
    std::optional<League> selected;
    bool isWaiting = false;  // whether a sign-up request is in flight
};

}  // namespace Marrowvale
