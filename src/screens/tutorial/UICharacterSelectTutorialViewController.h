#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/tutorial/CharacterStage.h"
#include "screens/tutorial/TutorialScreens.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// The texts and buttons for one of the characters that new players can choose.
class UICharacterSelectCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> characterName, characterDescription;
    Platform::Ref<Platform::Button> card, confirmButton;
    Platform::Ref<Platform::CanvasGroup> words;
    Platform::Ref<Platform::RectTransform> texts;

    std::string characterId;
    enum class State { Neutral, Selected, Unselected };
    void SetState(State newState);

    FIELDS(characterName, characterDescription, card, confirmButton, words, texts)

private:
    State state = State::Neutral;
    Platform::Tween change;
};

class UICharacterSelectTutorialView final : public UI::CanvasView {
public:
    std::vector<Platform::Ref<UICharacterSelectCell>> characterSelectCell;
    Platform::Ref<Platform::Button> background;  // receives taps outside the cards
    Platform::Ref<Platform::Text> title;

    FIELDS_AFTER(CanvasView, characterSelectCell, background, title)
};

class UICharacterSelectTutorialViewController final
    : public UI::ViewControllerImplementation<UICharacterSelectTutorialView> {
public:
    UICharacterSelectTutorialViewController(UICharacterSelectTutorialView& view, UIViewControllerFactory& screens,
                                            CharacterSelectRequest request);

    void Destroy() override;

private:
    Metagame::Deck Playing(const std::string& characterId) const;
    void OnCharClicked(UICharacterSelectCell& cell);
    void NeutralSelect();
    void ConfirmSelection(const std::string& characterId);

    const ScreenServices& services;
    const CharacterSelectRequest request;
    Platform::Ref<CharacterStage> stage;
    Platform::Ref<UICharacterSelectCell> chosen;
    bool alreadyConfirmedChoice = false;
};

}  // namespace Marrowvale
