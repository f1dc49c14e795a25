#pragma once

#include "ecs/contexts/Contexts.h"
#include "stage/Stage.h"

namespace Audio {

// The stands talk: the louder the longer a rally lasts, and hushed from its point to the next serve, to applaud and
// listen.
class CrowdMurmur final : public Platform::Behaviour {
public:
    explicit CrowdMurmur(Contexts& contexts);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Platform::AudioManager& Manager() const { return Platform::Stage::Of(GetEngine())->audio; }

    const Ecs::Group<GameEntity>& strokeCounters;
    const Ecs::Group<GameStateEntity>& points;
    Platform::SoundMixer::Voice voice = 0;
    float volume = 0.0f;  // it swells as the match begins
};

}  // namespace Audio
