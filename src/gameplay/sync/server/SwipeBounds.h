#pragma once

namespace Gameplay {

struct ECSStrokeInputComponent;

// Makes a swipe that somebody sent one that a finger can make, so that no ball flies for days.
void BringIntoBounds(ECSStrokeInputComponent& stroke);

}  // namespace Gameplay
