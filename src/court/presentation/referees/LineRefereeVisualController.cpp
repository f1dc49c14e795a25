#include "court/presentation/referees/LineRefereeVisualController.h"

#include "stage/animation/AnimatorId.h"

namespace Gameplay {

namespace {

const int32_t RaiseHand = Platform::AnimatorId("RaiseHand");
const int32_t Standing = Platform::AnimatorId("Standing");

void Call(const Platform::Ref<Platform::Animator>& referee, bool raisesHand, bool stands) {
    if (!referee) return;
    referee->SetBool(RaiseHand, raisesHand);
    referee->SetBool(Standing, stands);
}

}  // namespace

void LineRefereeVisualController::RunBeginServeAnimation() const {
    Call(lineRefereeLeft, false, false);
    Call(lineRefereeRight, false, false);
}

void LineRefereeVisualController::RunInAnimation() const {
    Call(lineRefereeLeft, false, true);
    Call(lineRefereeRight, false, true);
}

void LineRefereeVisualController::RunOutAnimation(int32_t mask) const {
    if (mask & LineRefereeLeft) Call(lineRefereeLeft, true, true);
    if (mask & LineRefereeRight) Call(lineRefereeRight, true, true);
}

}  // namespace Gameplay
