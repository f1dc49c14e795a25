#include "backend/ConfigFiles.h"

#include <gmock/gmock.h>

#include "tests/backend/Assets.h"
#include "tests/backend/Device.h"
#include "tests/core/logging/LogListener.h"

using testing::HasSubstr;

namespace Backend {
namespace {

constexpr std::chrono::days Day{1};

// Many dates in the files are relative to the current day, week or month, so this test tries 50 days in a row.
TEST(ConfigFiles, ShippedFilesAreValidOnEveryDay) {
    const auto begin = *Marrowvale::ParseDateTime("2026-12-20T00:00:00Z");
    for (int day = 0; day < 50; ++day)
        EXPECT_NO_THROW(ConfigFiles(Platform::AssetsFolder(), [&] { return begin + day * Day; })) << day;
}

// Edits a file, and loads the back-end's configuration. Returns the error message, or an empty string if the edit is
// accepted.
std::string RefusalOf(const char* file, const char* before, const char* after) {
    const Assets assets;
    assets.Edit(file, before, after);
    try {
        const ConfigFiles files(assets.folder.path);
        return "";
    } catch (const Platform::DataError& error) {
        return error.what();
    }
}

TEST(ConfigFiles, ErrorMessageNamesTheMistakeInTheFile) {
    struct Slip {
        const char *file, *before, *after;
        std::vector<const char*> named;
    };
    for (const Slip& slip : std::initializer_list<Slip>{
             {"Rewards", "\"character-bruno\": 2", "\"character-bruna\": 2", {"welcome", "character-bruna"}},
             {"Promotions", "\"discount\":", "\"discont\":", {"upgradePromotion", "discount"}},
             {"Bullseye", "@monday+2d", "21.12.2026", {"21.12.2026"}},
             {"Tournament", "\"limitDate\":", "\"limitDat\":", {"rounds: [0]"}},
             {"Tournament", "string-thunder", "string-thunda", {"beginner", "string-thunda"}},
             {"Tournament", "\"qualifiedPercentage\": 0.5", "\"qualifiedPercentage\": 0", {"qualifiedPercentage"}},
             {"Packs", "{\"hardCurrency\": 90}", "{\"hardCurency\": 90}", {"coins-1", "buyInfo", "hardCurency"}},
             {"Packs", "{\"hardCurrency\": 90}", "{\"hardCurrency\": 0}", {"coins-1", "buyInfo"}},
             {"Packs", "{\"hardCurrency\": 7000}", "{}", {"gems-5", "reward"}},
             {"Packs", "tennis.gems.2", "tennis.gems.1", {"gems-2", "tennis.gems.1"}},
             {"NewPlayer", "racket-club", "racket-klub", {"racket-klub"}},
             {"Leagues", "\"type\": \"junior2\"", "\"type\": \"junor2\"", {"junor2"}},
             {"BotPeople",
              "[\"Amelia\", \"Oliver\", \"Freya\", \"Harry\", \"Poppy\", \"Jack\", \"Isla\", \"Theo\"]",
              "[]",
              {"GB"}},
             {"Items", "\"tour\": \"Tour2\"", "\"tour\": \"Tour22\"", {"character-bruno", "Tour22"}},
             {"Tours", "\"trophiesToUnlock\": 200", "\"trophiesToUnlock\": \"many\"", {"Tour2", "trophiesToUnlock"}},
             // With these mistakes, new players couldn't enter the game.
             {"Rewards", "\"2\": {\"softCurrency\": 50},", "", {"gameplay_startup_tutorial", "no step 2"}},
             {"Rewards", "[\"character-alma\", \"character-bruno\"]", "[\"character-alma\"]", {"character-bruno"}},
             {"Packs", "\"freeQuantity\": 1", "\"freeQuantity\": 0", {"nameChange", "freeQuantity"}},
             // With these mistakes, players would see a wrong price or a wrong reward.
             {"Packs",
              "{\"hardCurrency\": 800}, \"reward\": {\"skins\"",
              "{\"softCurrency\": 4000}, \"reward\": {\"skins\"",
              {"skin-alma-night", "coins"}},
             {"Packs", "{\"softCurrency\": 100}", "{\"hardCurrency\": 10}", {"ticket", "gems"}},
             {"Packs", "1}}, \"minTour\"", "5}}, \"minTour\"", {"deal-racket-club", "one copy"}},
             {"Packs", ", \"purchaseCountLimit\": 20", "", {"deal-racket-club", "purchaseCountLimit"}},
             {"Packs", ", \"lockedMultiplier\": 3", "", {"deal-racket-club", "lockedMultiplier"}},
             {"Packs", "\"tennis.pass.quests\"", "\"tennis.pass\"", {"newQuestPassCard", "tennis.pass.quests"}},
             {"PassCards", "\"Tour6\": {\"reward\": 200, \"extraReward\": 400},", "", {"coinsMap", "Tour6"}},
             {"RemoteConfigs", "{\"SoftCurrency\": 30}", "{\"softCurrency\": 30}", {"StoreSoftAds", "coins or gems"}},
             {"RemoteConfigs", "\"AdsLimit\": 3", "\"AdsLimit\": 0", {"StoreSoftAds", "AdsLimit"}},
             // With these mistakes, clients couldn't reconnect, or players couldn't play, win rewards or join events.
             {"RemoteConfigs", "{", "{\"PitayaConnectionTimeout\": 0,", {"PitayaConnectionTimeout"}},
             {"Tours", "\"lossesToRelock\": 0", "\"lossesToRelock\": 3", {"Tour1", "lossesToRelock"}},
             {"PassCards", "\"totalLimit\": 7", "\"totalLimit\": 6", {"newLoginPassCard", "target 7"}},
             {"PassCards", "\"isNewConfig\": true", "\"isNewConfig\": false", {"newLoginPassCard", "contents"}},
             {"Bullseye", "@monday+166h", "@monday+2d", {"dates"}},
             {"Tournament", "weekly-cup@monday+2d", "spring-cup", {"id", "@monday"}},
             {"Tournament", "weekly-cup@monday+2d", "weekly-cup@month", {"id", "@monday"}},
             {"Bullseye", "bullseye@monday", "bullseye", {"id", "@monday"}},
             {"Tournament", "\"removalDate\": \"@monday+9d\"", "\"removalDate\": \"@monday+4d\"", {"removalDate"}},
             {"Events", "\"capLevel\": 3", "\"capLevel\": 0", {"beginner", "capLevel"}},
             {"Promotions", "\"gems-2\"", "\"gems-22\"", {"gems-22"}},
             {"Leagues", "7.00:00:00", "00:00:00", {"duration"}},
             {"RechargePromotion", "{\"softCurrency\": 1000}", "{}", {"target 1", "empty"}},
         }) {
        const std::string fault = RefusalOf(slip.file, slip.before, slip.after);
        EXPECT_THAT(fault, HasSubstr(std::string(slip.file) + ".json"));
        for (const char* part : slip.named) EXPECT_THAT(fault, HasSubstr(part)) << slip.after;
    }
}

TEST(ConfigFiles, UnusualButValidEditsAreAccepted) {
    struct Edit {
        const char *file, *before, *after;
    };
    for (const Edit& edit : std::initializer_list<Edit>{
             {"Packs", "{\"items\": {\"racket-club\": 1}}", "{\"softCurrency\": 100}"},  // the daily gift
             {"Packs", "{\"items\": {\"racket-club\": 1}}", "{\"hardCurrency\": 1}"},
             {"Packs", "\"freeQuantity\": 1, \"hardCurrency\": 100", "\"freeQuantity\": 0, \"hardCurrency\": 0"},
             {"Rewards", "\"character-bruno\"]", "\"character-bruno\", \"character-chiara\"]"},
             {"Rewards", "{\"softCurrency\": 50}", "{}"},
             {"Bullseye", "@monday+2d", "2020-12-21 10:00"},
             {"Promotions", "@monday+2d", "2036-12-21"},
             {"Bullseye", "\"openDate\": \"@monday+3d\"", "\"openDate\": \"2100-01-04\""},
             {"Tournament", "\"teaserDate\": \"@monday\"", "\"teaserDate\": \"2100-01-04\""},
             // A promotion that never pauses may keep its id.
             {"RechargePromotion", "@month\",\n        \"asset\": \"recharge\",\n        \"startDate\": \"@month\"",
              "\", \"asset\": \"recharge\", \"startDate\": \"2020-12-21\""},
         }) {
        EXPECT_EQ(RefusalOf(edit.file, edit.before, edit.after), "") << edit.after;
    }
}

// The back-end reads the files again at midnight. An operator might be in the middle of an edit then.
TEST(ConfigFiles, BackEndKeepsTheOldSettingsIfAFileIsInvalidAtMidnight) {
    const Assets assets;
    auto now = *Marrowvale::ParseDateTime("2026-12-27T12:00:00Z");  // a Sunday
    const ConfigFiles files(assets.folder.path, [&] { return now; });
    std::vector<std::string> faults;
    const LogListener listener([&](const LogEvent& event) { faults.push_back(event.exception); });
    const std::string mended = Platform::ReadFile(assets.PathOf("Packs"));
    Platform::WriteFile(assets.PathOf("Packs"), "{\"content\": {");
    now += Day;
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(files.Today()->tournament->info.Id, "weekly-cup-2026-12-30");
        EXPECT_EQ(files.On(now - Day)->tournament->info.Id, "weekly-cup-2026-12-23");
        EXPECT_TRUE(files.Today()->packs.contains("coins-1"));
        EXPECT_TRUE(files.Find("packs"));
    }
    EXPECT_THAT(faults, testing::ElementsAre(HasSubstr("Packs.json")));

    Platform::WriteFile(assets.PathOf("Packs"), mended);
    assets.Edit("Packs", "{\"softCurrency\": 1000}", "{\"softCurrency\": 1111}");
    EXPECT_EQ(files.Today()->packs.at("coins-1").data.Reward.SoftCurrency, 1000) << "settings change only at midnight";
    now += Day;
    EXPECT_EQ(files.Today()->packs.at("coins-1").data.Reward.SoftCurrency, 1111);
    EXPECT_EQ(faults.size(), 1u);
}

// Operators can replace an event's weekly dates with a fixed date, to start or end the event permanently. The back-end
// must keep running even if a tournament then ends before its last round.
TEST(ConfigFiles, WeeklyEventsCanGetFixedDates) {
    struct Edit {
        const char *file, *before, *after;
        size_t faults;  // how many errors are logged in the week of the fixed date
    };
    std::vector<std::string> faults;
    const LogListener listener([&](const LogEvent& event) { faults.push_back(event.exception); });
    for (const Edit& edit : std::initializer_list<Edit>{
             {"Tournament", "\"removalDate\": \"@monday+9d\"", "\"removalDate\": \"2027-01-02\"", 1},
             {"Bullseye", "\"endDate\": \"@monday+7d\"", "\"endDate\": \"2027-01-02\"", 0},
             {"Bullseye", "\"openDate\": \"@monday+3d\"", "\"openDate\": \"2027-01-02\"", 0},
         }) {
        SCOPED_TRACE(edit.after);
        const Assets assets;
        assets.Edit(edit.file, edit.before, edit.after);
        auto now = *Marrowvale::ParseDateTime("2026-12-27T12:00:00Z");  // a Sunday
        const auto clock = [&] { return now; };
        const ConfigFiles files(assets.folder.path, clock);
        now += Day;
        EXPECT_NO_THROW(files.Today());
        EXPECT_EQ(std::exchange(faults, {}).size(), edit.faults);
        now += 7 * Day;
        EXPECT_NO_THROW(files.Today());
        EXPECT_NO_THROW(ConfigFiles(assets.folder.path, clock));
        EXPECT_THAT(faults, testing::IsEmpty());
    }
}

// Reading all files takes a long time. The back-end must therefore do it right after midnight, and not during the first
// request of the day.
TEST_F(BackendTest, ReadsItsFilesBeforeTheFirstRequestOfTheDay) {
    const Assets assets;
    assetsFolder = assets.folder.path;
    Restart();
    Pass(Day);
    backend->Settle();
    assets.Edit("Packs", "{\"softCurrency\": 1000}", "{\"softCurrency\": 1111}");
    Client ann(backend->ConnectorPort());
    ann.Create();
    EXPECT_EQ(Device(ann, Now()).Caches().PlayerShopCache.ShopCoins().Find("coins-1")->Reward.SoftCurrency, 1000);
}

// A player owns and has equipped some cards. Then the operator removes these cards from the game.
TEST_F(BackendTest, OwnersOfARemovedCardCanStillPlay) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    ann.Ask("metagame.gemStoreHandler.buyPack", {{"itemID", "strings-spring"}});
    ann.Ask("metagame.itemHandler.equipItem", {{"itemId", "string-spring"}, {"deck", 0}});
    // Rename two of Ann's cards, so that the game no longer knows them. She has another racket string, but no other
    // racket.
    UpdatePlayers(
        "inventory = replace(replace(inventory, 'string-spring', 'string-gone'), 'racket-club', 'racket-gone')");
    ann.ComeBack();
    {
        Device phone(ann, Now());
        const auto& inventory = phone.Caches().PlayerInventoryCache;
        for (const auto& [id, item] : inventory.Inventory()) EXPECT_TRUE(inventory.ItemsConfig().HasItem(id)) << id;
        EXPECT_EQ(inventory.ActiveString()->ItemId, Metagame::ItemConfigCollection::RookieStringId);
        EXPECT_EQ(inventory.ActiveDeck().Item(Metagame::ItemType::Racket)->ItemId, "racket-club");
    }
    const object profile = ann.Ask("metagame.playerHandler.getPublicProfile", {{"playerPublicId", ann.publicId}});
    EXPECT_FALSE(Get<object>(Get<object>(profile, "inventory"), "items").contains("string-gone"));
    ann.Ask("metagame.matchmakingHandler.findMatch");
    EXPECT_EQ(Get<std::string>(Get<object>(ann.Read(), "body"), "code"), "TEN-200");
    EXPECT_EQ(asked.teama(0).items_size(), 8);

    UpdatePlayers("inventory = replace(inventory, 'string-gone', 'string-spring')");
    EXPECT_EQ(Device(ann, Now()).Caches().PlayerInventoryCache.GetCopiesOwned("string-spring"), 20)
        << "the card is back in the game";
}

// The operator adds an arena that comes before the player's current one. The back-end must unlock it for advanced
// players immediately. Otherwise, they would first have to play there against beginners.
TEST_F(BackendTest, UnlocksNewArenasForAdvancedPlayers) {
    const Assets assets;
    assetsFolder = assets.folder.path;
    Restart();
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers(R"(trophies = 450, tours = '{"Tour1": {}, "Tour2": {}, "Tour3": {}, "Tour4": {}}')");
    assets.Replace("Tour3", "Tour3a");
    Pass(Day);
    const object player = Get<object>(ann.Ask("metagame.playerHandler.getPlayer"), "player");
    const object tours = Get<object>(player, "tours");
    EXPECT_TRUE(tours.contains("Tour3a"));
    EXPECT_FALSE(tours.contains("Tour5"));
}

// Arenas used to close after five defeats in a row.
TEST_F(BackendTest, ReopensArenasThatNoLongerClose) {
    Client ann(backend->ConnectorPort());
    ann.Create();
    UpdatePlayers(R"(trophies = 250, tours = '{"Tour1": {}, "Tour2": {"relocked": true}}')");
    ReportRoom();
    EXPECT_EQ(ann.CodeOf("metagame.matchmakingHandler.findMatch", {{"tour", "Tour2"}}), "TEN-200");
}

// The operator removes a racket from the game while two players are searching for a match. The players must get another
// racket, because a match needs a complete set of cards.
TEST_F(BackendTest, ReplacesCardsThatWereRemovedDuringTheSearch) {
    const Assets assets;
    assetsFolder = assets.folder.path;
    PlayWithoutBots();
    Client ann(backend->ConnectorPort()), ben(backend->ConnectorPort());
    for (Client* player : {&ann, &ben}) player->Create();
    ann.Ask("metagame.matchmakingHandler.findMatch");
    assets.Replace("racket-club", "racket-new");
    Pass(Day);
    ben.Ask("metagame.matchmakingHandler.findMatch");
    ann.ReadUntil("metagame.matchmakingHandler.matchFound");
    for (const protos::TeamPlayer& player : {asked.teama(0), asked.teamb(0)}) {
        std::set<std::string> cards;
        for (const auto& card : player.items()) cards.insert(card.id());
        EXPECT_EQ(cards.size(), Metagame::DeckSlotCount);
        EXPECT_TRUE(cards.contains("racket-new"));
    }
}

}  // namespace
}  // namespace Backend
