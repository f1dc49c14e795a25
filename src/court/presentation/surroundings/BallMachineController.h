#pragma once

#include "platform/scene/SceneObject.h"

namespace Gameplay {

// The ball machine of the practice mode, and the coach next to it.
class BallMachineController final : public Platform::Behaviour {
public:
    using Part = Platform::Ref<Platform::SceneObject>;

    const Part& HeadTransform() const { return headTransform; }  // where the balls start
    const Part& TopTransform() const { return topTransform; }    // the camera treats it as the opponent
    const Part& Coach() const { return coach; }
    const Part& CoachHeadTransform() const { return coachHeadTransform; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("head", self.headTransform);
        visit("top", self.topTransform);
        visit("coach", self.coach);
        visit("coachHead", self.coachHeadTransform);
    }

private:
    Part headTransform, topTransform, coach, coachHeadTransform;
};

}  // namespace Gameplay
