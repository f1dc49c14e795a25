#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Graphic.h"

// Draws confetti that falls across this element while the element is visible. Most pieces fall near the left and right
// edges.
class FallingConfetti final : public Platform::Graphic {
public:
    FallingConfetti() { SetTouchable(false); }

    void OnLateFrame() override;

    FIELDS(count)

protected:
    void Fill(Platform::UiMesh& mesh, const Platform::Canvas& canvas) override;

private:
    int count = 60;
    float seconds = 0.0f;
};
