/*
 * Films one character's forehand by moving a virtual shot along a path and copying the result to a
 * real camera. SetCharacter must be called before a film starts, because the stroke routine reads
 * the character's animation metadata before its first wait. PlayAlong then starts the timeline and
 * the routine together, while the frame methods update the free hand and the camera.
 */
#include "court/presentation/characters/cinematic/CharacterMatchmakingCinematicController.h"

#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

void CharacterMatchmakingCinematicController::OnCreated() {
    dolly = virtualCamera->Object().Get<Platform::CameraDolly>();
    aim = virtualCamera->Object().Get<ScreenComposer>();
}

void CharacterMatchmakingCinematicController::SetCharacter(CharacterVisual& value) {
    character = &value;
    // The anchor takes the character's position but the inverse of its rotation. If the character
    // is turned by 90 degrees, the anchor is turned by -90 degrees about the same axis.
    anchorTransform->transform.SetPosition(value.Object().transform.Position());
    anchorTransform->transform.SetRotation(value.Object().transform.Rotation().Inverse());
    nonDominantHandIK = value.Object().Get<CharacterNonDominantHandIK>();
}

void CharacterMatchmakingCinematicController::PlayAlong(Platform::CameraPath& path) {
    dolly->path = &path;
    // Both the dolly and the timeline go back to their start, so a repeated film doesn't continue
    // from where the previous one stopped.
    dolly->position = 0.0f;
    timeline->Play();
    timeline->SetTime(0.0);
    StartRoutine(HitForehand());
}

Platform::Task<> CharacterMatchmakingCinematicController::HitForehand() {
    constexpr StrokeType Stroke = StrokeType::Forehand | StrokeType::Ground | StrokeType::Optimal | StrokeType::Strong;
    const Platform::Time& time = GetEngine().time;
    const auto step = static_cast<double>(time.fixedDeltaTime);
    const AnimationMetadata& animations = character->AnimationMetadata();
    // The metadata gives durations in simulation ticks. With a fixed step of 0.02 seconds, 30
    // ticks become 0.6 seconds.
    const auto seconds = [&](auto ticksOf) { return step * ticksOf(Stroke, time.fixedDeltaTime, animations); };
    const auto show = [this](bool value) {
        character->SetForehandGroundStroke(value);
        character->SetPrepare(value);
        character->SetOptimal(value);
        character->SetStrong(value);
    };
    // For `duration` seconds, calls `tell` in each frame with the progress from 0 to 1.
    const auto pass = [&](double duration, void (CharacterVisual::*tell)(float)) -> Platform::Task<> {
        // The character is checked before each call, because it can disappear between frames. With
        // a duration of 0.5 seconds, the progress is 0.5 after 0.25 seconds. The last reported
        // value can be below 1, because a frame that falls after the end isn't reported.
        for (const double begin = time.time; character && time.time <= begin + duration;) {
            (*character.*tell)(static_cast<float>((time.time - begin) / duration));
            co_await GetEngine().NextFrame();
        }
    };

    co_await GetEngine().Seconds(0.2);
    // The character can be destroyed during a wait, so this check is repeated after each one
    // before the character is used again.
    if (!character) co_return;
    // These flags stay set through both the preparation and the swing, and are cleared only when
    // the swing has ended.
    show(true);
    co_await pass(seconds(StrokeMetadataUtil::GetPrepareAnimationTickDuration), &CharacterVisual::SetTime);
    if (!character) co_return;
    character->SetSwing(true);
    co_await pass(seconds(StrokeMetadataUtil::GetStrokeTickDuration), &CharacterVisual::SetSwingTime);
    if (!character) co_return;
    show(false);
    character->SetSwing(false);
}

void CharacterMatchmakingCinematicController::OnFrame() {
    if (nonDominantHandIK && character) nonDominantHandIK->SetIKWeight(character->GetNonDominantHandIKWeight());
}

// Applies the camera shot to the camera. This doesn't need a CameraDirector, because there is only one shot.
void CharacterMatchmakingCinematicController::OnLateFrame() {
    // The shot must be updated before its state is read, or the camera would show the state of the
    // previous update.
    virtualCamera->UpdateState(camera->Aspect(), GetEngine().time.deltaTime);
    const Platform::CameraState& state = virtualCamera->State();
    camera->Object().transform.SetPosition(state.FinalPosition());
    camera->Object().transform.SetRotation(state.FinalOrientation());
    camera->fieldOfView = state.lens.fieldOfView;
}

}  // namespace Gameplay
