#pragma once

#include <vector>

#include "court/sound/events/AudioPlayer.h"
#include "ecs/components/SoundRequests.h"
#include "ecs/components/SoundStates.h"

namespace Audio {

struct SoundStateObjectsCollection;

// The voices of the players and the umpire.
struct GameplayVOAudioCollection {
    AudioEvent playerVO;
    AudioEvent voTypeCongratulateSelf, voTypeEffort, voTypeFatigue, voTypeServe, voTypeUpsetWithSelf;
    AudioEvent umpireScoreOneShot, umpireScoreOneShotDeuce, umpireScoreOneShotAdvantage, umpireScoreOneShotMatchPoint;
    AudioEvent umpireCallsFault, umpireCallsDoubleFault, umpireCallsAce, umpireCallsLet, umpireCallsLetFirstServe,
        umpireCallsLetSecondServe, umpireCallsFirstServe, umpireCallsSecondServe, umpireCallsOfficialReview;
    // The recordings with which the umpire announces a score such as "three, two", as names of sound groups. The first
    // list is for the number that is said first, and the second list for the other one. The index is the number of
    // points.
    std::vector<std::string> homeScoreboardSwitches, visitorScoreboardSwitches;
    static constexpr int32_t All = 9;  // index of "all", as in "three all"

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("playerVO", self.playerVO.SoundGroup);
        visit("voTypeCongratulateSelf", self.voTypeCongratulateSelf.SoundGroup);
        visit("voTypeEffort", self.voTypeEffort.SoundGroup);
        visit("voTypeFatigue", self.voTypeFatigue.SoundGroup);
        visit("voTypeServe", self.voTypeServe.SoundGroup);
        visit("voTypeUpsetWithSelf", self.voTypeUpsetWithSelf.SoundGroup);
        visit("umpireScoreOneShot", self.umpireScoreOneShot.SoundGroup);
        visit("umpireScoreOneShotDeuce", self.umpireScoreOneShotDeuce.SoundGroup);
        visit("umpireScoreOneShotAdvantage", self.umpireScoreOneShotAdvantage.SoundGroup);
        visit("umpireScoreOneShotMatchPoint", self.umpireScoreOneShotMatchPoint.SoundGroup);
        visit("umpireCallsFault", self.umpireCallsFault.SoundGroup);
        visit("umpireCallsDoubleFault", self.umpireCallsDoubleFault.SoundGroup);
        visit("umpireCallsAce", self.umpireCallsAce.SoundGroup);
        visit("umpireCallsLet", self.umpireCallsLet.SoundGroup);
        visit("umpireCallsLetFirstServe", self.umpireCallsLetFirstServe.SoundGroup);
        visit("umpireCallsLetSecondServe", self.umpireCallsLetSecondServe.SoundGroup);
        visit("umpireCallsFirstServe", self.umpireCallsFirstServe.SoundGroup);
        visit("umpireCallsSecondServe", self.umpireCallsSecondServe.SoundGroup);
        visit("umpireCallsOfficialReview", self.umpireCallsOfficialReview.SoundGroup);
        visit("homeScoreboardSwitches", self.homeScoreboardSwitches);
        visit("visitorScoreboardSwitches", self.visitorScoreboardSwitches);
    }

    // The state of the match, which decides what the umpire or a spectator says.
    struct StateInfo {
        Audio::GameState GameState{};
        Audio::ScoreboardState ScoreboardState{};
        Audio::RallyState RallyState{};
        Audio::ServiceState ServiceState{};
        Audio::NetState NetState{};
        Audio::TrajectoryState TrajectoryState{};
        Audio::WinState WinState{};
        Audio::StrokerState StrokerState{};
        Audio::ArenaState ArenaState{};
        Audio::DeuceState DeuceState{};
        Audio::RallyState PreviousRallyState{};
    };

    class Player;
    // The collection must outlive the returned Player.
    Player GetPlayer(Platform::Engine& engine) const;
};

class GameplayVOAudioCollection::Player {
    using SceneObject = Platform::SceneObject;

public:
    Player(Platform::Engine& engine, const GameplayVOAudioCollection& collection)
        : player(engine), collection(collection) {}

    // Announces scoreA, and one second later scoreB, or "all" if both are equal. scoreA is the number of points of the
    // player from whose side the match is shown.
    void PlayUmpireScoreSequence(SceneObject* source, int32_t scoreA, int32_t scoreB) const;
    void PlayHomeScoreboard(SceneObject* source, int32_t score) const;
    void PlayAwayScoreboard(SceneObject* source, int32_t score) const;
    void PlayAllScoreboard(SceneObject* source) const { PlayAwayScoreboard(source, All); }
    void PlayUmpireScoreOneShot(SceneObject* source, UmpireScoreOneShot call) const;
    void PlayPlayerVO(SceneObject* source, PlayerEffortLevel effort, PlayerVOType type) const;
    // Plays what the umpire says in this state of the match, if anything.
    void PlayGameState(const StateInfo& state, const SoundStateObjectsCollection& states) const;

private:
    static float SwitchByEffortLevel(PlayerEffortLevel effort);
    const AudioEvent& SwitchByVOType(PlayerVOType type) const;

    AudioPlayer player;
    const GameplayVOAudioCollection& collection;
};

}  // namespace Audio
