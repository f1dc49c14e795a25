#include "screens/tutorial/TutorialDialogs.h"

#include "screens/tutorial/UITutorialDialogViewController.h"
#include "screens/tutorial/UITutorialGoalViewController.h"
#include "ui/popup/ReadingTime.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void TutorialDialogs::ShowDialog(std::vector<Page> given) {
    const auto pages = std::make_shared<const std::vector<Page>>(std::move(given));
    auto& dialog = UI::Framework::Of(screen->GetEngine())
                       .Create<UITutorialDialogViewController>("TutorialDialogView",
                                                               texts.GetLocalizedString("tutorial_tap_to_continue"));
    dialog.Setup(pages->front().text, {});
    Await(dialog, pages, 0);
    screen->PresentViewController(dialog);
}

void TutorialDialogs::Await(UITutorialDialogViewController& dialog, const Pages& pages, size_t page) {
    const auto& swipe = (*pages)[page].swipe;
    dialog.ShowSwipe(swipe ? std::optional(swipe()) : std::nullopt);
    const auto turn = [&dialog, pages, page, hasTurned = std::make_shared<bool>(false)] {
        if (std::exchange(*hasTurned, true)) return;
        const bool isLast = page + 1 == pages->size();
        if (isLast) {
            dialog.Close();
        } else {
            dialog.ChangeCurrentText((*pages)[page + 1].text);
            Await(dialog, pages, page + 1);
        }
        if (const auto& onTurned = (*pages)[page].onTurned) onTurned();
    };
    // Ignore taps in the first half second after a page has appeared. They were meant for the previous page or for the
    // court.
    const auto turnIfSeen = [turn, &clock = dialog.GetEngine().time, begin = dialog.GetEngine().time.time] {
        constexpr double SecondsToSee = 0.5;
        if (clock.time >= begin + SecondsToSee) turn();
    };
    dialog.SetDismissCallback(turnIfSeen, false);
    constexpr float PerLetter = 0.1f;  // reading time in seconds, slow enough for children
    const float time = UI::SecondsToRead((*pages)[page].text, PerLetter);
    dialog.GetEngine().tweens.Wait(time, turn).SetObject(dialog.GetView());
}

void TutorialDialogs::ShowGoal(const std::string& goal, std::function<void()> onDismissed) {
    auto shown = std::make_shared<Platform::Ref<UI::ViewController>>();
    const auto dismiss = [shown, onDismissed = std::move(onDismissed)] {
        if (!*shown) return;
        (*shown)->Close();
        *shown = {};
        onDismissed();
    };
    *shown =
        &UI::Framework::Of(screen->GetEngine()).Create<UITutorialGoalViewController>("TutorialGoalView", goal, dismiss);
    screen->PresentViewController(**shown);
}

}  // namespace Marrowvale
