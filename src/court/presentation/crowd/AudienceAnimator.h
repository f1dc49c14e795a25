#pragma once

#include "court/presentation/crowd/AnimationSheet.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

// A block of spectators who move alike. It tells the shader what they do, and since when; the shader does the rest.
class AudienceAnimator : public Platform::Behaviour {
public:
    explicit AudienceAnimator(std::shared_ptr<const AnimationSheet> sheet, int32_t currentTrack = 0);

    // What they do whenever nothing else happens.
    void SetIdleTrack(int32_t track);
    // A reaction. Unless it loops, they idle again afterwards.
    virtual void TriggerAnimation(int32_t track, bool loop);
    void RandomizeColor();

    int32_t GetTrackCount() const { return static_cast<int32_t>(animationSheet->animations.size()); }
    // 0 for a track that the sheet does not have.
    float GetTrackDuration(int32_t track) const;
    Platform::Renderer& MeshRenderer() const { return *meshRenderer; }
    const std::string& OriginalRendererMaterialName() const { return originalRendererMaterialName; }

    void OnCreated() override;

protected:
    void BindRenderer();

private:
    using Clip = AnimationSheet::TextureAnimationClip;

    float Random(float most) const;
    // The seconds that shaders count.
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
