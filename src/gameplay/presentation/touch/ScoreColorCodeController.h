/*
 * Reads two gradients at the same score, one for the fill and one for the border; neither can be
 * changed through a setter, they come in through Describe.
 */
#pragma once

#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// The colours of a score, from 0 to 1.
class ScoreColorCodeController final : public Platform::Behaviour {
public:
    Platform::Color GetFillColor(float score) const { return scoreFill.Evaluate(score); }
    Platform::Color GetBorderColor(float score) const { return scoreBorder.Evaluate(score); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("scoreFill", self.scoreFill);
        visit("scoreBorder", self.scoreBorder);
    }

private:
    Platform::Gradient scoreFill, scoreBorder;
};

}  // namespace Gameplay
