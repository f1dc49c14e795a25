#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Graphic.h"

// Scraps of paper that sail down over its rectangle for as long as it is seen; most of them at the sides.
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
