#include "metagame/caches/account/PlayerMatchProfile.h"
#include "tests/metagame/caches/CachesTest.h"

using testing::ElementsAre;

namespace Metagame {
namespace {

constexpr const char* Rookie = ItemConfigCollection::RookieStringId;

TEST_F(CachesTest, CachesNotifyTheirObservers) {
    std::vector<int64_t> coins;
    auto& player = caches->PlayerCache;
    auto observation =
        player.AddCacheObserverCallback([&](const auto& cache) { coins.push_back(cache.SoftCurrency()); });
    auto late = player.AddCacheObserverCallback([&](const auto&) { coins.push_back(-1); }, true);
    caches->UpdatePlayerCache(PlayerPayload());
    late.End();
    player.AddSoftCurrency(0);
    player.RemoveSoftCurrency(1500);
    EXPECT_THAT(coins, ElementsAre(0, 1000, -1, 0));
    observation.End();
    player.AddSoftCurrency(5);
    EXPECT_EQ(coins.size(), 4u);
}

TEST_F(CachesTest, PlayerCacheReadsTheAccount) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& player = caches->PlayerCache;
    EXPECT_EQ(player.PublicId(), "ana");
    EXPECT_FALSE(player.HasSetName());
    EXPECT_EQ(player.TutorialName(), "you");
    EXPECT_EQ(player.RegionId(), "GB");
    EXPECT_EQ(player.GetWinPercentage(), 0.75f);
    EXPECT_FALSE(player.HasFirstPurchaseGem());
    player.SetReservedHardCurrency(4);
    EXPECT_EQ(player.HardCurrency(), 16);
    player.ClearReservedHardCurrency();
    player.RemoveHardCurrency(21);
    EXPECT_FALSE(player.CanEnterMatchMaking());

    // Profile fields that are missing in the payload keep their values. But if "firstPurchaseGem" is missing, the bonus
    // for the first purchase counts as used.
    player.UpdateCache(Json(R"({"hardCurrency": 7, "tours": {"Tour2": {"trophies": 0, "relocked": true}}})"));
    EXPECT_EQ(player.Name(), "guest1234");
    EXPECT_TRUE(player.HasFirstPurchaseGem());
    const TourConfig& tours = caches->Configs->TourConfig;
    EXPECT_EQ(player.HighestUnlockedTour(tours).TourId, "Tour2");
    EXPECT_EQ(player.HighestAvailableTour(tours).TourId, "Tour1");
    EXPECT_THROW(player.UpdateCache(Json(R"({"tours": {"Tour3": {"trophies": 0}}})")), Platform::DataError);
}

TEST_F(CachesTest, LoadingStopsAtTheFirstMissingPart) {
    boost::json::object payload = PlayerPayload();
    payload.erase("inventory");
    try {
        caches->UpdatePlayerCache(payload);
        FAIL();
    } catch (const Platform::DataError& error) {
        EXPECT_STREQ(error.what(), "Key not present on JSON: inventory");
    }
    EXPECT_EQ(caches->PlayerCache.SoftCurrency(), 1000);
    EXPECT_TRUE(caches->PlayerInventoryCache.Inventory().empty());
    EXPECT_TRUE(caches->LeagueCache.Type().empty());
}

TEST_F(CachesTest, CardsCanBeEquippedAndUpgraded) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& inventory = caches->PlayerInventoryCache;
    EXPECT_EQ(inventory.ActiveDeckId(), 1);
    EXPECT_EQ(inventory.ActiveDeck().Name, "unknown-1");
    EXPECT_EQ(inventory.GetEquippedRacquet()->ItemId, "racket-club");
    EXPECT_EQ(inventory.GetNewCardsCount(), 1);
    EXPECT_EQ(inventory.GetUpgradesAvailable(59), 1)
        << "upgrading the club racket costs 60, and the other cards lack copies";
    EXPECT_EQ(inventory.GetUpgradesAvailable(60, ItemType::Racket), 1);
    EXPECT_EQ(inventory.GetCopiesMissing(*inventory.GetPlayerItemInfo("racket-cannon")), 1);

    inventory.UpgradeItem("racket-club");
    EXPECT_EQ(inventory.GetEquippedRacquet()->Level, 2);
    EXPECT_EQ(inventory.GetCopiesOwned("racket-club"), 3);
    inventory.EquipItem("racket-cannon");
    EXPECT_FALSE(inventory.GetPlayerItemInfo("racket-club")->Equipped);
    inventory.ChangeDeckName(1, "Clay");
    inventory.MarkCardAsSeen("racket-cannon");
    EXPECT_EQ(inventory.ActiveDeck().Name, "Clay");
    EXPECT_EQ(inventory.GetNewCardsCount(), 0);
    EXPECT_THROW(inventory.EquipDeck(3), std::out_of_range);
    EXPECT_THROW(inventory.EquipItem("racket-feather"), std::out_of_range);

    // An event caps the card levels in a copy of the deck. The player's own cards must not change.
    inventory.ForceItemLevel("racket-cannon", 5, ItemType::Racket);
    const Deck capped = inventory.ActiveDeck().Cap(3);
    EXPECT_EQ(capped.Item(ItemType::Racket)->Level, 2);
    EXPECT_EQ(inventory.GetEquippedRacquet()->Level, 5);
}

TEST_F(CachesTest, NewCardsFillEmptyPlacesInDecks) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& inventory = caches->PlayerInventoryCache;
    inventory.EarnItem("racket-feather", 2);
    inventory.EarnItem("racket-feather", 1);
    inventory.EarnItem("trainer-school", 1);
    for (const Deck& deck : inventory.Decks()) {
        EXPECT_EQ(deck.Item(ItemType::Trainer)->ItemId, "trainer-school");
        EXPECT_NE(deck.Item(ItemType::Racket)->ItemId, "racket-feather");
    }
    EXPECT_TRUE(inventory.GetEquippedItem(ItemType::Trainer)->IsNewCard);
    inventory.EarnItem("trainer-school", 3);
    EXPECT_EQ(inventory.GetEquippedItem(ItemType::Trainer)->CopiesOwned, 4);
    EXPECT_FALSE(inventory.GetEquippedItem(ItemType::Trainer)->IsNewCard);

    PackRewardInfo reward;
    reward.Skins = {"skin-bruno-sunset", "skin-alma-night", "skin-dario-neon"};
    EXPECT_THAT(inventory.AddReward(reward), ElementsAre("skin-alma-night", "skin-dario-neon"));
    EXPECT_EQ(inventory.GetEquippedSkinId(), "skin-alma-night");
    inventory.EarnItem("character-bruno", 1);
    inventory.EquipItem("character-bruno");
    EXPECT_EQ(inventory.GetEquippedSkinId(), "");
    inventory.EquipItem("character-alma");
    EXPECT_EQ(inventory.GetEquippedSkinId(), "skin-alma-night") << "the outfit that she wore last";
}

TEST_F(CachesTest, UsedUpStringsAreReplaced) {
    caches->UpdatePlayerCache(PlayerPayload());
    auto& inventory = caches->PlayerInventoryCache;
    inventory.EarnItem("string-spring", 1);
    inventory.EarnItem("string-thunder", 1);
    EXPECT_EQ(inventory.GetReplacementString(caches->PlayerShopCache)->ItemId, Rookie);
    inventory.Consume(Rookie, 1);
    EXPECT_TRUE(inventory.CannotConsume(*inventory.ActiveString()));

    boost::json::array packs;
    const auto all = ShippedConfigs::Read("Packs", clock.ToDateTime()).at("content").at("byPackId");
    for (const char* id : {"strings-spring", "strings-thunder"})
        packs.push_back(boost::json::object{{"packInfo", all.at(id)}});
    caches->UpdateShopCache(
        {{"consumablePacks", packs}, {"itemPacksValidUntil", Date(std::chrono::hours(1))}, {"goldPerGem", 10}});
    EXPECT_EQ(inventory.GetReplacementString(caches->PlayerShopCache)->ItemId, "string-thunder")
        << "the most expensive one";
    inventory.Consume("string-thunder", 1);
    inventory.Consume("string-spring", 1);
    EXPECT_EQ(inventory.GetReplacementString(caches->PlayerShopCache), nullptr);
}

TEST_F(CachesTest, MatchProfileContainsTheActiveDeck) {
    caches->UpdatePlayerCache(PlayerPayload());
    const auto profile = CreateProfile(caches->PlayerCache, caches->PlayerInventoryCache);
    EXPECT_EQ(profile->PlayerId, "ana");
    EXPECT_EQ(profile->EquippedItems[1], (ServerItem{"racket-club", 1}));
    float speed = 0.0f;
    for (const ServerItem& card : profile->EquippedItems) {
        speed += caches->Configs->ItemsConfig.GetItemConfig(card.Id).GetPhysics(card.Level).Speed;
    }
    EXPECT_FLOAT_EQ(profile->AttributesWrapper.Physics.CharacterSpeed, speed);
    EXPECT_EQ(profile->NumberOfMatches, 4);
}

TEST_F(CachesTest, TutorialCacheTracksProgress) {
    auto& tutorials = caches->TutorialCache;
    tutorials.UpdateCache(Json("{}"));
    EXPECT_EQ(tutorials.GetCurrentTutorial(), Tutorials::GAMEPLAY_STARTUP_TUTORIAL);
    tutorials.UpdateCache(
        Json(R"({"gameplay_startup_tutorial": {"step": 2}, "gameplay_score_tutorial": {"step": 1}})"));
    EXPECT_TRUE(tutorials.ShouldPlayOnboard());
    tutorials.SetTutorialStep(TutorialUtils::GameplayStartupTutorial, 3);
    EXPECT_EQ(tutorials.GetCurrentTutorial(), Tutorials::FINISHED_ONBOARDING);
    EXPECT_TRUE(tutorials.IsScoreTutorialPending());
    tutorials.SetLocalTutorialStep(TutorialUtils::GameplayScoreTutorial, 3);
    EXPECT_TRUE(tutorials.IsTutorialDone(Tutorials::GAMEPLAY_SCORE_TUTORIAL))
        << "local steps must update the tutorial from the payload";
}

TEST_F(CachesTest, SeenEventsAreStoredPerPlayer) {
    const Player other(preferences, "test", "", "ben");
    LifetimeEvents events(preferences, *account), others(preferences, other);
    events.MarkSeen("shop");
    events.SetLongData("count", -5);
    EXPECT_TRUE(events.HasSeen("shop"));
    EXPECT_FALSE(others.HasSeen("shop"));
    EXPECT_EQ(events.GetLongData("count"), -5);
    EXPECT_EQ(events.GetLongData("shop"), 0);
    EXPECT_FALSE(events.IsTodayHasSeen("notice", clock));
    events.MarkToday("notice", clock);
    clock.Pass(std::chrono::hours(11));
    EXPECT_TRUE(events.IsTodayHasSeen("notice", clock));
    clock.Pass(std::chrono::hours(1));
    EXPECT_FALSE(events.IsTodayHasSeen("notice", clock));
    events.SetStringData("notice", "Mittwoch, 23. Dezember");
    EXPECT_TRUE(events.IsTodayHasSeen("notice", clock)) << "written by an older version";
    EXPECT_EQ(Marrowvale::Preferences(folder / "preferences", "key").GetInt("ana_shop"), 1);
}

TEST_F(CachesTest, MockCachesNeedNoBackEnd) {
    const auto mocks = CacheCollection::MockCaches(services, caches->Configs, account);
    int calls = 0;
    auto observation = mocks->PlayerCache.AddCacheObserverCallback([&](const auto&) { ++calls; });
    mocks->PlayerCache.AddSoftCurrency(5);
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(mocks->TutorialCache.ShouldPlayOnboard());
}

}  // namespace
}  // namespace Metagame
