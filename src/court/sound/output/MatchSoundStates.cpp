#include "court/sound/output/MatchSoundStates.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "model/matches/ArenaCourtAssets.h"

namespace Gameplay {

using namespace Audio;

namespace {

RallyState RallyOf(int32_t strokes) {
    if (strokes < 1) return RallyState::None;
    if (strokes == 1) return RallyState::OneStroke;
    if (strokes == 2) return RallyState::TwoStrokes;
    return strokes <= 6 ? RallyState::RallyState1 : RallyState::RallyState2;
}

}  // namespace

MatchSoundStates::MatchSoundStates(GameContext& game, GameStateContext& gameState)
    : servers(game.GetGroup(GameMatcher::ECSServer)),
      strikers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStroker))),
      viewers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCameraAnchor, GameMatcher::ECSTeam))),
      flyingBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState))),
      arenas(game.GetGroup(GameMatcher::ECSArenaProperties)),
      strokeCounters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)),
      previousStrokeCounters(game.GetGroup(GameMatcher::ECSPreviousRallyStrokeCounter)),
      deuceCounters(game.GetGroup(GameMatcher::ECSDeuceCounter)),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore,
                                                         GameStateMatcher::ECSRules))),
      points(gameState.GetGroup(GameStateMatcher::ECSPoint)) {}

GameplayVOAudioCollection::StateInfo MatchSoundStates::At(GameState state) const {
    const ServiceState service = GetServiceState();
    return {.GameState = state,
            .ScoreboardState = GetScoreboardState(),
            .RallyState = GetRallyState(),
            .ServiceState = service,
            .NetState = GetNetState(),
            .TrajectoryState = GetTrajectoryState(),
            .WinState = GetWinState(),
            .StrokerState = service == ServiceState::None ? GetStroker() : GetServer(),
            .ArenaState = GetArenaState(),
            .DeuceState = GetDeuceState(),
            .PreviousRallyState = GetPreviousRallyState()};
}

float MatchSoundStates::GetMatchProgression() const {
    int32_t played = 1;
    for (const GameStateEntity* match : matches) {
        played = std::max(played, match->eCSScore().ScoreTeamA + match->eCSScore().ScoreTeamB);
    }
    const int32_t toWin = matches.SingleEntity()->eCSRules().Rules->PointsToWinGame();
    return Platform::Mathf::Clamp01(static_cast<float>(played) / static_cast<float>(toWin + 1));
}

ScoreboardState MatchSoundStates::GetScoreboardState() const {
    constexpr int32_t ManyPoints = 11;
    ScoreboardState state{};
    for (const GameStateEntity* match : matches) {
        const auto [a, b] = std::pair(match->eCSScore().ScoreTeamA, match->eCSScore().ScoreTeamB);
        const int32_t matchPoint = match->eCSRules().Rules->PointsToWinGame() - 1;
        if (a == b && a == matchPoint) {
            state = ScoreboardState::Deuce;
        } else if (a != b && std::max(a, b) >= matchPoint) {
            state = ScoreboardState::MatchPoint;
        } else if (a + b >= ManyPoints) {
            state = ScoreboardState::MoreThan10;
        }
    }
    return state;
}

RallyState MatchSoundStates::GetRallyState() const {
    RallyState state{};
    for (const GameEntity* counter : strokeCounters) state = RallyOf(counter->eCSRallyStrokeCounter().Count);
    return state;
}

RallyState MatchSoundStates::GetPreviousRallyState() const {
    RallyState state{};
    for (const GameEntity* counter : previousStrokeCounters) {
        state = RallyOf(counter->eCSPreviousRallyStrokeCounter().Count);
    }
    return state;
}

ServiceState MatchSoundStates::GetServiceState() const {
    if (servers.Count() > 1) Logger::LogError("There are two entities with ServerComponent!");
    ServiceState state{};
    for (const GameEntity* server : servers) {
        state = server->eCSServer().TimesTried == 0 ? ServiceState::FirstServe : ServiceState::SecondServe;
    }
    return state;
}

NetState MatchSoundStates::GetNetState() const {
    NetState state{};
    for (const GameEntity* ball : flyingBalls) {
        const auto& trajectory = ball->eCSFlightState().Trajectory();
        if (trajectory.IsLet()) {
            state = NetState::NetStripe;
        } else if (trajectory.IsNet()) {
            state = NetState::Net;
        }
    }
    return state;
}

TrajectoryState MatchSoundStates::GetTrajectoryState() const {
    TrajectoryState state{};
    for (const GameEntity* ball : flyingBalls) {
        if (ball->isECSCloseToLine()) {
            state = TrajectoryState::CloseToLine;
        } else if (!ball->isECSValidTrajectory()) {
            state = TrajectoryState::FarAway;
        }
    }
    return state;
}

WinState MatchSoundStates::GetWinState() const {
    Team home = Team::A;
    for (const GameEntity* viewer : viewers) home = viewer->eCSTeam().Team;
    WinState state{};
    for (const GameStateEntity* point : points) {
        state = point->eCSPoint().ScoringTeam == home ? WinState::Home : WinState::Visitor;
    }
    return state;
}

StrokerState MatchSoundStates::SideOf(const Ecs::Group<GameEntity>& players) {
    StrokerState state{};
    for (const GameEntity* player : players) {
        state = player->isECSCameraAnchor() ? StrokerState::Home : StrokerState::Visitor;
    }
    return state;
}

ArenaState MatchSoundStates::GetArenaState() const {
    ArenaState state{};
    for (const GameEntity* arena : arenas) {
        switch (arena->eCSArenaProperties().ArenaSize) {
            case ArenaSize::Small: state = ArenaState::Small; break;
            case ArenaSize::Medium: state = ArenaState::Medium; break;
            case ArenaSize::Large: state = ArenaState::Large; break;
        }
    }
    return state;
}

DeuceState MatchSoundStates::GetDeuceState() const {
    DeuceState state{};
    for (const GameEntity* counter : deuceCounters) {
        const int32_t deuces = counter->eCSDeuceCounter().Count;
        if (deuces >= 1) state = deuces >= 4 ? DeuceState::Third : DeuceState::First;
    }
    return state;
}

}  // namespace Gameplay
