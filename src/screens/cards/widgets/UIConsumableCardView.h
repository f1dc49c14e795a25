#pragma once

#include <functional>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"
#include "screens/cards/widgets/UICardFace.h"
#include "screens/cards/widgets/UILineupViewCardBadge.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// A string, wherever one is shown: with its name, how many of them there are, and whether it is played with. Each place
// has its own setup, which also takes away the tap.
class UIConsumableCardView final : public Platform::UiBehaviour, public IUIBadgeCardView {
public:
    // In the team, and among the other strings.
    void SetupDeckHomeCard(const ConsumableCardData& card);
    void SetupDeckInternalCard(const ConsumableCardData& card, bool isEquipped);
    // What somebody plays with, without their number.
    void SetupProfileCard(const ConsumableCardData& card) { Show(card); }
    void SetupMatchLogCard(const ConsumableCardData& card) { Show(card); }
    void SetupShopInnerCard(const ConsumableCardData& card) { Show(card); }
    // What is won or for sale.
    void SetupShopCard(const ConsumableCardData& card);
    void SetupTournamentBagCard(const ConsumableCardData& card) { SetupShopCard(card); }
    void SetupBagOpeningCard(const ConsumableCardData& card) { SetupShopCard(card); }
    void SetupSummaryCard(const ConsumableCardData& card) { SetupShopCard(card); }

    void SetupClickCallback(std::function<void()> callback);

    void UpdateState(bool isEquipped, bool isConsumable, int32_t quantity, bool isRecommended = false);
    void SetQuantity(int32_t quantity);
    void SetInfinity() { Face().SetNumber("∞"); }
    void SetupIsNew(bool isNew) { newTag.Show(Object(), isNew); }

    void CardActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType type) override;
    void CardDeactivateBadge() override { badge.Show(Object(), false); }

    UICardFace& Face() const { return *Object().Get<UICardFace>(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        const auto mark = [&](const char* name, auto& field) { visit(name, field.look, Platform::MayBeMissing); };
        mark("selection", self.selection);
        mark("newTag", self.newTag);
        mark("equippedTag", self.equippedTag);
        mark("equippedWithZeroTag", self.equippedWithZeroTag);
        mark("recommendedTag", self.recommendedTag);
        mark("badge", self.badge);
    }

private:
    void Show(const ConsumableCardData& card);

    CardMark selection, newTag, equippedTag, equippedWithZeroTag, recommendedTag, badge;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
