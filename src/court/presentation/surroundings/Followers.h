#pragma once

#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Keeps its object at the target's position, plus an offset. The object doesn't rotate with the target, and stays in
// place once the target has been destroyed.
class FollowPosition final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> target;
    Platform::Vector3 offset;

    // Moves in OnLateFrame, because the target may still move in OnFrame.
    void OnLateFrame() override {
        if (target) Object().transform.SetPosition(target->transform.Position() + offset);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.target, Platform::MayBeMissing);
        visit("offset", self.offset);
    }
};

// Like FollowPosition, but moves in OnFrame, so that other behaviours can read the new position in the same frame.
class FollowTransformPosition final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> Target;
    Platform::Vector3 Offset;

    void OnFrame() override {
        if (Target) Object().transform.SetPosition(Target->transform.Position() + Offset);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.Target, Platform::MayBeMissing);
        visit("offset", self.Offset);
    }
};

}  // namespace Gameplay
