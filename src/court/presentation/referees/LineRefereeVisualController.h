#pragma once

#include "stage/animation/Animator.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The two line referees beside the court; either may be missing.
class LineRefereeVisualController final : public Platform::Behaviour {
public:
    enum LineRefereeMask : int32_t { LineRefereeLeft = 1, LineRefereeRight = 2 };

    Platform::Ref<Platform::Animator> lineRefereeLeft, lineRefereeRight;

    // They bend forward to watch a serve.
    void RunBeginServeAnimation() const;
    // They stand.
    void RunInAnimation() const;
    // Those of the mask raise a hand.
    void RunOutAnimation(int32_t mask) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("lineRefereeLeft", self.lineRefereeLeft, Platform::MayBeMissing);
        visit("lineRefereeRight", self.lineRefereeRight, Platform::MayBeMissing);
    }
};

}  // namespace Gameplay
