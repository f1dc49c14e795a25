#pragma once

#include <map>

#include "platform/data/Fields.h"
#include "screens/cards/UIMatchmakingConsumableCardView.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

// The panel that lists the player's racket strings. Each string has a card with a button to equip it or buy more of it.
class UIMatchmakingEquipConsumableView final : public Platform::Behaviour {
public:
    using Card = UIMatchmakingConsumableCardView;

    Platform::Ref<Platform::SceneObject> cards, timer;
    Platform::Ref<Platform::Text> timerLabel;
    Platform::Ref<Platform::Button> close;
    const Platform::ViewTemplate* card = nullptr;

    void Open() { Object().SetActive(true); }
    void Close() { Object().SetActive(false); }
    Card& CardAdd(const std::string& itemId);
    const std::map<std::string, Platform::Ref<Card>>& CardsList() const { return cardsList; }

    // Shows `message`, which says how much time the player has left to choose a racket string.
    void TimerUpdate(const std::string& message);

    FIELDS(cards, timer, timerLabel, close, card)

private:
    std::map<std::string, Platform::Ref<Card>> cardsList;
};

}  // namespace Marrowvale
