#pragma once

#include <map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimationClip.h"

namespace Platform {

// Plays animation clips on the objects below its own. For animations with states, use an Animator.
class ClipPlayer final : public Behaviour {
public:
    explicit ClipPlayer(std::shared_ptr<const AnimationClips> clips = nullptr) : clips(std::move(clips)) {}

    // Fired with the name of a clip's event when the clip reaches it.
    Event<const std::string&> onClipEvent;
    std::string playOnStart;

    void SetClips(std::shared_ptr<const AnimationClips> newClips);
    const std::shared_ptr<const AnimationClips>& Clips() const { return clips; }

    // How a clip is mixed with others that play at the same time. Clips of a layer are averaged by their weights. A
    // layer covers those below it completely if its weights add up to 1, and partly if they add up to less.
    struct Share {
        float weight = 1.0f;
        int layer = 0;
    };

    // Stops all clips and plays this one from its start. Returns false if there is no such clip.
    bool Play(std::string_view clip);
    // Plays a clip from its start, together with those that are already playing. Returns false if there is no such
    // clip.
    bool Blend(std::string_view clip, Share share);
    void Stop() { playing.clear(); }
    void Stop(std::string_view clip);
    bool IsPlaying() const { return !playing.empty(); }
    bool IsPlaying(std::string_view clip) const;
    void SetSpeed(const std::string& clip, float speed) { speeds[clip] = speed; }
    // Applies the values that a clip has at this time, without playing the clip.
    void Show(std::string_view clip, float time);

    void OnStart() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimationClip* clip;
        Share share;
        float time = 0.0f, before = 0.0f;  // in this frame and in the previous one
    };

    void Write();

    std::shared_ptr<const AnimationClips> clips;
    std::map<std::string, float, std::less<>> speeds;
    std::vector<Playing> playing;  // sorted by layer, lowest first
    PropertyWriter writer;
};

}  // namespace Platform
