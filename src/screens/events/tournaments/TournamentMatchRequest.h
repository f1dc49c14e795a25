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
    // All arguments must outlive this object. Popups open on top of `screen`.
    TournamentMatchRequest(UIViewControllerFactory& screens, UIMainHubViewController& hub, UI::ViewController& screen,
                           const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament)
        : screens(screens), hub(hub), screen(screen), tournament(tournament) {}

    void Play();
    // Offers the player an extra match for gems. Its result replaces the player's worst match of the round.
    void TryAgain();

private:
    // Returns how many gems the match costs, in addition to the entry fee in coins. Only an extra match that replaces
    // the player's worst match costs gems.
    int32_t GemCost(bool burnWorstMatch) const;
    void RequestMatch(bool burnWorstMatch);
    void OfferStrings(bool burnWorstMatch);
    void OpenArena(bool burnWorstMatch);
    void TakeString(bool burnWorstMatch);
    void PresentMatchmaking(bool burnWorstMatch, const std::string& replacedString);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    UI::ViewController& screen;
    const std::shared_ptr<Metagame::PlayerTournamentInfo>& tournament;  // a reference, because the screen updates it
    bool isEntering = false;  // true while the arena is loading and during matchmaking
};

}  // namespace Marrowvale
