#pragma once

#include "stage/animation/Timeline.h"
#include "stage/animation/TimelineAsset.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Stays beside its parent, whichever way that turns, and can show how it wins.
class FollowCamera final : public Platform::Behaviour {
public:
    Platform::SceneObject* LookTransform() const { return lookTransform.Get(); }
    void SetLookTransform(Platform::SceneObject& followed) { lookTransform = &followed; }

    void ShowWinPlayable() {
        camera->SetEnabled(true);
        playableDirector->Play();
    }

    // Leaves its parent. A camera without one keeps whom it was told to follow.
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
    Platform::Vector3 offset;  // from itself to whom it follows
};

}  // namespace Gameplay
