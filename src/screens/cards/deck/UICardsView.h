#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// Shows all cards of one type in a grid, and how many of them the player owns.
class UICardsView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> title, completion;
    Platform::Ref<Platform::Slider> progress;
    Platform::Ref<Platform::SceneObject> cards, fewCards;
    Platform::Ref<Platform::SceneObject> tabs;  // lead to the cards of other types
    Platform::Ref<Platform::Button> back;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    const Platform::ViewTemplate *card = nullptr, *stringCard = nullptr, *tab = nullptr;

    // Removes all cards, and returns an empty grid, to which the caller must add `count` cards. If `count` is at most
    // four, the grid shows larger cards.
    Platform::SceneObject& ResetGrid(size_t count);
    void ShowCompletion(size_t owned, size_t total);
    // Makes the cards appear one after the other, starting at the upper left.
    void PlayCardsPopUpAnimation();

    void OnResized() override { FitFewCards(); }

    FIELDS_AFTER(CanvasView, picture, title, completion, progress, cards, fewCards, tabs, back, transitionEnter, card,
                 stringCard, tab)

private:
    void FitFewCards();
    bool AreLarge() const { return fewCards->IsActive(); }
};

}  // namespace Marrowvale
