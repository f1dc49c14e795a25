#pragma once

#include <array>

#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A small bubble that shows how much an item adds to an attribute. Its colour shows the item's rarity.
class UIItemCardAttributeView final : public Platform::UiBehaviour {
public:
    using Sprite = std::shared_ptr<const Platform::Sprite>;

    // Shows an icon and a value in the bubble. Hides the value if it's 0.
    void Setup(const Sprite& icon, Metagame::ItemRarity rarity, int32_t value);
    // Tints the icon in the colour of the attribute. Only for icons with a single colour.
    void SetUpIconColor(Metagame::AttributeIdentifierType type);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("icon", self.icon);
        visit("gain", self.gain);
        visit("common", self.common);
        visit("rare", self.rare);
        visit("epic", self.epic);
        static constexpr const char* Names[] = {"serve", "volley", "backhand", "forehand", "speed", "stamina"};
        for (size_t i = 0; i < std::size(Names); ++i) visit(Names[i], self.iconColors[i]);
    }

private:
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> gain;
    Platform::Color common, rare, epic;
    static constexpr Platform::Color Plain{1.0f, 1.0f, 1.0f};
    std::array<Platform::Color, 6> iconColors{Plain, Plain, Plain, Plain, Plain, Plain};
};

}  // namespace Marrowvale
