#include "court/hud/review/UIOfficialReviewCameraView.h"

#include "stage/rendering/Camera.h"
#include "ui/views/Framework.h"

using namespace Platform;

void UIOfficialReviewCameraView::SetReviewCamera(Ref<IUIOfficialReviewCamera> camera) {
    reviewCamera = camera;
    auto* eye = camera->HostObject().GetInChildren<Camera>(true);
    if (!eye) return;
    const Vector2 size = picture->GetRect().Size();
    const auto target = std::make_shared<RenderTexture>("OfficialReview", static_cast<int>(size.x),
                                                        static_cast<int>(size.y), RenderTexture::Depth::Buffer);
    eye->target = target;
    picture->SetTexture(target);
}

void UIOfficialReviewCameraView::Show(const Gameplay::OfficialReviewUtil::BallEllipse& ballEllipse, Vector3 forward) {
    title->SetText(Marrowvale::UI::Framework::Of(GetEngine()).localize("official_review_title"));
    Object().SetActive(true);
    reviewCamera->Show(ballEllipse, forward);
}

void UIOfficialReviewCameraView::Hide() {
    Object().SetActive(false);
    reviewCamera->Hide();
}
