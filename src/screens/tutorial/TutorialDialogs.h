#pragma once

#include "core/util/Localization.h"
#include "court/modes/onboarding/ITutorialScreens.h"
#include "ui/views/ViewController.h"

class UITutorialDialogViewController;

namespace Marrowvale {

// Shows the texts of a tutorial over the match's screen.
class TutorialDialogs final : public Gameplay::ITutorialScreens {
public:
    explicit TutorialDialogs(const Localization& texts) : texts(texts) {}

    void SetScreen(UI::ViewController& newScreen) override { screen = &newScreen; }
    void ShowDialog(std::vector<Page> pages) override;
    void ShowGoal(const std::string& goal, std::function<void()> onDismissed) override;

private:
    using Pages = std::shared_ptr<const std::vector<Page>>;
    // Turns the page after a while, or as soon as the player taps. Closes the dialog after the last page.
    static void Await(UITutorialDialogViewController& dialog, const Pages& pages, size_t page);

    const Localization& texts;
    Platform::Ref<UI::ViewController> screen;
};

}  // namespace Marrowvale
