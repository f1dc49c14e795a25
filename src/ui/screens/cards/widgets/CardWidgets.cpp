/*
 * Registers the widgets from which the card screens are built with the platform's table of
 * behaviour types. It covers the cards themselves and their parts, the deck, characters, item
 * lists, comparison and matchmaking. The full screens are not in this list, since they are added
 * to the screen factory with their requests.
 */
#include "ui/screens/cards/widgets/CardWidgets.h"

#include "platform/stage/ui/templates/BehaviourTypes.h"
#include "ui/screens/cards/UIMatchmakingEquipConsumableView.h"
#include "ui/screens/cards/characters/UICharacterButtonView.h"
#include "ui/screens/cards/characters/UICharacterDeckCardView.h"
#include "ui/screens/cards/compare/UIComparePlayerViewController.h"
#include "ui/screens/cards/list/UIEquipCardViewButton.h"
#include "ui/screens/cards/list/UIEquipConsumableCellView.h"
#include "ui/screens/cards/list/UIItemListView.h"
#include "ui/screens/cards/list/UIItemViewCell.h"
#include "ui/screens/cards/popup/UIUpgradeItemViewController.h"
#include "ui/screens/cards/strings/UIConsumableInfoViewController.h"
#include "ui/screens/cards/widgets/UICurrencyCardView.h"
#include "ui/screens/cards/widgets/UIDeckSkinsButton.h"
#include "ui/screens/cards/widgets/UIDeckStatsView.h"
#include "ui/screens/cards/widgets/UIDeckTabItem.h"
#include "ui/screens/cards/widgets/UIDeckView.h"
#include "ui/screens/cards/widgets/UIItemCardAttributeView.h"
#include "ui/screens/cards/widgets/UIMatchingAttribute.h"
#include "ui/screens/cards/widgets/UIUpgradeButtonView.h"
#include "ui/screens/cards/widgets/UIUpgradeableAttributeView.h"

namespace Marrowvale {

// The classes are template arguments, so a new widget needs both its header above and its name in
// this list. Some of them are created from templates elsewhere, such as UIItemCardView for each
// card of a list and UIStringPackView for each pack; others are fields of a view, such as
// UIMatchmakingConsumableCardView.
void AddCardWidgets(Platform::BehaviourTypes& types) {
    types.Add<UICardFace, UIItemCardView, UIConsumableCardView, UICurrencyCardView, UILineupViewCardBadge,
              UIUpgradeTagView, UIUpgradeButtonView, UIUpgradeableAttributeView, UIMatchingAttribute,
              UIItemCardAttributeView, UIDeckView, UIDeckTabItem, UIDeckStatsView, UIDeckSkinsButton,
              UIUpgradeAttributeView, UIAttributeCompareView, UICharacterDeckCardView, UICharacterDeckViewScroll,
              UICharacterButtonView, UICharacterFactsView, UIStringPackView, UIItemListView, UIItemViewCell,
              UIEquipCardViewButton, UIEquipConsumableCellView, UIComparePlayerSide, UIMatchmakingConsumableCardView,
              UIMatchmakingEquipConsumableView>();
}

}  // namespace Marrowvale
