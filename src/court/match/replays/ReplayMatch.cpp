#include "court/match/replays/ReplayMatch.h"

#include "match/replay/ReplayMatchData.h"

namespace Gameplay {

namespace {

Metagame::ServerMatchData MatchOf(const ReplayInfo& replay, const Metagame::ItemConfigCollection& items) {
    return Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(replay.matchData, items),
                                           replay.matchData.GameIds(), replay.matchData.seed, 0, "");
}

}  // namespace

ReplayMatch::ReplayMatch(const MatchServices& services, ReplayInfo replay)
    : SpectatedMatch(services, replay.gameplayRemoteConfig, MatchOf(replay, services.items)) {
    Session().World =
        MatchManager(services).CreateReplayServerMatch(remoteConfig, Data(), std::move(replay.inputs), Session());
}

}  // namespace Gameplay
