#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "metagame/caches/CacheCollection.h"
#include "platform/data/JsonText.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Metagame {

class ManualClock : public Utils::IClockUtil {
public:
    int64_t Now() const override { return now; }
    void Pass(std::chrono::seconds time) { now += time.count(); }
    int64_t now = Marrowvale::ToEpoch(*Marrowvale::ParseDateTime("2026-12-23T12:00:00Z"));  // a Wednesday
};

// The caches of the player "ana", with the configurations that ship with the game.
class CachesTest : public testing::Test {
protected:
    static boost::json::object Json(std::string_view text) { return Platform::Json::ParseDataFile(text).as_object(); }
    std::string Date(std::chrono::seconds fromNow) const {
        return Marrowvale::FormatSortable(clock.ToDateTime() + fromNow) + "Z";
    }

    // The player's data, as the back-end sends it.
    static boost::json::object PlayerPayload();

    TemporaryFolder folder;
    Marrowvale::Preferences preferences{folder / "preferences", "key"};
    ManualClock clock;
    IRuntimeConfigurationUtil configuration;
    Marrowvale::Localization texts;
    const CacheServices services{clock, preferences, configuration, texts, [] { return "GB"; }, "1.0"};
    const std::shared_ptr<Player> account = std::make_shared<Player>(preferences, "test", "token", "ana");
    const std::shared_ptr<CacheCollection> caches =
        std::make_shared<CacheCollection>(services, ShippedConfigs::Load(clock.ToDateTime()), account);
};

inline boost::json::object CachesTest::PlayerPayload() {
    boost::json::object payload = Json(R"({
        "name": "guest1234", "softCurrency": 1000, "hardCurrency": 20, "trophies": 40,
        "numberOfWins": 3, "numberOfLosses": 1, "createdAt": "2026-12-01T10:00:00Z", "firstPurchaseGem": false,
        "tours": {"Tour1": {"trophies": 40, "relocked": false}},
        "inventory": {
            "items": {},
            "skins": ["skin-bruno-sunset"],
            "lastSkins": {},
            "decks": [{
                "position": 1, "equipped": true, "skin": "00000000-0000-0000-0000-000000000000",
                "character": "character-alma", "racquet": "racket-club", "shoe": "shoes-canvas", "grip": "grip-cotton",
                "string": "fac36146-9b3e-436b-82e8-65344745770a",
                "coach": "00000000-0000-0000-0000-000000000000",
                "trainer": "00000000-0000-0000-0000-000000000000",
                "exercise": "00000000-0000-0000-0000-000000000000",
            }],
        },
        "league": {"leaderboardId": "l1", "type": "rookie", "validUntil": "2026-12-28T00:00:00Z", "rank": 9},
        "friendMatches": [],
        "playerTourRank": {"leaderboardId": "t1", "type": "Tour1", "validUntil": "2026-12-28T00:00:00Z"},
        "tutorials": {"gameplay_startup_tutorial": {"step": 3}},
    })");
    auto& items = payload["inventory"].at("items").as_object();
    const auto own = [&](const char* id, int copies, int level, bool equipped) {
        items[id] = Platform::Json::ToJson(PlayerItemInfo{id, copies, level, equipped, !equipped});
    };
    own("character-alma", 3, 0, true);
    own("racket-club", 7, 1, true);
    own("racket-cannon", 1, 0, false);
    own("shoes-canvas", 1, 0, true);
    own("grip-cotton", 1, 0, true);
    own(ItemConfigCollection::RookieStringId, 1, 0, true);
    return payload;
}

}  // namespace Metagame
