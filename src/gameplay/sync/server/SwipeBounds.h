#pragma once

namespace Gameplay {

struct ECSStrokeInputComponent;

// Limits a received swipe to what a finger can do, otherwise a ball could fly for days. Also makes the swipe's
// direction horizontal, with a length of 1.
void BringIntoBounds(ECSStrokeInputComponent& stroke);

}  // namespace Gameplay
