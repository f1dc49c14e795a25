#pragma once

#include "metagame/caches/CacheCollection.h"
#include "tests/backend/BackendFixture.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Backend {

// Simulates a player's device: fills its caches with the back-end's data, as the game does when it starts.
class Device {
public:
    Device(Client& client, Marrowvale::DateTime now)
        : clock(now),
          account(std::make_shared<Metagame::Player>(preferences, "test", client.accessToken, client.publicId)) {
        caches = std::make_shared<Metagame::CacheCollection>(services, ShippedConfigs::Load(now), account);
        const object loaded = client.Ask("metagame.playerHandler.getPlayer");
        match = Get<object>(loaded, "match");
        caches->UpdatePlayerCache(Get<object>(loaded, "player"));
        caches->UpdateShopCache(client.Ask("metagame.gemStoreHandler.getPlayerStore"));
        caches->PromotionsCache.UpdateCache(client.Ask("metagame.promotionsHandler.getPromotions"));
        caches->PlayerRechargePromotionCache.UpdateCache(client.Ask("metagame.playerRechargeHandler.get"));
        caches->TournamentCache.UpdateCache(client.Ask("metagame.eventsHandler.getPlayerTournament"));
        caches->BullseyeCache.UpdateCache(client.Ask("metagame.eventsHandler.getPlayerBullseye"));
        caches->PassCardCache.UpdateCache(client.Ask("metagame.playerPassCardHandler.get", {{"category", 0}}));
    }

    Metagame::CacheCollection& Caches() { return *caches; }
    // Describes everything that purchases and matches can change: the player's money, trophies, cards and decks.
    std::string Describe() const {
        auto& player = caches->PlayerCache;
        std::string text = player.Name() + " " + std::to_string(player.SoftCurrency()) + " coins " +
                           std::to_string(player.HardCurrency()) + " gems " + std::to_string(player.Trophies()) +
                           " trophies\n";
        auto& inventory = caches->PlayerInventoryCache;
        for (const auto& [id, item] : inventory.Inventory()) {
            text += id + " " + std::to_string(item->CopiesOwned) + " at " + std::to_string(item->Level) +
                    (item->IsNew ? " new\n" : "\n");
        }
        for (const auto& deck : inventory.Decks()) {
            text += deck.Name + ": " + deck.Skin;
            for (const std::string& id : deck.ItemIds()) text += " " + id;
            text += "\n";
        }
        return text + "deck " + std::to_string(inventory.ActiveDeckId());
    }

    object match;  // the running match that the player can rejoin, or empty

private:
    class FixedClock : public Utils::IClockUtil {
    public:
        explicit FixedClock(Marrowvale::DateTime now) : now(Marrowvale::ToEpoch(now)) {}
        int64_t Now() const override { return now; }
        int64_t now;
    };
    FixedClock clock;
    TemporaryFolder folder;
    Marrowvale::Preferences preferences{folder / "preferences", "key"};
    IRuntimeConfigurationUtil configuration;
    Marrowvale::Localization texts;
    const Metagame::CacheServices services{clock, preferences, configuration, texts, [] { return "GB"; }, "1.0"};
    std::shared_ptr<Metagame::Player> account;
    std::shared_ptr<Metagame::CacheCollection> caches;
};

}  // namespace Backend
