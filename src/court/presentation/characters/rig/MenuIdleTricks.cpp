#include "court/presentation/characters/rig/MenuIdleTricks.h"

#include "scene/queries/Hierarchy.h"
#include "stage/Stage.h"
#include "stage/animation/AnimatorId.h"

namespace Gameplay {

using Platform::Vector3;

// The names of curves in the animation clips: the ball's size, its height above the line from the hand to the racket,
// its position on this line from 0 to 1, and the racket's rotation in degrees.
namespace Curve {
constexpr int32_t BallSize = Platform::AnimatorId("BallSize"), BallRise = Platform::AnimatorId("BallRise"),
                  BallOnRacket = Platform::AnimatorId("BallOnRacket"), RacketTurn = Platform::AnimatorId("RacketTurn");
}  // namespace Curve

void MenuIdleTricks::OnLateFrame() {
    if (!rig || !rig->animator) return;
    MoveBall();
    TurnRacket();
}

void MenuIdleTricks::MoveBall() {
    constexpr float Size = 1.5f;  // larger than a real ball, which would be hard to see
    const Platform::Animator& animator = *rig->animator;
    const float size = animator.GetFloat(Curve::BallSize);
    if (ball) ball->SetActive(size > 0.0f);
    if (size <= 0.0f) return;
    if (!ball) {
        ball = &Platform::Stage::Of(GetEngine())->assets.LoadModel("Ball")->Instantiate(Object());
        Utils::SetLayerRecursively(*ball, Object().layer);
    }
    const Vector3 hand = rig->ballSlotOnHand->transform.Position() + Vector3::Up * rig->ballSlotOffset;
    const Vector3 strings = rig->GetRacketStrokeTarget().transform.Position() + Vector3::Up * rig->ballSlotOffset;
    const float rise = animator.GetFloat(Curve::BallRise);
    const float onRacket = animator.GetFloat(Curve::BallOnRacket);
    ball->transform.SetPosition(Lerp(hand, strings, onRacket) + Vector3::Up * rise);
    ball->transform.localScale = Vector3::One * (Size * size);
}

void MenuIdleTricks::TurnRacket() {
    const float wanted = rig->animator->GetFloat(Curve::RacketTurn);
    if (wanted == turn || !rig->currentRacketAssembler) return;
    auto& racket = rig->currentRacketAssembler->Object().transform;
    const Vector3 shaft = Vector3::Forward;
    racket.localRotation = racket.localRotation * Platform::Quaternion::AngleAxis(wanted - turn, shaft);
    turn = wanted;
}

}  // namespace Gameplay
