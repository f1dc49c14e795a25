#pragma once

#include "ecs/contexts/Contexts.h"
#include "stage/Stage.h"

namespace Audio {

// The murmur of the crowd. It gets louder with each stroke of a rally, and is quiet between rallies.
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
    float volume = 0.0f;  // starts at 0, so that the murmur fades in
};

}  // namespace Audio
