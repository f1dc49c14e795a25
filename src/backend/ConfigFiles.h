#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "backend/EventConfigs.h"
#include "backend/players/BotPeople.h"
#include "core/config/RemoteConfigurationUtil.h"
#include "core/time/ClockUtil.h"
#include "model/download/ConfigCollection.h"
#include "model/shop/PurchasePackData.h"
#include "platform/data/Fields.h"

namespace Backend {

// What a player has when he comes.
struct NewPlayerConfig {
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    Utils::OrderedMap<std::string, int32_t> items;

    FIELDS(softCurrency, hardCurrency, items)
};

// What the back-end grants beside what is sold, won and shown.
struct RewardsConfig {
    struct Tutorial {
        int32_t trophies = 0;
        int32_t softCurrency = 0;
        int32_t hardCurrency = 0;

        FIELDS(trophies, softCurrency, hardCurrency)
    };
    // For whoever has lost some matches in a row: coins for gems, for ten minutes.
    struct DefeatOffer {
        int32_t losses = 0;
        int32_t fees = 0;       // the coins pay so many matches of the tour
        float discount = 1.0f;  // the share of the price in gems that is paid

        FIELDS(losses, fees, discount)
    };
    // For videos that the hub offers, a day.
    struct FreeVideos {
        int32_t limit = 0;
        int32_t softCurrency = 0;
        std::string item;
        int32_t quantity = 0;

        FIELDS(limit, softCurrency, item, quantity)
    };
    // A letter in everybody's inbox.
    struct Mail {
        std::string id;
        std::string message;
        Utils::OrderedMap<std::string, std::string> translations;  // by language
        Metagame::PackRewardInfo reward;
        Marrowvale::DateTime sentAt = {};  // nobody has it before; for whoever comes later it is as old as he is

        FIELDS(id, message, translations, reward, sentAt)
    };
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, Tutorial>> tutorials;  // by tutorial and step
    std::vector<std::string> initialCharacters;  // between which newcomers may choose
    DefeatOffer defeatOffer;
    FreeVideos freeVideos;
    std::vector<Mail> mails;

    FIELDS(tutorials, initialCharacters, defeatOffer, freeVideos, mails)
};

// A pack as the shop's file has it.
struct ShopPack {
    std::string type;
    boost::json::object json;  // as clients get it
    Metagame::PurchasePackData data;
};

// Everything that the game is tuned by on one day: what clients know of it too, and what only the back-end
// does.
struct DailyConfigs : Metagame::ConfigCollection {
    NewPlayerConfig newPlayer;
    Utils::OrderedMap<std::string, ShopPack> packs;
    double coinsPerGem = 1.0;
    PromotionsConfig promotions;
    BullseyeConfig bullseye;
    std::shared_ptr<const Utils::IClockUtil> clock;  // that the tournament asks
    std::optional<TournamentConfig> tournament;      // there is always one
    boost::json::object remoteConfigs;               // what clients are told at login
    Utils::RemoteConfigurationUtil remote;
    RewardsConfig rewards;
    BotPeople botPeople;

    // Also of a card that has left the game, which is none.
    bool IsString(const std::string& id) const {
        return ItemsConfig.HasItem(id) && ItemsConfig.GetItemConfig(id).IsString();
    }
};

// The configuration files that clients and match servers get, by name, made from the assets. From any thread.
//
// People edit the assets while the back-end runs, and it reads them anew when a day begins. Whatever it will ever need
// of them it reads then: a fault is found before a player can meet it.
class ConfigFiles {
public:
    struct File {
        std::string content;  // JSON
        std::string hash;
        std::string answer;  // for a client that has another one, or none: JSON too
    };
    using Clock = std::function<Marrowvale::DateTime()>;

    // Throws a DataError that names the file and the entry when an asset is not as it should be. Without a store there
    // is nothing that only money buys.
    explicit ConfigFiles(const std::filesystem::path& assetsFolder, Clock clock = Marrowvale::DeviceUtcNow,
                         bool hasStore = true);

    Marrowvale::DateTime Now() const { return clock->time(); }
    // The same for what the model reckons with.
    const Utils::IClockUtil& ClockUtil() const { return *clock; }
    // Nothing for a name that is none. Files with dates are made anew every day.
    std::shared_ptr<const File> Find(const std::string& name) const;
    // Whoever works with it keeps it for as long.
    std::shared_ptr<const DailyConfigs> Today() const { return On(Now()); }
    // The same for a moment that has just passed, maybe before midnight.
    std::shared_ptr<const DailyConfigs> On(Marrowvale::DateTime date) const;
    // Also one that was taken out of the game at midnight: people still play there, or are about to. An empty tour for
    // an id that is none.
    Metagame::UITourInfoHolder FindTour(const std::string& id) const;

private:
    struct ServerClock : Utils::IClockUtil {
        explicit ServerClock(Clock time) : time(std::move(time)) {}
        int64_t Now() const override { return Marrowvale::ToEpoch(time()); }
        const Clock time;
    };
    // The assets as they were read, before they have dates.
    using Assets = std::map<std::string, boost::json::value>;
    struct Day {
        int64_t number = -1;
        std::map<std::string, std::shared_ptr<const File>> files;
        std::shared_ptr<const DailyConfigs> configs;
    };
    // Reads the assets, unless they are there already. Those that were accepted once are not checked again: with the
    // dates of another day they may break a rule, and nobody could play.
    Day Make(Marrowvale::DateTime now, Assets& assets) const;
    const Day& Refresh() const;

    const std::filesystem::path folder;
    const std::shared_ptr<const ServerClock> clock;
    const bool hasStore;
    mutable std::mutex mutex;
    mutable Assets assets;  // without a fault
    mutable Day day, earlier;
};

}  // namespace Backend
