#pragma once

#include "platform/data/Fields.h"
#include "platform/math/Gradient.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// The fill and border colours for an accuracy score from 0 to 1.
class ScoreColorCodeController final : public Platform::Behaviour {
public:
    Platform::Color GetFillColor(float score) const { return scoreFill.Evaluate(score); }
    Platform::Color GetBorderColor(float score) const { return scoreBorder.Evaluate(score); }

    FIELDS(scoreFill, scoreBorder)

private:
    Platform::Gradient scoreFill, scoreBorder;
};

}  // namespace Gameplay
