#pragma once

#include "core/util/Localization.h"
#include "court/modes/onboarding/ITutorialScreens.h"
#include "ui/views/ViewController.h"

class UITutorialDialogViewController;

namespace Marrowvale {

// Shows the tutorial's texts in dialogs on top of the match.
class TutorialDialogs final : public Gameplay::ITutorialScreens {
public:
    explicit TutorialDialogs(const Localization& texts) : texts(texts) {}

    void SetScreen(UI::ViewController& newScreen) override { screen = &newScreen; }
    void ShowDialog(std::vector<Page> pages) override;
    void ShowGoal(const std::string& goal, std::function<void()> onDismissed) override;

private:
    using Pages = std::shared_ptr<const std::vector<Page>>;
    // Waits until the player taps or has had time to read, then shows the next page. Closes the dialog after the last
    // page.
    static void Await(UITutorialDialogViewController& dialog, const Pages& pages, size_t page);

    const Localization& texts;
    Platform::Ref<UI::ViewController> screen;
};

}  // namespace Marrowvale
