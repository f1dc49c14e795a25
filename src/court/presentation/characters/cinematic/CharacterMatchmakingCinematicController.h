#pragma once

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/cinematic/ScreenComposer.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"
#include "platform/data/Fields.h"
#include "stage/animation/Timeline.h"
#include "stage/cameras/CameraDolly.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Films a player who hits a forehand, for the matchmaking screen. Uses a separate camera that moves past the player.
class CharacterMatchmakingCinematicController final : public Platform::Behaviour {
public:
    void SetCharacter(CharacterVisual& value);
    void SetRenderTexture(std::shared_ptr<Platform::RenderTexture> texture) { camera->target = std::move(texture); }
    // Sets where the player appears in the filmed image. The z coordinate is ignored.
    void SetScreenPosition(Platform::Vector3 position) { aim->screen = {position.x, position.y}; }
    void Play() { PlayAlong(*track); }
    void PlayReversed() { PlayAlong(*trackFlipped); }

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    int Order() const override { return 950; }

    FIELDS(camera, anchorTransform, timeline, virtualCamera, track, trackFlipped)

private:
    void PlayAlong(Platform::CameraPath& path);
    Platform::Task<> HitForehand();

    Platform::Ref<Platform::Camera> camera;
    Platform::Ref<CharacterVisual> character;
    Platform::Ref<Platform::SceneObject> anchorTransform;
    Platform::Ref<Platform::TimelineDirector> timeline;
    Platform::Ref<Platform::CameraShot> virtualCamera;
    Platform::Ref<Platform::CameraPath> track, trackFlipped;
    Platform::Ref<Platform::CameraDolly> dolly;
    Platform::Ref<ScreenComposer> aim;
    Platform::Ref<CharacterNonDominantHandIK> nonDominantHandIK;
};

}  // namespace Gameplay
