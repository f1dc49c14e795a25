/*
 * Declares the character selection: a cell for each character, the view that holds the cells, and
 * the controller that lets one be chosen. A cell knows only its look and its character's id. Which
 * one is chosen is the controller's business, and it sets the state of all cells together so that
 * no two stand out at once.
 */
#pragma once

#include "platform/data/Fields.h"
#include "platform/stage/ui/drawing/CanvasGroup.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "platform/tween/Tween.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/tutorial/TutorialScreens.h"

namespace Marrowvale {

// One of those between whom newcomers choose. The chosen one stands out, the other steps back.
class UICharacterSelectCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> characterSprite;
    Platform::Ref<Platform::Text> characterName, characterDescription;
    Platform::Ref<Platform::Button> card, confirmButton;
    // SetState scales and fades this group, which leaves the confirm button at its full size.
    Platform::Ref<Platform::CanvasGroup> figure;  // all but the button

    // Empty until the controller assigns it; confirming sends this id to the back-end.
    std::string characterId;
    // The order matters: SetState uses the value as an index into its table of looks, so a new
    // state needs a row at the same place.
    enum class State { Neutral, Selected, Unselected };
    void SetState(State newState);

    FIELDS(characterSprite, characterName, characterDescription, card, confirmButton, figure)

private:
    State state = State::Neutral;
    // Kept so that the next change of state can stop it.
    Platform::Tween change;
};

class UICharacterSelectTutorialView final : public UI::CanvasView {
public:
    std::vector<Platform::Ref<UICharacterSelectCell>> characterSelectCell;
    Platform::Ref<Platform::Button> background;  // a tap beside the cards
    Platform::Ref<Platform::Text> title;

    FIELDS_AFTER(CanvasView, characterSelectCell, background, title)
};

class UICharacterSelectTutorialViewController final
    : public UI::ViewControllerImplementation<UICharacterSelectTutorialView> {
public:
    UICharacterSelectTutorialViewController(UICharacterSelectTutorialView& view, UIViewControllerFactory& screens,
                                            CharacterSelectRequest request);

private:
    void OnCharClicked(UICharacterSelectCell& cell);
    void NeutralSelect();
    void ConfirmSelection(const std::string& characterId);

    const ScreenServices& services;
    const CharacterSelectRequest request;
    // Null while no card stands out.
    Platform::Ref<UICharacterSelectCell> chosen;
    // True from the first confirmation on; only a failed request clears it.
    bool alreadyConfirmedChoice = false;
};

}  // namespace Marrowvale
