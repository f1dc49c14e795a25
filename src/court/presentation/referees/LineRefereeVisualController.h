#pragma once

#include "stage/animation/Animator.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The two line referees next to the court. Some arenas have only one of them, or none.
class LineRefereeVisualController final : public Platform::Behaviour {
public:
    enum LineRefereeMask : int32_t { LineRefereeLeft = 1, LineRefereeRight = 2 };

    Platform::Ref<Platform::Animator> lineRefereeLeft, lineRefereeRight;

    // Makes both referees bend forward to watch the serve.
    void RunBeginServeAnimation() const;
    // Makes both referees stand up, without raising a hand.
    void RunInAnimation() const;
    // Makes the referees that `mask` selects raise a hand, to call the ball out.
    void RunOutAnimation(int32_t mask) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("lineRefereeLeft", self.lineRefereeLeft, Platform::MayBeMissing);
        visit("lineRefereeRight", self.lineRefereeRight, Platform::MayBeMissing);
    }
};

}  // namespace Gameplay
