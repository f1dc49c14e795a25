#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "screens/cards/widgets/UICardFace.h"
#include "screens/cards/widgets/UILineupViewCardBadge.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A tab that shows all cards of one type when the player taps it.
class UIEquipCardViewButton final : public Platform::UiBehaviour {
public:
    // Sets up the tab for one type of card. The tab for rackets is selected at first.
    void SetUp(Metagame::ItemType newType, std::function<void(Metagame::ItemType)> onClick);
    void SetSelect(bool selected);
    void SetupNumber(const std::string& text) { number->SetText(text); }
    void ActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType kind);
    void DeactivateBadge() { badge.Show(Object(), false); }

    Metagame::ItemType ItemType() const { return type; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("icon", self.icon);
        visit("number", self.number);
        visit("line", self.line);
        visit("badge", self.badge.look);
    }

private:
    Metagame::ItemType type = Metagame::ItemType::Racket;
    Platform::Ref<Platform::Picture> icon;
    Platform::Ref<Platform::Text> number;
    Platform::Ref<Platform::SceneObject> line;  // separates this tab from the next one
    LazyCardPart badge;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
