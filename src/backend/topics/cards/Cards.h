#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Lets players equip and upgrade their cards, choose outfits and edit decks.
class Cards {
public:
    explicit Cards(const Services& services);

private:
    using Body = Routes::Body;

    Reply EquipItem(Player& player, const Body& body);
    Reply EquipSkin(Player& player, const Body& body);
    Reply EquipDeck(Player& player, const Body& body);
    Reply ChangeDeckName(Player& player, const Body& body);
    Reply CopyDeck(Player& player, const Body& body);
    Reply UpgradeItem(Player& player, const Body& body);
    Reply MarkAsSeen(Player& player, const Body& body);

    const Services& services;
};

}  // namespace Backend
