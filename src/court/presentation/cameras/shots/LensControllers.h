#pragma once

#include "platform/data/Fields.h"
#include "stage/cameras/CameraShot.h"
#include "stage/ui/templates/FieldReader.h"

// What a template can put beside a CameraShot to steer it in every frame.
namespace Gameplay {

// Rises and sinks until the far end of the court is as high in the picture as it shall be.
class CameraHeightController final : public Platform::Behaviour {
public:
    bool running = true;  // else the shot has its offset back

    void OnStart() override;
    void OnFrame() override;

    FIELDS(opponentAnchor, endCourtLeft, endCourtRight, minHeight, maxHeight, screenTopHeight, allowedHeightBuffer,
           speed, running)

private:
    Platform::Ref<Platform::SceneObject> opponentAnchor, endCourtLeft, endCourtRight;
    float minHeight = 0.0f, maxHeight = 0.0f;
    float screenTopHeight = 0.0f, allowedHeightBuffer = 0.0f;  // shares of the screen, from below
    float speed = 0.0f;                                        // metres a second
    Platform::Vector3 originalOffset;
};

// Stands nearer or further away by how deep in the court the player is.
class CameraDepthController final : public Platform::Behaviour {
public:
    void OnFrame() override;

    FIELDS(playerAnchor, playerAtNetCameraDepth, playerAtEndCourtCameraDepth)

private:
    Platform::Ref<Platform::SceneObject> playerAnchor;
    float playerAtNetCameraDepth = 0.0f, playerAtEndCourtCameraDepth = 0.0f;
};

// Leaves out what stands between the camera and a barrier, such as the stand that it looks over: the lower edge of the
// near plane stays there, give or take a step.
class CameraNearPlaneController final : public Platform::Behaviour {
public:
    void OnFrame() override;

    FIELDS(nearPlaneBarrier, speed)

private:
    float nearPlaneBarrier = 0.0f;  // metres from the net
    float speed = 0.0f;             // metres a frame
    float loggedAngle = 0.0f;       // degrees
};

// In a window that is wider than high the shot has a place and a lens of their own: lower, nearer to the player.
class WideWindowController final : public Platform::Behaviour {
public:
    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("offset", self.other.offset);
        visit("fieldOfView", self.other.fieldOfView);
        visit("framingSize", self.other.framingSize);
        visit("screenY", self.other.screenY);
    }

private:
    struct View {
        Platform::Vector3 offset;
        float fieldOfView = 0.0f, framingSize = 0.0f, screenY = 0.0f;
    };
    View other;  // that of the shape which the window does not have
    bool isWide = false;
};

}  // namespace Gameplay
