#include "court/presentation/touch/SwipeTrailLineColor.h"

namespace Gameplay {

const Platform::Gradient& SwipeTrailLineColor::GetGradient(float ratio) {
    Pick(ratio);
    gradient = Platform::Gradient({{0.0f, current[0]}, {midColorTime, current[1]}, {1.0f, current[2]}},
                                  {{0.0f, alpha}, {midColorTime, alpha}, {1.0f, alpha}});
    return gradient;
}

}  // namespace Gameplay
