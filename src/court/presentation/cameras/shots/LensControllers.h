#pragma once

#include "platform/data/Fields.h"
#include "stage/cameras/CameraShot.h"
#include "stage/ui/templates/FieldReader.h"

// In every frame, each behaviour in this file adjusts the CameraShot on its own object.
namespace Gameplay {

// Moves the camera up or down, so that the opponent and the far end of the court just fit below a given height on the
// screen.
class CameraHeightController final : public Platform::Behaviour {
public:
    bool running = true;  // if false, the camera returns to its original offset

    void OnStart() override;
    void OnFrame() override;

    FIELDS(opponentAnchor, endCourtLeft, endCourtRight, minHeight, maxHeight, screenTopHeight, allowedHeightBuffer,
           speed, running)

private:
    Platform::Ref<Platform::SceneObject> opponentAnchor, endCourtLeft, endCourtRight;
    float minHeight = 0.0f, maxHeight = 0.0f;
    float screenTopHeight = 0.0f, allowedHeightBuffer = 0.0f;  // fractions of the screen's height
    float speed = 0.0f;                                        // metres per second
    Platform::Vector3 originalOffset;
};

// Moves the camera closer or further away, depending on the player's distance from the net.
class CameraDepthController final : public Platform::Behaviour {
public:
    void OnFrame() override;

    FIELDS(playerAnchor, playerAtNetCameraDepth, playerAtEndCourtCameraDepth)

private:
    Platform::Ref<Platform::SceneObject> playerAnchor;
    float playerAtNetCameraDepth = 0.0f, playerAtEndCourtCameraDepth = 0.0f;
};

// Hides a barrier between the camera and the court, such as the front wall of the stand. Moves the near plane in small
// steps until its lower edge is at the barrier, so that everything between the camera and the barrier is clipped.
class CameraNearPlaneController final : public Platform::Behaviour {
public:
    void OnFrame() override;

    FIELDS(nearPlaneBarrier, speed)

private:
    float nearPlaneBarrier = 0.0f;  // the barrier's distance from the net, in metres
    float speed = 0.0f;             // metres per frame
    float loggedAngle = 0.0f;       // degrees
};

// While the window is wider than tall, moves the camera lower and closer to the player, and changes its field of view
// and framing.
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
    View other;  // the settings for the other window shape
    bool isWide = false;
};

}  // namespace Gameplay
