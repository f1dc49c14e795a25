#include "screens/matches/UIEndReplayMatchViewController.h"

#include "core/tasks/Singleton.h"
#include "core/util/NumberText.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "net/messages/MatchResultMessages.h"

namespace Marrowvale {

UIEndReplayMatchViewController::UIEndReplayMatchViewController(UIEndReplayMatchView& view,
                                                               UIViewControllerFactory& screens,
                                                               const Metagame::MatchData& match,
                                                               const std::string& playerId, std::function<void()> exit)
    : ViewControllerImplementation(view),
      player(match.P1->PlayerId == playerId ? match.P1 : match.P2),
      opponent(match.P1->PlayerId == playerId ? match.P2 : match.P1),
      exit(std::move(exit)) {
    view.SetupPlayers(*player, player->Locale, *opponent, screens);
    const auto trophies = [](int32_t number) {
        return Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true});
    };
    view.labelTrophiesPlayer->SetText(trophies(player->Trophies));
    view.labelTrophiesOpponent->SetText(trophies(opponent->Trophies));
    view.ShowAttributes(true);
    Subscribe(view.continueButton->onClick, [this] { this->exit(); });
}

void UIEndReplayMatchViewController::ReplayEndMatch(const Server::ReplayMatchEndedMessage& result) {
    const auto score = [&](const auto& profile) { return result.scores.at(profile->Team); };
    const auto hasForfeited = [&](const auto& profile) { return result.forfeited.at(profile->Team); };
    hasWon = hasForfeited(opponent) || (score(player) > score(opponent) && !hasForfeited(player));
    TView().ShowScore(score(player), score(opponent), hasWon);
    if (hasForfeited(player)) {
        TView().ShowForfeit(player.Id);
    } else if (hasForfeited(opponent)) {
        TView().ShowForfeit(opponent.Id);
    }
}

void UIEndReplayMatchViewController::Present() {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(GetEngine());
    hasWon ? sounds.PlayVictory() : sounds.PlayDefeat();
}

}  // namespace Marrowvale
