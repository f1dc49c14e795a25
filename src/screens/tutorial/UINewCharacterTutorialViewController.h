#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

class UINewCharacterTutorialView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Picture> iconImg;
    Platform::Ref<Platform::Text> nameText;
    Platform::Ref<Platform::SceneObject> card, target;

    std::function<void()> closeAction;

    // Moves the card to the icon of the player's team, and shrinks it on the way.
    void OnStart() override;

    FIELDS_AFTER(CanvasView, iconImg, nameText, card, target)
};

// Shows the card of a character that has joined the player's team. Closes automatically.
class UINewCharacterTutorialViewController final
    : public Marrowvale::UI::ViewControllerImplementation<UINewCharacterTutorialView> {
public:
    UINewCharacterTutorialViewController(UINewCharacterTutorialView& view, const std::string& characterId);
};
