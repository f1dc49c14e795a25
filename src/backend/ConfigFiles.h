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

// The coins, gems and cards that new players start with.
struct NewPlayerConfig {
    int32_t softCurrency = 0;
    int32_t hardCurrency = 0;
    Utils::OrderedMap<std::string, int32_t> items;

    FIELDS(softCurrency, hardCurrency, items)
};

// Rewards and offers that only the back-end needs to know, such as those for tutorials and videos.
struct RewardsConfig {
    struct Tutorial {
        int32_t trophies = 0;
        int32_t softCurrency = 0;
        int32_t hardCurrency = 0;

        FIELDS(trophies, softCurrency, hardCurrency)
    };
    // Lets players who have lost several matches in a row buy coins for gems at a discount. The offer is open for ten
    // minutes.
    struct DefeatOffer {
        int32_t losses = 0;
        int32_t fees = 0;       // the offered coins, as a multiple of the tour's entry fee
        float discount = 1.0f;  // players pay this fraction of the normal price in gems

        FIELDS(losses, fees, discount)
    };
    // The rewards for watching a video in the hub. Each player may watch at most `limit` of these videos per day.
    struct FreeVideos {
        int32_t limit = 0;
        int32_t softCurrency = 0;
        std::string item;
        int32_t quantity = 0;

        FIELDS(limit, softCurrency, item, quantity)
    };
    // A message in every player's inbox, optionally with a reward.
    struct Mail {
        std::string id;
        std::string message;
        Utils::OrderedMap<std::string, std::string> translations;  // keyed by language
        Metagame::PackRewardInfo reward;
        // The message's date. The message stays hidden until then. Players whose account was created later see the date
        // on which it was created.
        Marrowvale::DateTime sentAt = {};

        FIELDS(id, message, translations, reward, sentAt)
    };
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, Tutorial>> tutorials;  // by tutorial, then by step
    std::vector<std::string> initialCharacters;  // new players may choose one of these
    DefeatOffer defeatOffer;
    FreeVideos freeVideos;
    std::vector<Mail> mails;

    FIELDS(tutorials, initialCharacters, defeatOffer, freeVideos, mails)
};

// A pack that the shop sells, from Packs.json.
struct ShopPack {
    std::string type;
    boost::json::object json;  // sent to clients unchanged
    Metagame::PurchasePackData data;
};

// The game's whole configuration for one day: the files that clients also get, and those that only the back-end reads.
struct DailyConfigs : Metagame::ConfigCollection {
    NewPlayerConfig newPlayer;
    Utils::OrderedMap<std::string, ShopPack> packs;
    double coinsPerGem = 1.0;
    PromotionsConfig promotions;
    BullseyeConfig bullseye;
    std::shared_ptr<const Utils::IClockUtil> clock;  // keeps the clock alive for the tournament below
    std::optional<TournamentConfig> tournament;      // always has a value once the files have been read
    boost::json::object remoteConfigs;               // sent to clients at login
    Utils::RemoteConfigurationUtil remote;
    RewardsConfig rewards;
    BotPeople botPeople;

    // Whether the card is a racket string. Returns false if the card was removed from the game.
    bool IsString(const std::string& id) const {
        return ItemsConfig.HasItem(id) && ItemsConfig.GetItemConfig(id).IsString();
    }
};

// Generates the configuration files that clients and match servers load, and finds them by name. All functions are
// thread-safe.
//
// The configuration is generated from the JSON files in the assets folder. They are read again at the start of each
// day, so that changes take effect while the back-end is running. All of them are parsed at once, so that errors are
// found before players run into them.
class ConfigFiles {
public:
    struct File {
        std::string content;  // as JSON
        std::string hash;
        std::string answer;  // the JSON reply to clients that don't have this version
    };
    using Clock = std::function<Marrowvale::DateTime()>;

    // Throws a DataError that names the file and the entry if an asset is invalid. If `hasStore` is false, leaves out
    // everything that costs real money.
    explicit ConfigFiles(const std::filesystem::path& assetsFolder, Clock clock = Marrowvale::DeviceUtcNow,
                         bool hasStore = true);

    Marrowvale::DateTime Now() const { return clock->time(); }
    // Returns the clock that Now uses, for code that needs an IClockUtil.
    const Utils::IClockUtil& ClockUtil() const { return *clock; }
    // Returns today's version of the file with this name, or null if there is no such file.
    std::shared_ptr<const File> Find(const std::string& name) const;
    // Returns today's configuration. Keep the pointer while you use it, because the next day replaces the
    // configuration.
    std::shared_ptr<const DailyConfigs> Today() const { return On(Now()); }
    // Returns the configuration that was in effect at a recent time, for example when a player sent a request. Around
    // midnight, this can be yesterday's configuration.
    std::shared_ptr<const DailyConfigs> On(Marrowvale::DateTime date) const;
    // Returns the tour with this id, or an empty tour if the id is unknown. Also finds tours that were removed last
    // midnight, because some of their matches may still be running or about to start.
    Metagame::UITourInfoHolder FindTour(const std::string& id) const;

private:
    struct ServerClock : Utils::IClockUtil {
        explicit ServerClock(Clock time) : time(std::move(time)) {}
        int64_t Now() const override { return Marrowvale::ToEpoch(time()); }
        const Clock time;
    };
    // The parsed assets. Relative dates, such as "@monday", haven't been replaced with real dates yet.
    using Assets = std::map<std::string, boost::json::value>;
    struct Day {
        int64_t number = -1;
        std::map<std::string, std::shared_ptr<const File>> files;
        std::shared_ptr<const DailyConfigs> configs;
    };
    // Creates the configuration for a day. If `assets` is empty, reads them from disk and checks them. Otherwise,
    // doesn't check them again: although their dates are calculated anew each day and might then break a rule, such a
    // configuration is better than none.
    Day Make(Marrowvale::DateTime now, Assets& assets) const;
    const Day& Refresh() const;

    const std::filesystem::path folder;
    const std::shared_ptr<const ServerClock> clock;
    const bool hasStore;
    mutable std::mutex mutex;
    mutable Assets assets;  // the last version without an error
    mutable Day day, earlier;
};

}  // namespace Backend
