#pragma once

#include <functional>

#include "match/data/MatchData.h"
#include "server/matchend/IMatchServerEndMatchHandler.h"

namespace Gameplay {

// The human player's trophies and currency before the end of a tutorial match.
struct OnboardPlayer {
    std::string publicId;
    int32_t trophies = 0;
    int64_t softCurrency = 0;
    int32_t hardCurrency = 0;
};

// Creates the results of a match against the tutorial's bot. The back-end sends only the winner's reward, and this
// class calculates the rest.
class OnboardServerMatchEndHandler final : public IMatchServerEndMatchHandler {
public:
    OnboardServerMatchEndHandler(const Metagame::ServerMatchData& match, std::function<OnboardPlayer()> getPlayer)
        : match(match), getPlayer(std::move(getPlayer)) {}

    std::string UploadReplay(const std::string&, const ReplayInfo&) override { return {}; }
    Server::MatchEndedMessage Parse(const protos::MatchEndedResponse& response,
                                    const std::map<Team, int32_t>& scores) override;

private:
    const Metagame::ServerMatchData match;
    const std::function<OnboardPlayer()> getPlayer;
};

}  // namespace Gameplay
