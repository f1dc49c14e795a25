#pragma once

#include <map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimationClip.h"

namespace Platform {

// Plays clips on the objects below its own, without an animator's states.
class ClipPlayer final : public Behaviour {
public:
    explicit ClipPlayer(std::shared_ptr<const AnimationClips> clips = nullptr) : clips(std::move(clips)) {}

    // What clips tell at certain moments, by name.
    Event<const std::string&> onClipEvent;
    std::string playOnStart;

    void SetClips(std::shared_ptr<const AnimationClips> newClips);
    const std::shared_ptr<const AnimationClips>& Clips() const { return clips; }

    // How a clip counts beside the others that play: those of a layer share what they move by their weights,
    // and hide the layers below as far as their weights add up to 1.
    struct Share {
        float weight = 1.0f;
        int layer = 0;
    };

    // From its start, in place of all that plays. False when there is no such clip.
    bool Play(std::string_view clip);
    // From its start, beside what plays.
    bool Blend(std::string_view clip, Share share);
    void Stop() { playing.clear(); }
    void Stop(std::string_view clip);
    bool IsPlaying() const { return !playing.empty(); }
    bool IsPlaying(std::string_view clip) const;
    void SetSpeed(const std::string& clip, float speed) { speeds[clip] = speed; }
    // Shows a moment of a clip without playing it.
    void Show(std::string_view clip, float time);

    void OnStart() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimationClip* clip;
        Share share;
        float time = 0.0f, before = 0.0f;  // in this frame and in the one before
    };

    void Write();

    std::shared_ptr<const AnimationClips> clips;
    std::map<std::string, float, std::less<>> speeds;
    std::vector<Playing> playing;  // the lowest layer first
    PropertyWriter writer;
};

}  // namespace Platform
