#include "court/presentation/cameras/OfficialReviewCameraController.h"

#include "platform/loop/Engine.h"

namespace Gameplay {

using Platform::Quaternion;
using Platform::Vector3;

// Hides the review, unless Show has already been called.
void OfficialReviewCameraController::OnStart() {
    if (!isShown) Hide();
}

void OfficialReviewCameraController::Hide() {
    isShown = false;
    Object().SetActive(false);
    ballMark->SetActive(false);
}

void OfficialReviewCameraController::Show(const OfficialReviewUtil::BallEllipse& ballEllipse, Vector3 forward) {
    isShown = true;
    awakenTime = 0.0f;
    const Vector3 mark{ballEllipse.Position.x, 0.01f, ballEllipse.Position.y};
    const Vector3 along{ballEllipse.Alignment.x, 0.0f, ballEllipse.Alignment.y};
    ballMark->transform.SetPosition(mark);
    ballMark->transform.SetRotation(Quaternion::LookRotation(along));
    Platform::Transform& eye = orthographicCamera->Object().transform;
    eye.SetPosition({mark.x, eye.Position().y, mark.z});
    eye.SetRotation(Quaternion::LookRotation(Vector3::Down, forward));
    orthographicCamera->orthographicSize = fromSize;
    Object().SetActive(true);
    ballMark->SetActive(true);
}

void OfficialReviewCameraController::OnFrame() {
    awakenTime += GetEngine().time.deltaTime;
    if (awakenTime < zoomTime)
        orthographicCamera->orthographicSize = Platform::Mathf::Lerp(fromSize, toSize, awakenTime / zoomTime);
}

}  // namespace Gameplay
