#pragma once

#include "court/sound/match/ArenaAmbienceAudioCollection.h"
#include "court/sound/match/AudienceDialogueEventCollection.h"
#include "court/sound/match/GameplayAudioCollection.h"
#include "court/sound/match/SoundStateObjectsCollection.h"
#include "court/sound/output/MatchSoundStates.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct ECSSoundRequestComponent;

// Plays the sounds that other systems have requested since the last frame. No other system plays sounds itself.
// Currently, requests for footsteps are ignored.
class ECSSoundOutputSystem final : public Ecs::IExecuteSystem {
public:
    // The collections must outlive this system.
    ECSSoundOutputSystem(Contexts& contexts, const Audio::GameplayAudioCollection::Player& gameplay,
                         const Audio::GameplayVOAudioCollection::Player& voices,
                         const Audio::ArenaAmbienceAudioCollection::Player& ambience,
                         const Audio::AudienceDialogueEventCollection& crowd,
                         const Audio::SoundStateObjectsCollection& sounds);
    void Execute() override;

private:
    void Output(const GameEntity& request);
    void PlayStroke(const GameEntity& request, Platform::SceneObject* owner) const;
    void TriggerDialogEvent(Audio::GameState state) const;
    std::vector<Audio::AudioEvent> ArgumentPath(const Audio::GameplayVOAudioCollection::StateInfo& state) const;
    void ReactToMatch(const ECSSoundRequestComponent& request, Audio::GameState state);
    // Ends the crowd's reaction to this request after the given number of seconds.
    void StartCrowdTimer(const ECSSoundRequestComponent& request, float seconds);

    TimeoutContext& timeout;
    const Audio::GameplayAudioCollection::Player gameplay;
    const Audio::GameplayVOAudioCollection::Player voices;
    const Audio::ArenaAmbienceAudioCollection::Player ambience;
    const Audio::AudienceDialogueEventCollection& crowd;
    const Audio::SoundStateObjectsCollection& sounds;
    const MatchSoundStates states;
    const Ecs::Group<GameEntity>&requests, &strokingCharacters, &audiences;
};

// Ends the crowd's reaction when its timer expires.
class ECSCrowdSoundsTimeoutSystem final : public Ecs::IExecuteSystem {
public:
    ECSCrowdSoundsTimeoutSystem(TimeoutContext& timeout, const Audio::ArenaAmbienceAudioCollection::Player& ambience);
    void Execute() override;

private:
    const Audio::ArenaAmbienceAudioCollection::Player ambience;
    const Ecs::Group<TimeoutEntity>& expired;
};

}  // namespace Gameplay
