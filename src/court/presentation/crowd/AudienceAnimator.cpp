#include "court/presentation/crowd/AudienceAnimator.h"

#include <random>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/rendering/CommonProperties.h"

namespace Arenas {

using Platform::Vector4;

namespace {

const Platform::ShaderProperty IdleAnimParams{"_IdleAnimParams"};
const Platform::ShaderProperty CustomAnimParams{"_CustomAnimParams"};
const Platform::ShaderProperty LoopCustomAnimation{"_LoopCustomAnimation"};
const Platform::ShaderProperty TintColor{"_TintColor"};

}  // namespace

AudienceAnimator::AudienceAnimator(std::shared_ptr<const AnimationSheet> sheet, int32_t currentTrack)
    : animationSheet(std::move(sheet)), currentTrack(currentTrack) {}

void AudienceAnimator::BindRenderer() {
    meshRenderer = Object().Get<Platform::Renderer>();
    if (!meshRenderer->materials.empty()) originalRendererMaterialName = meshRenderer->materials.front()->name;
}

void AudienceAnimator::OnCreated() {
    BindRenderer();
    SetIdleTrack(currentTrack);
    AudienceAnimator::TriggerAnimation(currentTrack, true);
    RandomizeColor();
}

float AudienceAnimator::ShaderTime() const {
    return Platform::Stage::Of(GetEngine())->rendering.Globals().Get<Vector4>(Platform::Properties::Time).y;
}

float AudienceAnimator::Random(float most) const {
    return std::uniform_real_distribution<float>(0.0f, most)(GetEngine().random);
}

const AudienceAnimator::Clip& AudienceAnimator::TakeTrack(int32_t track) {
    currentTrack = track % GetTrackCount();
    return animationSheet->animations[static_cast<size_t>(currentTrack)];
}

// Packs the clip's settings into a vector for the shader. `start` is the time at which the clip starts, as measured by
// ShaderTime.
Vector4 AudienceAnimator::Parameters(const Clip& clip, float start) const {
    return {start, static_cast<float>(1.0 / clip.duration), static_cast<float>(clip.start),
            static_cast<float>(clip.resolution / animationSheet->frameCount)};
}

void AudienceAnimator::SetIdleTrack(int32_t track) {
    idleAnim = TakeTrack(track);
    const float phase = Random(static_cast<float>(idleAnim.duration));
    meshRenderer->values.Set(IdleAnimParams, Parameters(idleAnim, ShaderTime() + phase));
    meshRenderer->values.Set(CustomAnimParams, Vector4{});
    SetLooping(false);
}

void AudienceAnimator::TriggerAnimation(int32_t track, bool loop) {
    constexpr float LatestStart = 1.5f;  // in seconds, so that the blocks of spectators don't all react at once
    const Clip& clip = TakeTrack(track);
    const float start = ShaderTime() + Random(LatestStart);
    meshRenderer->values.Set(CustomAnimParams, Parameters(clip, start));
    meshRenderer->values.Set(IdleAnimParams, Parameters(idleAnim, start + static_cast<float>(clip.duration)));
    SetLooping(loop);
}

void AudienceAnimator::SetLooping(bool loop) {
    if (loop == std::exchange(loopAnimating, loop)) return;
    Platform::Stage::Of(GetEngine())->rendering.Globals().Set(LoopCustomAnimation, loop ? 1.0f : 0.0f);
}

void AudienceAnimator::RandomizeColor() {
    const int kind = std::uniform_int_distribution<int>(0, 2)(GetEngine().random);
    meshRenderer->values.Set(TintColor, Vector4{kind == 1 ? 1.0f : 0.0f, kind == 2 ? 1.0f : 0.0f, 0.5f, Random(1.0f)});
}

float AudienceAnimator::GetTrackDuration(int32_t track) const {
    if (track >= GetTrackCount()) return 0.0f;
    return static_cast<float>(animationSheet->animations[static_cast<size_t>(track)].duration);
}

}  // namespace Arenas
