#pragma once

#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// A camera that follows an object at a fixed offset, without turning with it. ShowWinPlayable turns the camera on and
// plays the animation for the winner.
class FollowCamera final : public Platform::Behaviour {
public:
    Platform::SceneObject* LookTransform() const { return lookTransform.Get(); }
    void SetLookTransform(Platform::SceneObject& followed) { lookTransform = &followed; }

    void ShowWinPlayable() {
        camera->SetEnabled(true);
        playableDirector->Play();
    }

    // Detaches the camera from its parent object, but keeps following the parent. A camera without a parent follows the
    // object that was passed to SetLookTransform.
    void OnStart() override {
        Platform::SceneObject* parent = Object().Parent();
        if (!parent) return;
        lookTransform = parent;
        Platform::Transform& own = Object().transform;
        const Platform::Vector3 place = own.Position();
        offset = parent->transform.Position() - place;
        Object().MoveTo(Object().GetScene());
        own.SetPosition(place);
        own.SetRotation({});
    }
    void OnFrame() override {
        if (lookTransform) Object().transform.SetPosition(lookTransform->transform.Position() - offset);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("camera", self.camera);
        visit("director", self.playableDirector);
    }

private:
    Platform::Ref<Platform::SceneObject> lookTransform;
    Platform::Ref<Platform::Camera> camera;
    Platform::Ref<Platform::TimelineDirector> playableDirector;
    Platform::Vector3 offset;  // from the camera to the followed object
};

}  // namespace Gameplay
