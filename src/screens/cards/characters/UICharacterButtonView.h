#pragma once

#include <functional>

#include "screens/cards/characters/UICharacterDeckInfo.h"
#include "screens/cards/widgets/UICardFace.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The button that selects a character, in a row with the buttons of all characters.
class UICharacterButtonView final : public Platform::UiBehaviour {
public:
    void SetupButton(const UICharacterDeckInfo& character, std::function<void()> onClick);
    // Updates the picture, the name and the tags.
    void Refresh(const UICharacterDeckInfo& character);
    // Makes the button of the selected character larger.
    void SetSelected(bool selected);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("tile", self.tile);
        visit("image", self.image);
        visit("nameLabel", self.nameLabel);
        visit("lock", self.lock);
        visit("newTag", self.newTag.look);
        visit("equippedTag", self.equippedTag.look);
        visit("upgradeTag", self.upgradeTag.look);
        visit("selectedSize", self.selectedSize);
    }

private:
    Platform::Ref<Platform::SceneObject> tile, lock;
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> nameLabel;
    LazyCardPart newTag, equippedTag, upgradeTag;
    Platform::Vector2 selectedSize, usualSize;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
