#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// One of the buttons in the popup's list of options.
class UISettingsContextMenuButtonView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> title;
    Platform::Ref<Platform::SceneObject> imgSelected;

    FIELDS(title, imgSelected)
};

class UISettingsContextMenuView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title;
    Platform::Ref<Platform::SceneObject> buttonHolder;
    const Platform::ViewTemplate* buttonTemplate = nullptr;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, title, buttonHolder, buttonTemplate, close, transitionEnter)
};

struct SettingsChoice {
    std::string title;
    std::vector<std::string> options;
    size_t current;
    std::function<void(size_t index)> onClosed;  // receives the index of the selected option
};

// A popup with a list of options, one of which is selected. A tap selects another option, but the choice only takes
// effect when the popup is closed.
class UISettingsContextMenuViewController final : public UI::ViewControllerImplementation<UISettingsContextMenuView> {
public:
    UISettingsContextMenuViewController(UISettingsContextMenuView& view, SettingsChoice choice);

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override;

private:
    void Mark(size_t index);

    SettingsChoice choice;
    std::vector<Platform::Ref<UISettingsContextMenuButtonView>> buttons;
};

UI::ViewController& CreateSettingsContextMenu(Platform::Engine& engine, SettingsChoice choice);

}  // namespace Marrowvale
