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

// All cards of one kind: what they are, how many of them the player has, and the cards in a grid.
class UICardsView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> title, completion;
    Platform::Ref<Platform::Slider> progress;
    Platform::Ref<Platform::SceneObject> cards, fewCards;
    Platform::Ref<Platform::SceneObject> tabs;  // to the cards of other kinds
    Platform::Ref<Platform::Button> back;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    const Platform::ViewTemplate *card = nullptr, *stringCard = nullptr, *tab = nullptr;

    // An empty grid for so many cards, in which a few of them are larger.
    Platform::SceneObject& MakeRoomFor(size_t count);
    void ShowCompletion(size_t owned, size_t total);
    // One after the other, from the upper left.
    void PlayCardsPopUpAnimation();

    void OnResized() override { FitFewCards(); }

    FIELDS_AFTER(CanvasView, picture, title, completion, progress, cards, fewCards, tabs, back, transitionEnter, card,
                 stringCard, tab)

private:
    void FitFewCards();
    bool AreLarge() const { return fewCards->IsActive(); }
};

}  // namespace Marrowvale
