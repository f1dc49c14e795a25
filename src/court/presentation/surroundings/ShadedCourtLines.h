#pragma once

#include "court/presentation/surroundings/ICourtLinesVisual.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Court lines that are drawn by the ground's shader. During an official review, the ground gets darker, so that the
// lines stand out.
class ShadedCourtLines final : public Platform::Behaviour, public ICourtLinesVisual {
public:
    void SetGameplayVisual() override;
    void SetOfficialReviewVisual() override;
};

}  // namespace Gameplay
