#pragma once

#include <array>

#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A strength in a small bubble beside something that adds to it, coloured by how rare that is.
class UIItemCardAttributeView final : public Platform::UiBehaviour {
public:
    using Sprite = std::shared_ptr<const Platform::Sprite>;

    // Nothing is told of a value that adds nothing.
    void Setup(const Sprite& icon, Metagame::ItemRarity rarity, int32_t value);
    // For icons of a single colour.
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
