#pragma once

#include "model/cards/Deck.h"
#include "screens/cards/widgets/UIConsumableCardView.h"
#include "screens/cards/widgets/UIItemCardView.h"
#include "ui/animation/UIFxActionPlayer.h"

namespace Marrowvale {

// Shows the cards of a deck. A view template can leave out cards that it doesn't need. Cards for empty slots of the
// deck are hidden.
class UIDeckView final : public Platform::UiBehaviour {
public:
    using OnClick = std::function<void(Metagame::ItemType)>;  // if empty, the cards can't be tapped

    // Shows the player's own deck in the hub.
    void SetupDeckHome(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick);
    // Shows the deck of any player, for example in a profile.
    void SetupProfile(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick);

    // The next four functions return null if the view template doesn't contain the card.
    UIItemCardView* GetItemCardByType(Metagame::ItemType type) const;
    UIConsumableCardView* GetStringCard() const { return stringCard.Get(); }
    IUIBadgeCardView* GetBadgeCardByType(Metagame::ItemType type) const;
    Platform::SceneObject* GetCard(Metagame::ItemType type) const;

    void PlayPopUpAnimation(double delay) {
        if (transitionEnter) transitionEnter->Play(delay);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("character", self.items[0], Platform::MayBeMissing);
        visit("racket", self.items[1], Platform::MayBeMissing);
        visit("shoes", self.items[2], Platform::MayBeMissing);
        visit("grip", self.items[3], Platform::MayBeMissing);
        visit("wristband", self.items[4], Platform::MayBeMissing);
        visit("trainer", self.items[5], Platform::MayBeMissing);
        visit("workout", self.items[6], Platform::MayBeMissing);
        visit("string", self.stringCard, Platform::MayBeMissing);
        visit("transitionEnter", self.transitionEnter, Platform::MayBeMissing);
    }

private:
    void Fill(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick, bool isHome);

    Platform::Ref<UIItemCardView> items[7];  // indexed by ItemType
    Platform::Ref<UIConsumableCardView> stringCard;
    Platform::Ref<UIFxActionPlayer> transitionEnter;
};

}  // namespace Marrowvale
