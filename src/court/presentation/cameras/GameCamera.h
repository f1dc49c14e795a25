#pragma once

#include "court/presentation/cameras/CameraRig.h"
#include "court/presentation/cameras/MatchOpening.h"
#include "court/presentation/cameras/PlayerInView.h"
#include "court/presentation/cameras/WinnerCloseUp.h"
#include "ui/blur/UIBlurCamera.h"

namespace Gameplay {

// The usual camera rig of a match. Films from behind the local player.
class GameCamera final : public CameraRig {
public:
    Platform::Camera& Camera() const override { return *mainCamera; }
    Platform::Vector3 LookAt() const override { return lookAtTransform->transform.Position(); }
    void SetLookAt(Platform::Vector3 point) override { lookAtTransform->transform.SetPosition(point); }
    Platform::Vector3 Follow() const override { return followTransform->transform.Position(); }
    void SetFollow(Platform::Vector3 point) override { followTransform->transform.SetPosition(point); }

    void StartTracking(Platform::SceneObject& target) override;
    void ShowWinner(Platform::SceneObject* winner) override { closeUp->Show(winner); }
    bool IsAtRest() const override { return !opening->IsRunning(); }
    void SetOpponentTransform(Platform::SceneObject& opponent) override;
    void SetPlayerTransform(Platform::SceneObject& player) override;
    void SetAngleControllerScreenHeightOffset(float offset) override;

    // Call this once. `halfCourtSide` is the local player's half of the court.
    void Setup(CourtSide courtSide, HalfCourtSide halfCourtSide);
    void SetAttributes(const IRuntimeConfigurationUtil& configuration);
    void UpdateCamera() { UpdatePoints(); }
    void OnFrame() override { UpdateCamera(); }

    // The source of the blurred picture of the court that is shown behind the scores.
    UIBlurCamera& BlurCamera() const { return *blurCamera; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CameraRig::Describe(self, visit);
        visit("camera", self.mainCamera);
        visit("blurCamera", self.blurCamera);
        visit("opening", self.opening);
        visit("playerInView", self.playerInView);
        visit("closeUp", self.closeUp);
        visit("disableTracking", self.disableTracking);
    }

private:
    Platform::Ref<Platform::Camera> mainCamera;
    Platform::Ref<UIBlurCamera> blurCamera;
    Platform::Ref<MatchOpening> opening;
    Platform::Ref<PlayerInView> playerInView;
    Platform::Ref<WinnerCloseUp> closeUp;
    bool disableTracking = false;
};

}  // namespace Gameplay
