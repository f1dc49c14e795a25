/*
 * Turns the response for a tutorial match into one result per player. Parse finds out which
 * profile belongs to the human, takes that player's balances from the callback, and reads a single
 * reward from the response. The reward goes to the winner, and if the human has lost, its coins
 * are also taken from the human.
 */
#include "server/matchend/OnboardServerMatchEndHandler.h"

#include <algorithm>

#include "net/messages/MatchResultMessages.h"
#include "server/tennis-protos/match_ended.pb.h"

namespace Gameplay {

namespace {

using Server::EndMatchPlayerResult;

// The initial values apply if the response lists no player.
struct Reward {
    int32_t trophies = 5;
    int32_t softCurrency = 500;
    Server::EndMatchPrize prize;
};

Reward ParseReward(const protos::MatchEndedResponse& response) {
    Reward reward;
    // Expects at most one entry. With several, the last one visited would count, and protobuf maps
    // have no fixed order.
    for (const auto& [publicId, player] : response.payload().players()) {
        reward.trophies = player.trophiesdelta();
        reward.softCurrency = player.softcurrencydelta();
        if (player.has_matchchest()) {
            const protos::MatchChest& chest = player.matchchest();
            reward.prize = {static_cast<int16_t>(chest.position()), chest.subtype(), chest.tourid()};
        }
    }
    return reward;
}

void Win(EndMatchPlayerResult& winner, const Reward& reward) {
    winner.Prize = reward.prize;
    winner.TrophiesDelta = reward.trophies;
    winner.SoftCurrencyDelta = reward.softCurrency;
    winner.Trophies += reward.trophies;
    winner.SoftCurrency += reward.softCurrency;
}

// Takes coins from the player who has lost, but no trophies, because this is a match of the tutorial.
void Lose(EndMatchPlayerResult& loser, const Reward& reward) {
    loser.SoftCurrencyDelta = -reward.softCurrency;
    // The balance stops at 0, but the delta doesn't: with 300 coins and a reward of 500, the
    // balance becomes 0 and the delta is -500.
    loser.SoftCurrency = std::max<int64_t>(0, loser.SoftCurrency - reward.softCurrency);
}

}  // namespace

Server::MatchEndedMessage OnboardServerMatchEndHandler::Parse(const protos::MatchEndedResponse& response,
                                                              const std::map<Team, int32_t>& scores) {
    const auto resultOf = [&](const PlayerServerProfile& profile) {
        EndMatchPlayerResult result;
        result.PublicId = profile->PlayerId;
        result.PlayerName = profile->Name;
        // Throws std::out_of_range if the team has no entry in the scores.
        result.Score = static_cast<int16_t>(scores.at(profile->Team));
        result.PlayerId = profile.Id;
        result.TourId = match.TourId;
        return result;
    };
    const OnboardPlayer player = getPlayer();
    // Any id other than that of P1 makes P2 the human.
    const bool isFirst = match.P1->PlayerId == player.publicId;
    EndMatchPlayerResult own = resultOf(isFirst ? match.P1 : match.P2);
    EndMatchPlayerResult bot = resultOf(isFirst ? match.P2 : match.P1);
    own.Trophies = std::max(0, player.trophies);
    own.SoftCurrency = player.softCurrency;
    own.HardCurrency = player.hardCurrency;
    own.Mu = (isFirst ? match.P1 : match.P2)->Mu;
    own.Sigma = (isFirst ? match.P1 : match.P2)->Sigma;

    const Reward reward = ParseReward(response);
    // A draw counts as a win for the bot: at 3:3, the bot gets the reward and the human loses
    // coins.
    if (own.Score > bot.Score) {
        Win(own, reward);
    } else {
        Win(bot, reward);
        Lose(own, reward);
    }
    return {{{own.PublicId, own}, {bot.PublicId, bot}}};
}

}  // namespace Gameplay
