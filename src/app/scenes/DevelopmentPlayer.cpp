/*
 * Sets up mock caches for a player without a back-end, then puts the starter deck into the
 * inventory and equips it.
 */
#include "app/scenes/DevelopmentPlayer.h"

#include "model/cards/StarterDeck.h"

namespace App {

using Metagame::CacheCollection;

DevelopmentPlayer::DevelopmentPlayer(Platform::Engine& engine, const DeviceServices& device,
                                     const std::string& accessToken) {
    auto& preferences = Marrowvale::Preferences::Of(engine);
    // This shared pointer doesn't own the configurations. They belong to `device`, which outlives the player's caches.
    const std::shared_ptr<const Metagame::ConfigCollection> configs(std::shared_ptr<void>(), &device.Configs());
    // `clock` is declared before `caches`, so it exists before the caches are built and until this
    // object has released them.
    caches = CacheCollection::MockCaches({clock, preferences, device.Match().configuration, device.Texts()}, configs,
                                         std::make_shared<Metagame::Player>(preferences, "dev", accessToken, PublicId));
    // Each card is earned before it is equipped, so that the player owns what is in the deck.
    for (const Metagame::ServerItem& card : Metagame::StarterDeck(configs->ItemsConfig)) {
        caches->PlayerInventoryCache.EarnItem(card.Id, 1);
        caches->PlayerInventoryCache.EquipItem(card.Id);
    }
}

}  // namespace App
