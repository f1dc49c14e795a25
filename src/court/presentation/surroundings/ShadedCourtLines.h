#pragma once

#include "court/presentation/surroundings/ICourtLinesVisual.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// The lines of a ground that draws them itself. For a review the surface around them darkens.
class ShadedCourtLines final : public Platform::Behaviour, public ICourtLinesVisual {
public:
    void SetGameplayVisual() override;
    void SetOfficialReviewVisual() override;
};

}  // namespace Gameplay
