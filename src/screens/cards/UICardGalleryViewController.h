#pragma once

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/widgets/UIRacketBuilder.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Metagame {
class ItemConfig;
}

namespace Marrowvale {

class UICardGalleryView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> cards, rows, tabs;
    Platform::Ref<Platform::RawPicture> racket;
    Platform::Ref<Platform::Button> match, close;
    const Platform::ViewTemplate *itemCard = nullptr, *stringCard = nullptr, *strength = nullptr, *gain = nullptr;
    const Platform::ViewTemplate *tab = nullptr, *stringRow = nullptr;

    FIELDS_AFTER(CanvasView, cards, rows, tabs, racket, match, close, itemCard, stringCard, strength, gain, tab,
                 stringRow)
};

// A gallery for developers that shows all cards of the game, in various states. A tap on a card opens its popup.
class UICardGalleryViewController final : public UI::ViewControllerImplementation<UICardGalleryView> {
public:
    UICardGalleryViewController(UICardGalleryView& view, UIViewControllerFactory& screens);

    void Dismiss() override;
    void Back() override { Close(); }

private:
    void AddItems(const ScreenServices& services);
    void ShowPopup(const Metagame::ItemConfig& item, int state);
    void ShowMatch();
    void AddStrings(const ScreenServices& services);
    void AddStrengths(const ScreenServices& services);
    void AddLists(const ScreenServices& services);
    void FilmRacket();

    UIViewControllerFactory& screens;
    Platform::Ref<UIRacketBuilder> studio;
};

}  // namespace Marrowvale
