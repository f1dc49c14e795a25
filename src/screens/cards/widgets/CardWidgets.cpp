#include "screens/cards/widgets/CardWidgets.h"

#include "screens/cards/UIMatchmakingEquipConsumableView.h"
#include "screens/cards/characters/UICharacterButtonView.h"
#include "screens/cards/characters/UICharacterDeckCardView.h"
#include "screens/cards/compare/UIComparePlayerViewController.h"
#include "screens/cards/list/UIEquipCardViewButton.h"
#include "screens/cards/list/UIEquipConsumableCellView.h"
#include "screens/cards/list/UIItemListView.h"
#include "screens/cards/list/UIItemViewCell.h"
#include "screens/cards/popup/UIUpgradeItemViewController.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/cards/widgets/UICurrencyCardView.h"
#include "screens/cards/widgets/UIDeckSkinsButton.h"
#include "screens/cards/widgets/UIDeckStatsView.h"
#include "screens/cards/widgets/UIDeckTabItem.h"
#include "screens/cards/widgets/UIDeckView.h"
#include "screens/cards/widgets/UIItemCardAttributeView.h"
#include "screens/cards/widgets/UIMatchingAttribute.h"
#include "screens/cards/widgets/UIUpgradeButtonView.h"
#include "screens/cards/widgets/UIUpgradeableAttributeView.h"
#include "stage/ui/templates/BehaviourTypes.h"

namespace Marrowvale {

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
