#pragma once

#include <functional>

#include "screens/cards/characters/UICharacterDeckInfo.h"
#include "screens/cards/widgets/UICardFace.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A character in the row from which one is picked.
class UICharacterButtonView final : public Platform::UiBehaviour {
public:
    void SetupButton(const UICharacterDeckInfo& character, std::function<void()> onClick);
    // Draws him anew, for what has changed.
    void Refresh(const UICharacterDeckInfo& character);
    // The one that is looked at is larger.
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
    CardMark newTag, equippedTag, upgradeTag;
    Platform::Vector2 selectedSize, usualSize;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
