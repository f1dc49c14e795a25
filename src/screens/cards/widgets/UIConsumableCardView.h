#pragma once

#include <functional>

#include "model/cards/attributes/UIItemAttributeData.h"
#include "screens/cards/widgets/ItemCardData.h"
#include "screens/cards/widgets/UICardFace.h"
#include "screens/cards/widgets/UILineupViewCardBadge.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// The card of a racket string, with its name, its quantity and whether it's equipped. Each screen has its own setup
// function. The setup functions remove the click callback, so call SetupClickCallback afterwards.
class UIConsumableCardView final : public Platform::UiBehaviour, public IUIBadgeCardView {
public:
    // SetupDeckHomeCard is for the page that shows the player's deck, and SetupDeckInternalCard for the list of all
    // racket strings.
    void SetupDeckHomeCard(const ConsumableCardData& card);
    void SetupDeckInternalCard(const ConsumableCardData& card, bool isEquipped);
    // The next three functions show the card without its quantity.
    void SetupProfileCard(const ConsumableCardData& card) { Show(card); }
    void SetupMatchLogCard(const ConsumableCardData& card) { Show(card); }
    void SetupShopInnerCard(const ConsumableCardData& card) { Show(card); }
    // The next four functions are for rewards, and for racket strings in the shop.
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

    LazyCardPart selection, newTag, equippedTag, equippedWithZeroTag, recommendedTag, badge;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
