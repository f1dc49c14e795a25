#include <atomic>

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/data/JsonText.h"
#include "screens/RequestWords.h"
#include "screens/UIViewControllerFactory.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"

namespace App {
namespace {

using boost::json::object;
using Metagame::ItemType;

// Acts as an operator of the game who replaces some cards, outfits, leagues and packs with new ones every day. New
// players start with the cards of that day.
struct RestlessOperator {
    RestlessOperator() { WriteFiles(); }

    void BeginDay() {
        ++day;
        WriteFiles();
        lead = lead.load() + std::chrono::days(1);
    }
    // Returns the id of today's card, outfit, league or pack, depending on `kind`.
    std::string Named(const std::string& kind) const { return kind + "-of-day-" + std::to_string(day); }

    void Edit(const std::string& file, const std::function<void(object&)>& edit) const {
        const auto shipped = Platform::AssetsFolder() / "metagame" / (file + ".json");
        boost::json::value json = Platform::Json::ParseDataFile(Platform::ReadFile(shipped));
        edit(json.as_object());
        Platform::WriteFile(assets.PathOf(file), Platform::Json::Write(json));
    }
    void WriteFiles() const {
        const auto content = [](object& file) -> object& { return file.at("content").as_object(); };
        const std::string character = Named("character"), racket = Named("racket"), string = Named("string"),
                          skin = Named("skin"), league = Named("league");
        const char* firstString = Metagame::ItemConfigCollection::RookieStringId;
        Edit("Items", [&](object& file) {
            object& items = content(file);
            items[character] = object(items.at("character-alma").as_object());
            items[racket] = object(items.at("racket-club").as_object());
            items[string] = object(items.at(firstString).as_object());
        });
        Edit("NewPlayer", [&](object& file) {
            object& items = file.at("items").as_object();
            items.erase("character-alma");
            items.erase("racket-club");
            items.erase(firstString);
            items[character] = 1;
            items[racket] = 3;
            items[string] = 50;
        });
        Edit("Skins", [&](object& file) {
            object outfit = content(file).at("skin-alma-night").as_object();
            outfit["equippableItem"] = character;
            content(file)[skin] = std::move(outfit);
        });
        Edit("Leagues", [&](object& file) {
            object& leagues = content(file).at("types").as_object();
            object easiest = leagues.at("beginner").as_object();
            easiest["type"] = league;
            easiest["difficulty"] = 0;
            leagues[league] = std::move(easiest);
        });
        Edit("Events", [&](object& file) {
            content(file).at("leagues").at("beginner").at("subLeagues").as_array().emplace_back(league);
        });
        Edit("Packs", [&](object& file) {
            object& packs = content(file).at("byPackId").as_object();
            const auto add = [&](const char* like, object reward) {
                object pack = packs.at(like).as_object();
                const std::string id = Named(like);
                pack["packId"] = id;
                pack["reward"] = std::move(reward);
                packs[id] = std::move(pack);
            };
            add("strings-mirror", {{"items", {{"string-mirror", 20}}}});
            add("skin-alma-night", {{"skins", {skin}}});
            add("deal-racket-club", {{"items", {{racket, 1}}}});
        });
    }

    static constexpr int Thursday = 3;  // a day on which all events are open

    Backend::Assets assets;
    std::atomic<Marrowvale::TimeSpan> lead = LeadToNoon(Thursday);
    int day = 1;
};

class GoneCardsTest : protected RestlessOperator, public ServedGameTest {
protected:
    GoneCardsTest()
        : ServedGameTest({.clock = [this] { return Marrowvale::DeviceUtcNow() + lead.load(); },
                          .assetsFolder = assets.folder.path}) {}

    // Opens the game and gives the player today's outfit.
    void SetUp() override {
        Platform::WriteFile(engine.application.dataPath / "servers/codes.json",
                            Platform::Json::Write(object{{"OUTFIT", {{"skins", {Named("skin")}}}}}));
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Pass(1);
        Clients().CreateMetagameShopClient()->ClaimCDKReward("OUTFIT", {}, {});
        ASSERT_TRUE(PassUntil([this] { return Caches().PlayerInventoryCache.HasSkin(Named("skin")); }, 5));
        Pass(1);
    }

    Metagame::CacheCollection& Caches() const { return *game->Initializer()->Caches(); }
    Metagame::ClientFactory& Clients() const { return game->Initializer()->Screens()->services.clients; }
    std::string Worn(ItemType type) const { return Caches().PlayerInventoryCache.GetEquippedItem(type)->ItemId; }
    bool WearsWhatThereIs() {
        return PassUntil([this] { return Worn(ItemType::Racket) == Named("racket"); }, 10) &&
               Worn(ItemType::Character) == Named("character");
    }
};

TEST_F(GoneCardsTest, HubReplacesCardsThatWereRemovedFromTheGame) {
    BeginDay();
    Clients().CreateMetagameShopClient()->RefreshShop();
    EXPECT_TRUE(WearsWhatThereIs()) << See();
    BeginDay();
    BreakLine();
    EXPECT_TRUE(WearsWhatThereIs()) << See();
    EXPECT_TRUE(PassUntilInHub());
}

// The operator replaces the cards during the match, and again while the player is looking at the result.
TEST_F(GoneCardsTest, MatchEndsNormallyAfterItsCardsWereRemoved) {
    const int32_t trophies = Caches().PlayerCache.Trophies();
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    BeginDay();
    ASSERT_TRUE(PassUntilMatchHasEnded());
    EXPECT_NE(Caches().PlayerCache.Trophies(), trophies);
    BeginDay();
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    Clients().CreateMetagameShopClient()->RefreshShop();
    EXPECT_TRUE(WearsWhatThereIs()) << See();
}

// The game is killed during a match. When it starts again, the new configuration files no longer contain the cards of
// that match.
TEST_F(GoneCardsTest, PlayerCanRejoinAMatchAfterItsCardsWereRemoved) {
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilInHub());
    other->Pass(2);
    other->Tap("PLAY");
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60));
    BeginDay();
    BeginOtherAnew();
    ASSERT_TRUE(other->PassUntilSeen("MatchView", 60));
}

TEST_F(GoneCardsTest, BullseyeEndsNormallyAfterItsCardsWereRemoved) {
    Tap("Events");
    ASSERT_TRUE(PassUntilSeen(" left", 10));
    Pass(2);
    Tap("Bullseye");
    ASSERT_TRUE(PassUntilSeen("Tickets: 3", 10));
    Pass(1);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("BullseyeHUDView", 60));
    BeginDay();
    isLoading = false;
    ASSERT_TRUE(PassUntilSeen("[COLLECT]", 300));
    isLoading = true;
    Pass(2);
    Tap("COLLECT");
    EXPECT_TRUE(PassUntilSeen("MainHubView", 60));
}

// The cards have just been replaced, and neither the game nor the match server has loaded the new files yet.
TEST_F(GoneCardsTest, MatchStartsWithCardsThatTheServerDoesNotKnowYet) {
    BeginDay();
    Tap("PLAY");
    EXPECT_TRUE(PassUntilSeen("MatchView", 60));
}

TEST_F(GoneCardsTest, OpenPagesSurviveTheRemovalOfTheirCards) {
    using Marrowvale::HubTab;
    const auto beginDay = [this] {
        Pass(0.5);
        BeginDay();
        Clients().CreateMetagameShopClient()->RefreshShop();
        Pass(1);
        ExpectNoKeys();
    };
    for (const HubTab tab : {HubTab::LineUp, HubTab::Shop, HubTab::Home}) {
        Hub().GoTo(tab);
        beginDay();
    }
    // These pages show a card that is removed while they are open.
    const std::pair<const char*, std::vector<std::string>> pages[] = {
        {"CardInfo", {}}, {"UpgradeItem", {"1"}}, {"ItemCompare", {"1", "racket-cannon", "1"}}};
    for (auto [page, words] : pages) {
        SCOPED_TRACE(page);
        words.insert(words.begin(), Named("racket"));
        while (auto* presented = Hub().PresentedViewController()) presented->Close();
        Marrowvale::RequestWords request(Hub(), words);
        Hub().PresentViewController(game->Initializer()->Screens()->ByName().at(page)(request));
        beginDay();
    }
}

}  // namespace
}  // namespace App
