#pragma once

#include "screens/UIViewControllerFactory.h"
#include "ui/views/ViewController.h"

namespace Metagame {
class PlayerTournamentInfo;
}

namespace Marrowvale {

class UIMainHubViewController;

// Starts the player's next tournament match. If the player lacks racket strings, coins or gems, popups offer them
// first.
class TournamentMatchRequest {
public:
    // The arguments must outlive this object. The popups open over the screen.
    TournamentMatchRequest(UIViewControllerFactory& screens, UIMainHubViewController& hub, UI::ViewController& screen,
                           const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament)
        : screens(screens), hub(hub), screen(screen), tournament(tournament) {}

    void Play();
    // Offers a match, for gems, that replaces the player's worst match of the round.
    void TryAgain();

private:
    // Returns the price in gems, in addition to the entry fee. It's 0 unless the match replaces the worst one.
    int32_t GemsFor(bool burnWorstMatch) const;
    void RequestMatch(bool burnWorstMatch);
    void OfferStrings(bool burnWorstMatch);
    void OpenArena(bool burnWorstMatch);
    void TakeString(bool burnWorstMatch);
    void PresentMatchmaking(bool burnWorstMatch, const std::string& replacedString);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    UI::ViewController& screen;
    const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament;  // owned by the screen, which may replace it
    bool isEntering = false;  // true while the arena is loading and during matchmaking
};

}  // namespace Marrowvale
