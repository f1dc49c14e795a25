#pragma once

#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Stands where something else is, in the world; once that is gone it stays. Nothing turns it.
class FollowPosition final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> target;
    Platform::Vector3 offset;

    // When everything has moved.
    void OnLateFrame() override {
        if (target) Object().transform.SetPosition(target->transform.Position() + offset);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("target", self.target, Platform::MayBeMissing);
        visit("offset", self.offset);
    }
};

// The same for what others read within the frame.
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
