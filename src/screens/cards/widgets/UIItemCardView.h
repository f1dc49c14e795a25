#pragma once

#include <functional>

#include "platform/tween/Tween.h"
#include "screens/cards/widgets/ItemCardData.h"
#include "screens/cards/widgets/UICardFace.h"
#include "screens/cards/widgets/UILineupViewCardBadge.h"
#include "screens/cards/widgets/UIUpgradeTagView.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The card of a character or a piece of equipment. Each screen has its own setup function. The setup functions remove
// the click callback, so call SetupClickCallback afterwards.
//
//   card.SetupDeckHomeCard(ItemCardData::Of(services, {item->ItemId, item->Level}));
//   card.SetupClickCallback([this] { OpenRackets(); });
class UIItemCardView final : public Platform::UiBehaviour, public IUIBadgeCardView {
public:
    // The next two functions are for the list of all cards of a type. This list highlights the equipped card.
    void SetupDeckInternalCard(const ItemCardData& card, bool isNew, bool isEquipped, bool isUpgradeAvailable);
    void SetupDeckInternalLockedCard(const ItemCardData& card, int32_t arenaToWaitFor);
    // The next two functions are for a large card in a popup.
    void SetupDeckPopupCard(const ItemCardData& card, bool isNew, bool isEquipped, bool isLocked);
    void SetupDeckPopupInfoCard(const ItemCardData& card) { Show(card, {}); }
    void SetupShopCard(const ItemCardData& card, bool isNew) { Show(card, {.isNew = isNew, .showsRarity = true}); }
    void SetupDeckHomeCard(const ItemCardData& card) { Show(card, {.showsRarity = true}); }
    void SetupProfileCard(const ItemCardData& card) { Show(card, {}); }
    void SetupMatchLogCard(const ItemCardData& card) { Show(card, {}); }
    // Shows the card's current level, and replaces it with the next level after DelayedTimer.
    void SetupUpgradeCard(const ItemCardData& card);
    static constexpr float DelayedTimer = 1.0f;  // in seconds
    void AnimationUpgradeSkip() { levelUp.Complete(); }

    void SetupClickCallback(std::function<void()> callback);

    void UpdateEquippedState(bool isEquipped);
    void SetAsNotNew() { newTag.Show(Object(), false); }
    void SetAsFreeGift() { freeGiftTag.Show(Object(), true); }
    // Shows a lock with a text that says how to get the card.
    void ShowGetWayWhileNotOwned(const std::string& message);
    // Whether to animate the arrow on a card that can be upgraded.
    void EnableUpgradeAnimation(bool enabled) { playsUpgradeAnimation = enabled; }

    void CardActivateBadge(const std::string& text, UILineupViewCardBadge::BadgeType type) override;
    void CardDeactivateBadge() override { badge.Show(Object(), false); }
    // Shows the badge of a promotion that makes upgrades cheaper.
    void ActivePromotionBadge(const std::string& text);
    void DeactivePromotionBadge() { promotionBadge.Show(Object(), false); }

    bool IsCharacter() const { return rarity == Metagame::ItemRarity::Unique; }
    UICardFace& Face() const { return *Object().Get<UICardFace>(); }

    void OnEnabled() override;
    void OnDestroyed() override { levelUp.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        const auto mark = [&](const char* name, auto& field) { visit(name, field.look, Platform::MayBeMissing); };
        mark("selection", self.selection);
        mark("newTag", self.newTag);
        mark("equippedTag", self.equippedTag);
        mark("freeGiftTag", self.freeGiftTag);
        mark("upgradeTag", self.upgradeTag);
        mark("rarityTag", self.rarityTag);
        mark("lock", self.lock);
        mark("badge", self.badge);
        mark("promotionBadge", self.promotionBadge);
    }

private:
    struct State {
        bool isNew = false, isEquipped = false, isLocked = false;
        bool showsRarity = false;
        bool isUpgradeAvailable = false;
    };
    void Show(const ItemCardData& card, State state);
    void ShowRarity(Platform::SceneObject& tag) const;
    void ShowUpgradeTag();

    Metagame::ItemRarity rarity = Metagame::ItemRarity::Unknown;
    LazyCardPart selection, newTag, equippedTag, freeGiftTag, upgradeTag, rarityTag, lock, badge, promotionBadge;
    bool isReadyToUpgrade = false;
    bool playsUpgradeAnimation = true;
    Platform::Subscription clicks;
    Platform::Tween levelUp;
};

}  // namespace Marrowvale
