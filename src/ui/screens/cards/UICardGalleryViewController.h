#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/templates/ViewTemplate.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Metagame {
class ItemConfig;
}

namespace Marrowvale {

class UICardGalleryView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> cards, rows;
    Platform::Ref<Platform::Button> match, close;
    const Platform::ViewTemplate *itemCard = nullptr, *stringCard = nullptr, *strength = nullptr, *gain = nullptr;

    FIELDS_AFTER(CanvasView, cards, rows, match, close, itemCard, stringCard, strength, gain)
};

// For those who work on cards: every card of the game, in one state after the other. A tap shows it in large.
class UICardGalleryViewController final : public UI::ViewControllerImplementation<UICardGalleryView> {
public:
    UICardGalleryViewController(UICardGalleryView& view, UIViewControllerFactory& screens);

    void Back() override { Close(); }

private:
    void AddItems(const ScreenServices& services);
    void ShowPopup(const Metagame::ItemConfig& item, int state);
    void ShowMatch();
    void AddStrings(const ScreenServices& services);
    void AddStrengths(const ScreenServices& services);

    UIViewControllerFactory& screens;
};

}  // namespace Marrowvale
