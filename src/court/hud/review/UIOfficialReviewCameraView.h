#pragma once

#include "court/hud/messages/IUIOfficialReviewCameraView.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/text/Text.h"

// Shows the close-up from the official review's camera in a frame.
class UIOfficialReviewCameraView final : public Platform::Behaviour, public IUIOfficialReviewCameraView {
public:
    Platform::Ref<Platform::RawPicture> picture;
    Platform::Ref<Platform::Text> title;

    Platform::SceneObject& HostObject() const override { return Object(); }
    Platform::Ref<IUIOfficialReviewCamera> ReviewCamera() const override { return reviewCamera; }
    void SetReviewCamera(Platform::Ref<IUIOfficialReviewCamera> camera) override;
    void Show(const Gameplay::OfficialReviewUtil::BallEllipse& ballEllipse, Platform::Vector3 forward) override;
    void Hide() override;

    FIELDS(picture, title)

private:
    Platform::Ref<IUIOfficialReviewCamera> reviewCamera;
};
