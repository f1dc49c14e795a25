#pragma once

#include "court/presentation/cameras/IUIOfficialReviewCamera.h"

// During an official review, shows a framed close-up of the place where the ball has landed.
class IUIOfficialReviewCameraView {
public:
    virtual ~IUIOfficialReviewCameraView() = default;
    virtual Platform::SceneObject& HostObject() const = 0;
    virtual Platform::Ref<IUIOfficialReviewCamera> ReviewCamera() const = 0;
    virtual void SetReviewCamera(Platform::Ref<IUIOfficialReviewCamera> camera) = 0;
    virtual void Show(const Gameplay::OfficialReviewUtil::BallEllipse& ballEllipse, Platform::Vector3 forward) = 0;
    virtual void Hide() = 0;
};

class UINullOfficialReviewCameraView final : public Platform::Behaviour, public IUIOfficialReviewCameraView {
public:
    Platform::SceneObject& HostObject() const override { return Object(); }
    Platform::Ref<IUIOfficialReviewCamera> ReviewCamera() const override { return camera; }
    void SetReviewCamera(Platform::Ref<IUIOfficialReviewCamera> newCamera) override { camera = newCamera; }
    void Show(const Gameplay::OfficialReviewUtil::BallEllipse&, Platform::Vector3) override {}
    void Hide() override {}

private:
    Platform::Ref<IUIOfficialReviewCamera> camera;
};
