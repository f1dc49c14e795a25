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

// The button that selects an outfit, in the row of all outfits.
class UISkinSelectionViewCell final : public Platform::UiBehaviour {
public:
    // Shows a picture of the outfit. Until the picture has been downloaded, shows the character's default outfit
    // instead.
    void Setup(const std::string& characterId, const std::string& skinId);
    // Shows the icon for `state`, and `word` below it.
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

// The turntable on which the character stands. It's drawn behind the character and in front of the arena.
class UISkinTurntableView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::RectTransform> disc;
    Platform::Ref<Platform::SceneObject> arrows;

    // Places the turntable below the character's feet and scales it to the character's height. `feet` and `height` are
    // in pixels.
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

    // Shows only the outfit's name, without a price or a hint, for example because the player already owns the outfit.
    void SetupCommon(const std::string& name);
    void SetupBuyableSkin(const std::string& name, int32_t price);
    // Shows the outfit's name and how to get the outfit. Also shows a countdown if the offer is limited in time.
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
