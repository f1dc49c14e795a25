#pragma once

#include "ecs/contexts/Contexts.h"
#include "stage/Stage.h"

namespace Audio {

// The stands talk: hushed while somebody is about to serve, and the louder the longer a rally lasts.
class CrowdMurmur final : public Platform::Behaviour {
public:
    explicit CrowdMurmur(GameContext& game);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Platform::AudioManager& Manager() const { return Platform::Stage::Of(GetEngine())->audio; }

    const Ecs::Group<GameEntity>& strokeCounters;
    Platform::SoundMixer::Voice voice = 0;
    float volume = 1.0f;
};

}  // namespace Audio
