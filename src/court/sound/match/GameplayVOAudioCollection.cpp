#include "court/sound/match/GameplayVOAudioCollection.h"

#include "core/tasks/MainThreadDispatcher.h"
#include "court/sound/match/SoundStateObjectsCollection.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/WhileAlive.h"

namespace Audio {

namespace {

// Returns an empty event if there is no recording for this score.
AudioEvent At(const std::vector<std::string>& groups, int32_t score) {
    const auto index = static_cast<size_t>(score);
    return {index < groups.size() ? groups[index] : ""};
}

}  // namespace

GameplayVOAudioCollection::Player GameplayVOAudioCollection::GetPlayer(Platform::Engine& engine) const {
    return {engine, *this};
}

void GameplayVOAudioCollection::Player::PlayUmpireScoreSequence(SceneObject* source, int32_t scoreA,
                                                                int32_t scoreB) const {
    PlayHomeScoreboard(source, scoreA);
    const AudioEvent rest = At(collection.visitorScoreboardSwitches, scoreA == scoreB ? All : scoreB);
    // Announce the second number one second later, unless `source` has been destroyed by then, because the player has
    // left the match.
    Marrowvale::MainThreadDispatcher::DispatchAfter(
        player.GetEngine(), 1.0f,
        Platform::WhileAlive(source, [player = player, rest, source] { player.PostEvent(rest, source); }));
}

void GameplayVOAudioCollection::Player::PlayHomeScoreboard(SceneObject* source, int32_t score) const {
    player.PostEvent(At(collection.homeScoreboardSwitches, score), source);
}

void GameplayVOAudioCollection::Player::PlayAwayScoreboard(SceneObject* source, int32_t score) const {
    player.PostEvent(At(collection.visitorScoreboardSwitches, score), source);
}

void GameplayVOAudioCollection::Player::PlayUmpireScoreOneShot(SceneObject* source, UmpireScoreOneShot call) const {
    player.PostEvent(call == UmpireScoreOneShot::Advantage    ? collection.umpireScoreOneShotAdvantage
                     : call == UmpireScoreOneShot::Deuce      ? collection.umpireScoreOneShotDeuce
                     : call == UmpireScoreOneShot::MatchPoint ? collection.umpireScoreOneShotMatchPoint
                                                              : collection.umpireScoreOneShot,
                     source);
}

void GameplayVOAudioCollection::Player::PlayPlayerVO(SceneObject* source, PlayerEffortLevel effort,
                                                     PlayerVOType type) const {
    player.PostEvent(SwitchByVOType(type), source, SwitchByEffortLevel(effort));
}

float GameplayVOAudioCollection::Player::SwitchByEffortLevel(PlayerEffortLevel effort) {
    switch (effort) {
        case PlayerEffortLevel::Light: return 0.3f;
        case PlayerEffortLevel::Medium: return 0.6f;
        case PlayerEffortLevel::Strong: return 1.0f;
        case PlayerEffortLevel::None: break;
    }
    return 0.5f;
}

const AudioEvent& GameplayVOAudioCollection::Player::SwitchByVOType(PlayerVOType type) const {
    switch (type) {
        case PlayerVOType::CongratulateSelf: return collection.voTypeCongratulateSelf;
        case PlayerVOType::Effort: return collection.voTypeEffort;
        case PlayerVOType::Fatigue: return collection.voTypeFatigue;
        case PlayerVOType::Serve: return collection.voTypeServe;
        case PlayerVOType::UpsetWithSelf: return collection.voTypeUpsetWithSelf;
    }
    return collection.playerVO;
}

void GameplayVOAudioCollection::Player::PlayGameState(const StateInfo& state,
                                                      const SoundStateObjectsCollection& states) const {
    if (state.GameState == GameState::Fault) player.PostEvent(collection.umpireCallsFault);
    if (state.GameState != GameState::Point) return;
    if (state.ServiceState == ServiceState::SecondServe && state.TrajectoryState == TrajectoryState::FarAway) {
        player.PostEvent(collection.umpireCallsDoubleFault);
    } else if (state.ServiceState == ServiceState::None && state.NetState != NetState::Net) {
        // Announce why the point is over, such as "out". If the ball has stayed in the net, everyone can see this, so
        // the umpire says nothing.
        player.PostEvent(states.GetSoundEventFromType(state.TrajectoryState));
    }
}

}  // namespace Audio
