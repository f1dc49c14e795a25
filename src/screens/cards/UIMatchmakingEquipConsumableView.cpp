#include "screens/cards/UIMatchmakingEquipConsumableView.h"

namespace Marrowvale {

UIMatchmakingConsumableCardView& UIMatchmakingEquipConsumableView::CardAdd(const std::string& itemId) {
    auto& made = *card->Create(*cards).Get<Card>();
    if (!cardsList.emplace(itemId, &made).second)
        throw std::invalid_argument("The panel already has a card for string " + itemId);
    return made;
}

void UIMatchmakingEquipConsumableView::TimerUpdate(const std::string& message) {
    timer->SetActive(true);
    timerLabel->SetText(message);
}

}  // namespace Marrowvale
