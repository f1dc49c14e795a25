#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "scene/art/UISpriteContainer.h"
#include "screens/cards/skins/SkinStates.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// One of the outfits in the strip.
class UISkinSelectionViewCell final : public Platform::UiBehaviour {
public:
    // Until its own picture is there, the character is seen as usual.
    void Setup(const std::string& characterId, const std::string& skinId);
    // The word below it says what the player can do about it.
    void SetupState(SkinsCellState state, const std::string& word);
    void SetSelected(bool selected);

    Platform::Ref<Platform::Button> button;

    FIELDS(button, image, equipMark, ownedMark, lockMark, soonMark, word, frame, pickedGround, gem)

private:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::SceneObject> equipMark, ownedMark, lockMark, soonMark, frame, pickedGround, gem;
    Platform::Ref<Platform::Text> word;
    std::optional<UISpriteContainer> sprite;
    Platform::Subscription pictures;
};

// What the character stands on. It lies behind him, before the arena.
class UISkinTurntableView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::RectTransform> disc;
    Platform::Ref<Platform::SceneObject> arrows;

    // With his feet on it, in pixels, as large as he is.
    void Place(Platform::Vector2 feet, float height);

    FIELDS_AFTER(CanvasView, disc, arrows)
};

class UISkinSelectionView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> nameLabel, priceLabel, descriptionLabel, timeLabel;
    Platform::Ref<Platform::Button> backButton, buyButton, wayButton;
    Platform::Ref<Platform::SceneObject> timeLeft, downloadingPanel, cells, attributes, gestureTarget;
    Platform::Ref<Platform::RectTransform> figurePlace;
    const Platform::ViewTemplate* cell = nullptr;
    const Platform::ViewTemplate* attribute = nullptr;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    std::function<void()> onFrame;

    // Nothing can be done about an outfit that he has: there is only its name.
    void SetupCommon(const std::string& name);
    void SetupBuyableSkin(const std::string& name, int32_t price);
    // A sentence says how to get it, and for how long there is still time.
    void SetupWay(const std::string& name, const std::string& description, bool hasEnd);
    void SetupAttributes(const Metagame::AttributeList& gains);

    void OnFrame() override {
        if (onFrame) onFrame();
    }

    FIELDS_AFTER(CanvasView, nameLabel, priceLabel, descriptionLabel, timeLabel, backButton, buyButton, wayButton,
                 timeLeft, downloadingPanel, cells, attributes, gestureTarget, figurePlace, cell, attribute,
                 transitionEnter)
};

}  // namespace Marrowvale
