#include "court/presentation/cameras/WinnerCloseUp.h"

#include "platform/loop/Engine.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using namespace Platform;

void WinnerCloseUp::Show(SceneObject* newWinner) {
    isShown = newWinner != nullptr;
    if (newWinner) winner = newWinner;
}

void WinnerCloseUp::OnLateFrame() {
    constexpr float Seconds = 0.5f, Nearer = 0.2f, Turned = 0.35f, Chest = 1.2f;
    const float step = GetEngine().time.deltaTime / Seconds;
    share = Mathf::Clamp01(share + (isShown ? step : -step));
    if (share == 0.0f || !winner) return;
    const float smooth = share * share * (3.0f - 2.0f * share);
    Transform& eye = Object().transform;
    const Vector3 way = winner->transform.Position() + Vector3::Up * Chest - eye.Position();
    eye.SetRotation(Quaternion::Slerp(eye.Rotation(), Quaternion::LookRotation(way), Turned * smooth));
    eye.SetPosition(eye.Position() + way * (Nearer * smooth));
}

}  // namespace Gameplay
