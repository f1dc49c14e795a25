#pragma once

#include "flight/OfficialReviewUtil.h"
#include "platform/math/Vector3.h"
#include "platform/scene/SceneObject.h"

// Shows a close-up of the place where a ball has landed.
class IUIOfficialReviewCamera {
public:
    virtual ~IUIOfficialReviewCamera() = default;
    virtual Platform::SceneObject& HostObject() const = 0;
    // `forward` is the direction on the court that points up on the screen.
    virtual void Show(const Gameplay::OfficialReviewUtil::BallEllipse& ballEllipse, Platform::Vector3 forward) = 0;
    virtual void Hide() = 0;
};

class UINullOfficialReviewCamera final : public Platform::Behaviour, public IUIOfficialReviewCamera {
public:
    Platform::SceneObject& HostObject() const override { return Object(); }
    void Show(const Gameplay::OfficialReviewUtil::BallEllipse&, Platform::Vector3) override {}
    void Hide() override {}
};
