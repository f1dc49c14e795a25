#pragma once

#include "screens/UIViewControllerFactory.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Metagame {
struct UITourInfoHolder;
}

namespace Marrowvale {

// Opens the screen which announces that the player has unlocked an arena. The callbacks must close this screen.
struct TourUnlockRequest {
    using Screen = UI::ViewController;
    int32_t tourNumber = 1;
    std::function<void()> ConfirmAction, CloseAction;
};

class UITourUnlockView final : public UI::CanvasView {
public:
    void SetUp(const ScreenServices& services, const Metagame::UITourInfoHolder& tour);

    Platform::Ref<Platform::Text> titleTourName, tourName;
    // The rewards for unlocking the arena. The first element is for gems, the second for coins.
    std::vector<Platform::Ref<Platform::SceneObject>> unlockRewardList;
    std::vector<Platform::Ref<Platform::Text>> unlockRewardTexts;
    Platform::Ref<Platform::Button> confirm, close;

    FIELDS_AFTER(CanvasView, titleTourName, tourName, unlockRewardList, unlockRewardTexts, confirm, close)
};

class UITourUnlockViewController final : public UI::ViewControllerImplementation<UITourUnlockView> {
public:
    UITourUnlockViewController(UITourUnlockView& view, UIViewControllerFactory& screens,
                               const TourUnlockRequest& request);

    void Back() override {
        if (closeAction) closeAction();
    }

private:
    const std::function<void()> closeAction;
};

}  // namespace Marrowvale
