#pragma once

#include "screens/UIViewControllerFactory.h"
#include "ui/views/ViewController.h"

namespace Metagame {
class PlayerTournamentInfo;
}

namespace Marrowvale {

class UIMainHubViewController;

// The way from a tournament's screen into its next match: whoever lacks strings, coins or gems is shown how he gets
// them, and taps again.
class TournamentMatchRequest {
public:
    // All of it must outlive this; the screen presents what comes up.
    TournamentMatchRequest(UIViewControllerFactory& screens, UIMainHubViewController& hub, UI::ViewController& screen,
                           const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament)
        : screens(screens), hub(hub), screen(screen), tournament(tournament) {}

    void Play();
    // For gems, in place of the worst match of the round.
    void TryAgain();

private:
    // What the match costs besides its fee.
    int32_t GemsFor(bool burnWorstMatch) const;
    void RequestMatch(bool burnWorstMatch);
    void OfferStrings(bool burnWorstMatch);
    void OpenArena(bool burnWorstMatch);
    void TakeString(bool burnWorstMatch);
    void PresentMatchmaking(bool burnWorstMatch, const std::string& replacedString);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    UI::ViewController& screen;
    const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament;  // that which the screen shows
    bool isEntering = false;  // from the tap until the way is closed or given up
};

}  // namespace Marrowvale
