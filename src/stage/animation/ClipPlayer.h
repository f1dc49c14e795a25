#pragma once

#include <map>

#include "platform/loop/Event.h"
#include "platform/scene/Behaviour.h"
#include "stage/animation/AnimationClip.h"

namespace Platform {

// Plays animation clips, which change properties of this behaviour's object and its descendants. If an animation needs
// states with transitions, use an Animator instead.
class ClipPlayer final : public Behaviour {
public:
    explicit ClipPlayer(std::shared_ptr<const AnimationClips> clips = nullptr) : clips(std::move(clips)) {}

    // Raised when a clip reaches one of its events. The argument is the event's name.
    Event<const std::string&> onClipEvent;
    std::string playOnStart;

    void SetClips(std::shared_ptr<const AnimationClips> newClips);
    const std::shared_ptr<const AnimationClips>& Clips() const { return clips; }

    // Defines how much a clip affects a property that other playing clips change, too. Within a layer, the clips'
    // values are averaged by weight. If a layer's weights add up to less than 1, the layers below it contribute the
    // rest.
    struct Share {
        float weight = 1.0f;
        int layer = 0;
    };

    // Stops all clips, and plays this clip from its start. Returns false if the clip doesn't exist.
    bool Play(std::string_view clip);
    // Plays a clip from its start, together with the clips that are already playing. Returns false if the clip doesn't
    // exist.
    bool Blend(std::string_view clip, Share share);
    void Stop() { playing.clear(); }
    void Stop(std::string_view clip);
    bool IsPlaying() const { return !playing.empty(); }
    bool IsPlaying(std::string_view clip) const;
    void SetSpeed(const std::string& clip, float speed) { speeds[clip] = speed; }
    // Shows a clip's values at this time, without playing the clip.
    void Show(std::string_view clip, float time);

    void OnStart() override;
    void OnLateFrame() override;
    int Order() const override { return -1000; }

private:
    struct Playing {
        const AnimationClip* clip;
        Share share;
        float time = 0.0f, before = 0.0f;  // the clip's position in this frame and in the previous one, in seconds
    };

    void Write();

    std::shared_ptr<const AnimationClips> clips;
    std::map<std::string, float, std::less<>> speeds;
    std::vector<Playing> playing;  // sorted by layer, with the lowest layer first
    PropertyWriter writer;
};

}  // namespace Platform
