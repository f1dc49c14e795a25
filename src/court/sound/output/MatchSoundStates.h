#pragma once

#include "court/sound/match/GameplayVOAudioCollection.h"
#include "ecs/contexts/Contexts.h"

namespace Gameplay {

// Determines the state of a match, such as the score and who serves, because the umpire's and the crowd's sounds depend
// on it.
class MatchSoundStates {
public:
    MatchSoundStates(GameContext& game, GameStateContext& gameState);

    Audio::GameplayVOAudioCollection::StateInfo At(Audio::GameState state) const;

    // Returns how close the match is to its end, from 0 to 1.
    float GetMatchProgression() const;

    Audio::ScoreboardState GetScoreboardState() const;
    Audio::RallyState GetRallyState() const;
    Audio::ServiceState GetServiceState() const;
    Audio::NetState GetNetState() const;
    Audio::TrajectoryState GetTrajectoryState() const;
    Audio::WinState GetWinState() const;
    Audio::StrokerState GetServer() const { return SideOf(servers); }
    Audio::StrokerState GetStroker() const { return SideOf(strikers); }
    Audio::ArenaState GetArenaState() const;
    Audio::DeuceState GetDeuceState() const;
    Audio::RallyState GetPreviousRallyState() const;

private:
    static Audio::StrokerState SideOf(const Ecs::Group<GameEntity>& players);

    const Ecs::Group<GameEntity>&servers, &strikers, &viewers, &flyingBalls, &arenas;
    const Ecs::Group<GameEntity>&strokeCounters, &previousStrokeCounters, &deuceCounters;
    const Ecs::Group<GameStateEntity>&matches, &points;
};

}  // namespace Gameplay
