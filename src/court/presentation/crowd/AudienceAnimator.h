#pragma once

#include "court/presentation/crowd/AnimationSheet.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

// Animates a block of spectators who all move in the same way. The shader does the animation; this class only passes it
// the animation's parameters and start time.
class AudienceAnimator : public Platform::Behaviour {
public:
    explicit AudienceAnimator(std::shared_ptr<const AnimationSheet> sheet, int32_t currentTrack = 0);

    // Sets the animation that plays while the spectators aren't reacting to anything.
    void SetIdleTrack(int32_t track);
    // Plays a reaction. The idle animation continues afterwards, unless the reaction loops.
    virtual void TriggerAnimation(int32_t track, bool loop);
    void RandomizeColor();

    int32_t GetTrackCount() const { return static_cast<int32_t>(animationSheet->animations.size()); }
    // Returns the duration of an animation in seconds, or 0 if there is no animation with this index.
    float GetTrackDuration(int32_t track) const;
    Platform::Renderer& MeshRenderer() const { return *meshRenderer; }
    const std::string& OriginalRendererMaterialName() const { return originalRendererMaterialName; }

    void OnCreated() override;

protected:
    void BindRenderer();

private:
    using Clip = AnimationSheet::TextureAnimationClip;

    float Random(float most) const;
    // Returns the time that shaders use, in seconds.
    float ShaderTime() const;
    const Clip& TakeTrack(int32_t track);
    Platform::Vector4 Parameters(const Clip& clip, float start) const;
    void SetLooping(bool loop);

    std::shared_ptr<const AnimationSheet> animationSheet;
    Platform::Ref<Platform::Renderer> meshRenderer;
    std::string originalRendererMaterialName;
    int32_t currentTrack;
    Clip idleAnim;
    bool loopAnimating = false;
};

}  // namespace Arenas
