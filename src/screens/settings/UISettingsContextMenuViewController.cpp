#include "screens/settings/UISettingsContextMenuViewController.h"

#include "platform/scene/WhileAlive.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

UISettingsContextMenuViewController::UISettingsContextMenuViewController(UISettingsContextMenuView& view,
                                                                         SettingsChoice given)
    : ViewControllerImplementation(view), choice(std::move(given)) {
    view.title->SetText(choice.title);
    for (size_t index = 0; index < choice.options.size(); ++index) {
        auto& button = view.buttonTemplate->Create<UISettingsContextMenuButtonView>(*view.buttonHolder);
        button.title->SetText(choice.options[index]);
        Subscribe(button.Object().Get<Platform::Button>()->onClick, [this, index] { Mark(index); });
        buttons.push_back(&button);
    }
    Mark(choice.current);
    Subscribe(view.close->onClick, [this] { Back(); });
}

void UISettingsContextMenuViewController::Mark(size_t index) {
    choice.current = index;
    for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->imgSelected->SetActive(i == index);
}

void UISettingsContextMenuViewController::Back() {
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this] {
                                             const SettingsChoice made = choice;
                                             Close();
                                             made.onClosed(made.current);
                                         }));
}

UI::ViewController& CreateSettingsContextMenu(Platform::Engine& engine, SettingsChoice choice) {
    return UI::Framework::Of(engine).Create<UISettingsContextMenuViewController>("SettingsContextMenu",
                                                                                 std::move(choice));
}

}  // namespace Marrowvale
