#pragma once

#include "court/presentation/cameras/IUIOfficialReviewCamera.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Looks from straight above at the mark that a ball has left on the court, and zooms in.
class OfficialReviewCameraController final : public Platform::Behaviour, public IUIOfficialReviewCamera {
public:
    Platform::SceneObject& HostObject() const override { return Object(); }
    void Show(const OfficialReviewUtil::BallEllipse& ballEllipse, Platform::Vector3 forward) override;
    void Hide() override;

    void OnStart() override;
    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("camera", self.orthographicCamera);
        visit("mark", self.ballMark);
        visit("zoomTime", self.zoomTime);
        visit("fromSize", self.fromSize);
        visit("toSize", self.toSize);
    }

private:
    Platform::Ref<Platform::Camera> orthographicCamera;
    Platform::Ref<Platform::SceneObject> ballMark;
    float zoomTime = 1.5f;  // seconds
    float fromSize = 0.6f, toSize = 0.15f;
    float awakenTime = 0.0f;  // seconds since Show was called
    bool isShown = false;
};

}  // namespace Gameplay
