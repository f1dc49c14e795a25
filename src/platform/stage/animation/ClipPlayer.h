#pragma once

#include <map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "platform/stage/animation/AnimationClip.h"

namespace Platform {

// Plays single clips on the objects below its own, without any states.
class ClipPlayer final : public Behaviour {
public:
    explicit ClipPlayer(std::shared_ptr<const AnimationClips> clips) : clips(std::move(clips)) {}

    // What clips tell at certain moments, by name.
    Event<const std::string&> onClipEvent;

    // From its start, in place of what plays. False when there is no such clip.
    bool Play(std::string_view clip);
    void Stop() { playing = nullptr; }
    bool IsPlaying() const { return playing != nullptr; }
    bool IsPlaying(std::string_view clip) const { return playing && playing->name == clip; }
    void SetSpeed(const std::string& clip, float speed) { speeds[clip] = speed; }
    // Shows a moment of a clip without playing it.
    void Show(std::string_view clip, float time);

    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    std::shared_ptr<const AnimationClips> clips;
    std::map<std::string, float> speeds;
    const AnimationClip* playing = nullptr;
    float time = 0.0f;
    PropertyWriter writer;
};

}  // namespace Platform
