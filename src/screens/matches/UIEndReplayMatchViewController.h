#pragma once

#include "match/data/MatchData.h"
#include "net/messages/SessionMessages.h"
#include "screens/matches/UIMatchResultView.h"
#include "ui/views/ViewController.h"

namespace Server {
struct ReplayMatchEndedMessage;
}

namespace Marrowvale {

class UIEndReplayMatchView final : public UIMatchResultView {};

// The end screen of a replay. It shows no rewards.
class UIEndReplayMatchViewController final : public UI::ViewControllerImplementation<UIEndReplayMatchView> {
public:
    // Shows the result from the point of view of the player with this id.
    UIEndReplayMatchViewController(UIEndReplayMatchView& view, UIViewControllerFactory& screens,
                                   const Metagame::MatchData& match, const std::string& playerId,
                                   std::function<void()> exit);

    void ReplayEndMatch(const Server::ReplayMatchEndedMessage& result);
    void Present() override;

private:
    const Gameplay::PlayerProfile player, opponent;
    const std::function<void()> exit;
    bool hasWon = false;
};

}  // namespace Marrowvale
