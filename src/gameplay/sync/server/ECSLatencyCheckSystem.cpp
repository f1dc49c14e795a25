#include "gameplay/sync/server/ECSLatencyCheckSystem.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "flight/FixedStep.h"
#include "net/messages/StateMessages.h"

namespace Gameplay {

ECSLatencyCheckSystem::ECSLatencyCheckSystem(Server::IMatchServer& session, GameContext& game, TimeoutContext& timeout,
                                             InputContext& input, const GameConfig& config)
    : session(session),
      config(config),
      reports(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreReceiveBallInput, InputMatcher::ECSApproved))),
      waits(Needs(timeout.GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSReceivePositionTimeout, TimeoutMatcher::ECSFixedTimer)))),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSTeam))) {}

void ECSLatencyCheckSystem::Execute() {
    const float threshold = config.Parameters.LatencyTolerance() * 0.5f / FixedStep::Seconds();
    for (TimeoutEntity* wait : waits) {
        if (static_cast<float>(wait->eCSFixedTimer().Ticks) <= threshold) {
            Flag(GetPlayerIdForTeam(wait->eCSReceivePositionTimeout().Team));
        } else {
            CountReports();
        }
    }
}

int32_t ECSLatencyCheckSystem::GetPlayerIdForTeam(Team team) const {
    for (GameEntity* player : players) {
        if (player->eCSTeam().Team == team) return player->eCSPlayer().Id;
    }
    return -1;
}

void ECSLatencyCheckSystem::Flag(int32_t playerId) {
    constexpr int32_t stabilizationThreshold = 2;
    if (std::ranges::find(lagging, playerId, &LaggingPlayer::id) != lagging.end()) return;
    lagging.push_back({playerId, stabilizationThreshold});
    session.SendLatencyLevel({Server::LatencyLevel::HighLatency, playerId});
}

void ECSLatencyCheckSystem::CountReports() {
    for (InputEntity* report : reports) {
        const auto player = std::ranges::find(lagging, report->eCSPreReceiveBallInput().OwnerId, &LaggingPlayer::id);
        if (player == lagging.end() || --player->reportsLeft > 0) continue;
        const int32_t playerId = player->id;
        lagging.erase(player);
        session.SendLatencyLevel({Server::LatencyLevel::LowLatency, playerId});
    }
}

}  // namespace Gameplay
