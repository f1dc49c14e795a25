#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "tests/court/presentation/CourtFixture.h"

namespace Gameplay {
namespace {

using ErrorRing = CourtFixture;

TEST_F(ErrorRing, RingShrinksOncePerBall) {
    auto& ring = Create<RandomPolarNetVisualController>("RandomPolarNetVisual");
    for (int ball = 1; ball <= 3; ++ball) {
        float size = std::numeric_limits<float>::max(), largest = 0.0f;
        for (int frame = 0; frame < 40; ++frame) {
            ring.SetInnerRingSizeOnReceive(2, 1, 40, 80, true);
            Frame();
            EXPECT_LE(ring.Scale(), size) << "ball " << ball << " frame " << frame;
            size = ring.Scale();
            largest = std::max(largest, size);
        }
        EXPECT_FLOAT_EQ(largest, 4.0f);
        EXPECT_FLOAT_EQ(size, 2.0f);
        // After the second ball, the player aims a serve instead of a return, as if they had missed that ball.
        ring.SetInnerRingSizeOnAim(2, 1, ball == 2, 80, 40);
        Frame();
    }
}

}  // namespace
}  // namespace Gameplay
