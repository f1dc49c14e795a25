#pragma once

namespace Gameplay {

struct ECSStrokeInputComponent;

// Limits a received swipe to what a finger can do, otherwise a ball could fly for days.
void BringIntoBounds(ECSStrokeInputComponent& stroke);

}  // namespace Gameplay
