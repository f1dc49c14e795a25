/*
 * These tests drive the game's clients on simulated phones and check both the phones' caches and
 * the replies of the back-end. A request goes out through a client, `Do` runs the test on until
 * its callback is called, and `Try` returns the outcome as text, such as "refused" or an error
 * code. Only then do the caches hold the result, so checks follow the calls they depend on. Many
 * tests end with `ExpectSameAfterRestart`, because a change could show on the phone without being
 * stored.
 */
#include "backend/storage/Script.h"
#include "tests/backend/Assets.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

TEST_F(ClientsTest, PlayersCanChangeNameAvatarAndCharacter) {
    Phone& phone = Open("ann");
    Enrich(phone);
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    const PlayerCache& player = phone.Caches().PlayerCache;
    // This call has no callback to wait for, so the name is checked only after the next request
    // has been completed.
    client->SetupPlayerName("Ann's phone");
    Do([&](auto done) { client->ChangeRegionFlag("it", done); });
    EXPECT_TRUE(player.HasSetName()) << player.Name();
    Do([&](auto done) { client->ChangeAvatar("cat", done); });
    // The balance is read after the free change of the name has been used up, so the next change
    // must cost exactly 100 gems.
    const int32_t gems = player.HardCurrency();
    Do([&](auto done) { client->ChangePlayerName("Ann", true, done); });
    EXPECT_EQ(player.Name(), "Ann");
    EXPECT_EQ(player.HardCurrency(), gems - 100) << "only the first change of the name is free";
    // A name of nothing but spaces must be refused, and the balance checked below shows that a
    // refused change costs nothing.
    EXPECT_EQ(Try([&](auto success, auto failure) { client->ChangePlayerName("  ", true, success, failure); }),
              "refused");
    EXPECT_EQ(player.HardCurrency(), gems - 100);
    Do([&](auto done) { client->ChangePlayerInitialCharacter("character-bruno", done); });
    EXPECT_EQ(phone.Caches().PlayerInventoryCache.GetEquippedCharacter()->ItemId, "character-bruno");
    ExpectSameAfterRestart(phone);
}

// Until the player chooses a picture, their avatar shows the character they play with. The device and the back-end must
// agree on the avatar.
TEST_F(ClientsTest, AvatarShowsTheCharacterUntilThePlayerChoosesOne) {
    Phone& phone = Open("ann");
    // The script writes to the database behind the phone's back. The phone has already loaded its
    // inventory, so it must restart before it can equip the added character.
    Backend::RunScript(folder / ".",
                       "UPDATE players SET inventory = "
                       "json_set(inventory, '$.items.character-bruno', json('{\"id\": \"character-bruno\"}'))");
    Restart(phone);
    // Equips a card and returns the avatar as it is after a restart. The client is created anew
    // for each call, so none is kept across that restart.
    const auto play = [&](const char* card) {
        Do([&](auto done) { phone.Clients().CreateMetagamePlayerClient()->EquipItem(card, 0, "Deck", done); });
        ExpectSameAfterRestart(phone);
        return phone.Caches().PlayerCache.AvatarName();
    };
    const auto choose = [&](const char* face) {
        Do([&](auto done) { phone.Clients().CreateMetagamePlayerClient()->ChangeAvatar(face, done); });
    };
    // No picture has been chosen yet, so the avatar follows the character from Bruno to Alma.
    EXPECT_EQ(play("character-bruno"), "character-bruno");
    EXPECT_EQ(play("character-alma"), "character-alma");
    // The chosen picture has the same id as a character. Alma is still the character in play when
    // the racket is equipped, so an avatar of "character-bruno" can only come from the choice.
    choose("character-bruno");
    EXPECT_EQ(play("racket-club"), "character-bruno");
    choose("tiger");
    EXPECT_EQ(play("character-bruno"), "tiger");
}

// From midnight on, new players get a different racket. The phone still has the previous day's configurations, which
// don't contain this racket, so it must download the new ones.
TEST_F(ClientsTest, ChoosingACharacterLoadsNewCards) {
    const Backend::Assets assets;
    // The order matters: the back-end must restart to use the replaceable assets, and the phone
    // must be opened before the racket is replaced, or it would start with the new configurations.
    assetsFolder = assets.folder.path;
    BackendTest::Restart();
    Phone& phone = Open("ann");
    assets.Replace("racket-club", "racket-new");
    // A full day crosses the next midnight at whatever time the test runs.
    Pass(std::chrono::hours(24));
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    Do([&](auto done) { client->ChangePlayerInitialCharacter("character-bruno", done); });
    const Metagame::Deck& deck = phone.Caches().PlayerInventoryCache.ActiveDeck();
    EXPECT_EQ(deck.Item(ItemType::Racket)->ItemId, "racket-new");
    // Having the racket in the deck isn't enough: the configurations that the deck uses must
    // describe it too.
    EXPECT_TRUE(deck.ItemsConfig().HasItem("racket-new"));
}

TEST_F(ClientsTest, PlayersCanChangeTheirDecks) {
    Phone& phone = Open("ann");
    Enrich(phone);
    Restart(phone);  // for a new account, events are loaded only after a restart
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    const auto shop = phone.Clients().CreateMetagameShopClient();
    PlayerInventoryCache& cards = phone.Caches().PlayerInventoryCache;
    Do([&](auto done) { shop->BuySkinWithId("skin-alma-night", done); });
    // The shop's id for the offer is "strings-spring", while the item that the player then equips
    // is "string-spring".
    Do([&](auto done) { shop->BuyConsumableWithId("strings-spring", done); });
    // The string goes into deck 1 before that deck becomes the active one, so `ActiveString`
    // returns it only after `EquipDeck`.
    Do([&](auto done) { client->EquipItem("string-spring", 1, "Deck", done); });
    Do([&](auto done) { client->MarkItemAsSeen("string-spring", done); });
    Do([&](auto done) { client->EquipSkin("skin-alma-night", 2, done); });
    Do([&](auto done) { client->EquipDeck(1, done); });
    EXPECT_EQ(cards.ActiveString()->ItemId, "string-spring");
    Do([&](auto done) { client->ChangeDeckName(1, "Clay", done); });
    EXPECT_EQ(Try([&](auto success, auto failure) { client->ChangeDeckName(1, " ", success, failure); }), "refused");
    const std::vector<std::string> copied = {ItemConfigCollection::RookieStringId, "racket-club"};
    Do([&](auto done) { client->CopyDeck(copied, 1, "Profile", done); });
    // The ticket costs all of the player's coins, so the upgrade is paid with gems.
    Do([&](auto done) { shop->BuyBullseyeTicket("ticket", done); });
    EXPECT_EQ(phone.Caches().PlayerCache.SoftCurrency(), 0);
    Do([&](auto done) { client->UpgradeItemWithGems("shoes-canvas", done); });
    EXPECT_EQ(cards.GetPlayerItemInfo("shoes-canvas")->Level, 1);
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, TutorialProgressIsStored) {
    Phone& phone = Open("ann");
    const auto client = phone.Clients().CreateTutorialClient();
    const std::string startup = TutorialUtils::GameplayStartupTutorial;
    EXPECT_FALSE(client->FinishedOnboarding());
    Do([&](auto done) { client->FinishTutorialStep(startup, 0, done); });
    // The stored step is the next one to play: finishing step 0 gives 1.
    EXPECT_EQ(client->GetTutorialStep(startup), 1);
    Server::TutorialPrize prize;
    Do([&](auto done) {
        // The prize is copied before `done` is called, because the test continues as soon as
        // `done` has been called.
        client->FinishTutorialStepWithReward(startup, 2, [&prize, done](const Server::TutorialPrize& won) {
            prize = won;
            done();
        });
    });
    EXPECT_EQ(prize.SoftCurrency, 100);
    Do([&](auto done) { client->FinishTutorialStepWithReply(TutorialUtils::GameplayMatchTutorial, 0, done); });
    // These three calls take no callback, so the test lets half a second pass for them instead of
    // using `Do`.
    client->UnlockScoreTutorial();
    client->FinishScoreTutorialStep(1);
    client->FinishScoreTutorial();
    Pass(0.5);
    EXPECT_TRUE(client->FinishedOnboarding());
    Restart(phone);
    const PlayerTutorialCache& lessons = phone.Caches().TutorialCache;
    EXPECT_TRUE(lessons.HasFinishedTutorial());
    EXPECT_TRUE(lessons.IsTutorialDone(Tutorials::GAMEPLAY_SCORE_TUTORIAL));
    // The total includes the 100 coins of the startup prize and is read after the restart, so a
    // prize added only on the phone wouldn't count.
    EXPECT_EQ(phone.Caches().PlayerCache.SoftCurrency(), 700);
}

TEST_F(ClientsTest, MailRewardsAndFeedbackReachTheBackEnd) {
    Phone& phone = Open("ann");
    const auto client = phone.Clients().CreateMetagameSupportClient();
    Do([&](auto done) { client->ClaimRewards("welcome", done); });
    // The same mail is claimed a second time. The queue must be empty before the coins are
    // checked, or a late second reward would go unnoticed.
    Do([&](auto done) { client->ClaimRewards("welcome", {}, {}, done); });
    EXPECT_TRUE(PassUntil([&] { return phone.Session().Services()->queue.GetQueueSize() == 0; }))
        << "the refused claim is sent once more";
    EXPECT_EQ(phone.Caches().PlayerCache.SoftCurrency(), 700);
    Marrowvale::DateTime saved;
    // Wraps `done` in a callback that first stores the time from the reply, so both kinds of
    // message can share it.
    const auto keep = [&saved](auto done) {
        return [&saved, done](Marrowvale::DateTime time) {
            saved = time;
            done();
        };
    };
    Do([&](auto done) { client->SaveFeedback("praise", "I like it", keep(done)); });
    EXPECT_EQ(saved, Now());
    Phone& bob = Open("bob");
    Do([&](auto done) {
        client->SaveReport(bob.Caches().PlayerCache.PublicId(), "name", "He calls himself Ann", keep(done));
    });
    ExpectSameAfterRestart(phone);
}

TEST_F(ClientsTest, ProfilesAndRankingsShowOtherPlayers) {
    Phone& ann = Open("ann");
    Phone& bob = Open("bob");
    const auto profiles = ann.Clients().CreateMetagameProfileClient();
    const std::string bobsId = bob.Caches().PlayerCache.PublicId();
    // Fetches a profile and returns a copy. The optional lets the variable exist before the reply
    // supplies its value.
    const auto read = [&](const std::string& id) {
        std::optional<PlayerProfile> profile;
        Do([&](auto done) {
            profiles->GetPlayerProfile(id, [&profile, done](const PlayerProfile& shown) {
                profile.emplace(shown);
                done();
            });
        });
        return *profile;
    };
    EXPECT_EQ(read(bobsId).Name, bob.Caches().PlayerCache.Name());
    EXPECT_EQ(read(bobsId).ActiveDeck.ItemIds(), bob.Caches().PlayerInventoryCache.ActiveDeck().ItemIds());
    EXPECT_EQ(read(ann.Caches().PlayerCache.PublicId()).Name, ann.Caches().PlayerCache.Name());
    // An unknown id fails with the back-end's error code, unlike the blank names above, which give
    // "refused".
    EXPECT_EQ(Try([&](auto success, auto failure) { profiles->GetPlayerProfile("nobody", success, failure); }),
              "TEN-404");

    const auto rankings = ann.Clients().CreateRankingClient();
    RankingClient::Rows rows;
    const auto keep = [&rows](auto done) {
        return [&rows, done](const RankingClient::Rows& shown) {
            rows = shown;
            done();
        };
    };
    Do([&](auto done) { rankings->GetGlobalRanking(keep(done)); });
    // The rows are indexed below, so the test must stop here if there are fewer.
    ASSERT_EQ(rows.size(), 2u);
    // Exactly one of the two rows must be marked as the player's own, whichever comes first.
    EXPECT_NE(rows[0].IsPlayer, rows[1].IsPlayer);
    EXPECT_TRUE(rows[0].IsOnline() && rows[1].IsOnline() && !rows[0].DiffStack);
    Do([&](auto done) { rankings->GetGlobalRankingAroundPlayer(keep(done)); });
    EXPECT_EQ(rows.size(), 2u);
}

// A fake social platform on which the player is already signed in. All devices that use the same id belong to the same
// player.
class SignedIn final : public ISocialPlatform {
public:
    explicit SignedIn(std::string id) : id(std::move(id)) {}
    SocialUser LocalUser() const override { return {id, "Ann", true}; }
    void Authenticate(std::function<void(const std::string&)> done) override { done(""); }
    // The token depends only on the id: "ann-1" gives "test:ann-1" on each device, which lets the
    // back-end recognise the same player.
    void RequestToken(std::function<void(const std::string&)> done) override { done("test:" + id); }

private:
    const std::string id;
};

TEST_F(ClientsTest, LinkedAccountIsRecoveredOnAnotherDevice) {
    constexpr auto Google = MetagameSyncProviderType::MetagameSyncProviderGooglePlay;
    SignedIn platform("ann-1");
    Phone& old = Open("old", &platform);
    // Makes the old account differ from a new one, so that the comparison after the recovery means
    // something.
    Enrich(old);
    const auto link = old.Clients().CreateMetagameSyncClient();
    std::string linked;
    Do([&](auto done) {
        // Exactly one of the four callbacks should be called. The others report a failure and
        // don't call `done`.
        link->SyncAccount(
            Google, [](const PlayerRecoveryInfo&) { ADD_FAILURE() << "no other account is linked"; },
            [](const std::string&) { ADD_FAILURE() << "nothing is linked yet"; },
            [&linked, done](const std::string& name, const boost::json::object&) {
                linked = name;
                done();
            },
            [] { ADD_FAILURE() << "refused"; });
    });
    EXPECT_EQ(linked, "Ann");

    Phone& fresh = Open("new", &platform);
    const auto find = fresh.Clients().CreateMetagameSyncClient();
    PlayerRecoveryInfo found;
    // The new phone has its own account but the same social id, so this time the first callback
    // must report the conflict.
    Do([&](auto done) {
        find->SyncAccount(
            Google,
            [&found, done](const PlayerRecoveryInfo& conflict) {
                found = conflict;
                done();
            },
            [](const std::string&) { ADD_FAILURE() << "another account is linked"; },
            [](const std::string&, const boost::json::object&) { ADD_FAILURE() << "another account is linked"; },
            [] { ADD_FAILURE() << "refused"; });
    });
    find->RecoverAccount(found.PublicId, found.AccessToken);
    const std::string before = DescribeAccount(old.Caches());
    // This must be set before the restart, because the old device is kicked when the new one takes
    // over its account.
    expectedFailure = "kicked";
    Restart(fresh);
    EXPECT_EQ(DescribeAccount(fresh.Caches()), before);
    EXPECT_TRUE(PassUntil([&] { return !expectedFailure; })) << "the old device wasn't kicked";
}

TEST_F(ClientsTest, SignInIsOfferedOnlyIfTheBackEndAcceptsIt) {
    SignedIn platform("ann-1");
    for (const bool believes : {true, false}) {
        // The flag is set before the back-end restarts so that it takes effect. The platform is
        // signed in both times, so only the back-end's answer can make the difference.
        isForDevelopment = believes;
        BackendTest::Restart();
        const auto client = Open(believes ? "old" : "new", &platform).Clients().CreateMetagameSyncClient();
        EXPECT_EQ(client->Get(MetagameSyncProviderType::MetagameSyncProviderGooglePlay).IsEnabled(), believes);
    }
}

}  // namespace
}  // namespace Metagame
