#pragma once

#include "court/presentation/surroundings/ICourtLinesVisual.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// The lines of a court whose ground shader draws them. During an official review, the ground around the lines gets
// darker.
class ShadedCourtLines final : public Platform::Behaviour, public ICourtLinesVisual {
public:
    void SetGameplayVisual() override;
    void SetOfficialReviewVisual() override;
};

}  // namespace Gameplay
