#include "backend/storage/Script.h"
#include "core/config/BuildSettings.h"
#include "core/config/EnvironmentData.h"
#include "core/util/Ascii.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/guild/founding/UIGuildCreatePopupViewController.h"
#include "screens/guild/home/UIGuildMainViewController.h"
#include "screens/guild/list/UIGuildListViewController.h"
#include "screens/guild/members/UIGuildInfoMemberViewCell.h"
#include "screens/guild/members/UIGuildInfoPopupViewController.h"
#include "screens/guild/pickers/UIPictureSelectViewController.h"
#include "screens/hub/UIMainHubTabBarItemView.h"
#include "social/NakamaSessionApi.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "stage/ui/text/RichText.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;

// Tests clubs with two players. Each player has their own game window.
class ClubTest : public ServedGameTest {
protected:
    ClubTest() : ServedGameTest({}) {}

    // Keeps both games running until `window` shows the text. Fails if the text doesn't appear in time.
    bool PassUntilSeenBy(GameWindow& window, const std::string& text, double seconds = 15) {
        const bool isSeen = PassUntil([&] { return window.Sees(text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << window.See();
        return isSeen;
    }
    template <class View>
    static View& The(GameWindow& window) {
        for (View* view : window.All<View>()) {
            if (view->Object().IsActiveInHierarchy()) return *view;
        }
        throw std::runtime_error("there is no " + Platform::TypeName(typeid(View)) + " in\n" + window.See());
    }
    // Opens both windows. The first player gets enough gems to create a club.
    void OpenBoth() {
        Enter(*this);
        ASSERT_TRUE(PassUntilInHub());
        Backend::RunScript(engine.application.dataPath / "servers",
                           "UPDATE players SET hardCurrency = 500, trophies = 200");
        Restart();
        OpenOther();
        ASSERT_TRUE(PassUntilBothAreInTheHub());
    }
    void Write(GameWindow& window, const std::string& text) {
        const auto& home = The<UIGuildMainView>(window);
        window.Touch(*home.chatInputField);
        window.Type(text);
        window.Touch(*home.chatButton);
    }
};

TEST_F(ClubTest, MembersCanChatAndHelpEachOther) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());

    // Simulate that the chat and club service was down when the game started.
    NakamaSessionApi::Instance(engine)->Invalidate();
    Tap("Club");
    ASSERT_TRUE(PassUntilSeen("No clubs to join yet", 10));

    // Ann, the player in the first window, creates a club. New members need her permission to join.
    ASSERT_TRUE(PassUntilSeen("Create a club", 10));
    Pass(1);
    Look("club-1-none");
    Tap("Create a club");
    ASSERT_TRUE(PassUntilSeen("GuildCreatePopupView", 5));
    Pass(1);
    const auto& founding = The<UIGuildCreatePopupView>(*this);
    Touch(*founding.nameInputField);
    Type("Aces <b>& Co</b>");
    Touch(*founding.descInputField);
    Type("We play every evening at seven, lend each other strings, and never leave a match before its end. See you!");
    founding.minInputField->SetText("0");
    Look("club-2-describing");
    // Ann might close the popup to buy gems first. When she opens it again, it must still contain the name of the new
    // club.
    Touch(*founding.close);
    ASSERT_TRUE(PassUntil([this] { return !Sees("GuildCreatePopupView"); }, 5));
    Tap("Create a club");
    ASSERT_TRUE(PassUntilSeen("GuildCreatePopupView", 5));
    Pass(1);
    const auto& again = The<UIGuildCreatePopupView>(*this);
    Touch(*again.openButton);
    Look("club-2-founding");
    Touch(*again.paidConfirmButton);
    ASSERT_TRUE(PassUntil([&] { return Sees("GuildMainView") && !Sees("GuildCreatePopupView"); }, 15)) << See();
    EXPECT_TRUE(Sees("Aces")) << See();
    ASSERT_TRUE(PassUntil([&] { return !Sees("Connecting"); }, 15));

    // Bob, the player in the second window, asks to join the club.
    other->Tap("Club");
    ASSERT_TRUE(PassUntilSeenBy(*other, "[JOIN]"));
    Pass(1);
    other->Look("club-3-others");
    other->Tap("JOIN");
    ASSERT_TRUE(PassUntilSeenBy(*other, "GuildInfoPopupView"));
    Pass(1);
    other->Touch(*The<UIGuildInfoPopupView>(*other).joinButton);
    ASSERT_TRUE(PassUntilSeenBy(*other, "Request sent"));

    // Ann accepts Bob. Bob sees that he is a member when he opens the club page again.
    ASSERT_TRUE(PassUntilSeenBy(*this, "wants to join"));
    Pass(1);
    Look("club-4-request");
    Touch(*The<GuildChatJoinItemView>(*this).accept);
    ASSERT_TRUE(PassUntilSeenBy(*this, "joined"));
    EXPECT_TRUE(Sees(other->game->Initializer()->Caches()->PlayerCache.Name() + " joined"))
        << "the message must name the new member at once: " << See();
    EXPECT_TRUE(PassUntil([&] { return !Sees("wants to join"); }, 5));
    other->Tap("Play");
    Pass(1);
    other->Tap("Club");
    ASSERT_TRUE(PassUntilSeenBy(*other, "GuildMainView"));
    ASSERT_TRUE(PassUntil([&] { return !other->Sees("Connecting"); }, 15));

    // Ann and Bob chat. Formatting tags have no effect, and forbidden words are replaced by asterisks.
    const std::string badWord = Chat::ChatController::Instance(engine)->Words.CacheWords().at(0);
    Write(*this, "Hello <size=200>you " + badWord);
    for (GameWindow* window : {static_cast<GameWindow*>(this), other.get()}) {
        ASSERT_TRUE(PassUntilSeenBy(*window, "Hello "));
        EXPECT_TRUE(window->Sees(std::string(badWord.size(), '*'))) << window->See();
        EXPECT_FALSE(window->Sees(badWord));
        for (const auto* text : window->All<Platform::Text>()) {
            if (!text->GetText().starts_with("Hello ") || !text->Settings().rich) continue;
            const auto shown = Platform::RichText::Read(text->GetText());
            EXPECT_NE(shown.text.find(u"size=200>"), std::u16string::npos);
            for (const auto& span : shown.spans) EXPECT_FALSE(span.size.has_value());
        }
    }
    const auto& home = The<UIGuildMainView>(*this);
    Touch(*home.chatInputField);
    // After a message is sent, the text field must stay active, so that the player can type the next one.
    for (const char* line : {"Hi Bob", "How are you?"}) {
        Type(line);
        Press(Platform::Key::Enter);
    }
    ASSERT_TRUE(PassUntilSeenBy(*other, "How are you?"));
    // The longest allowed message must be readable while it is being typed, and must arrive complete.
    const std::string longest =
        "That was a great match yesterday, shall we play again tonight at seven or rather at eight o'clock?";
    Type(longest);
    Look("club-6-typed");
    Press(Platform::Key::Home);
    Look("club-6-typed-begin");
    Touch(*home.chatButton);
    ASSERT_TRUE(PassUntilSeenBy(*other, longest));

    // If the connection breaks, unsent messages return to the text field. Together, the three messages below are too
    // long for a single one, so the game must split them when the player sends them again.
    const std::string first = "It rains here since this morning, so I could not go out.",
                      second = "Shall we play at six?";
    for (const std::string& line : {first, first, second}) {
        home.chatInputField->SetText(line);
        home.chatButton->onClick();
    }
    Chat::ChatController::Instance(engine)->Disconnect();
    EXPECT_TRUE(PassUntil([&] { return !home.chatInputField->GetText().empty(); }, 5));
    EXPECT_EQ(Utils::Trimmed(home.chatInputField->GetText()), first + " " + first + " " + second);
    home.chatButton->onClick();
    EXPECT_TRUE(PassUntilSeenBy(*other, "not go out. " + second));

    other->Touch(*The<UIGuildMainView>(*other).emoticonButton);
    ASSERT_TRUE(PassUntilSeenBy(*other, "GuildEmojiSelectView"));
    Pass(1);
    other->Look("club-5-emojis");
    other->Touch(*The<UIPictureCellView>(*other).button);
    EXPECT_TRUE(PassUntil([&] { return !All<GuildChatEmoticonItemView>().empty(); }, 10));
    Pass(1);
    Look("club-6-talk");
    // Simulate that the player returns to the game after three hours.
    for (const auto& [key, entry] : Guild::GuildController::Instance(engine)->GuildChatList)
        entry->CreateTime -= std::chrono::hours(3);
    game->Initializer()->OnApplicationFocus(true);
    EXPECT_TRUE(Sees("3h")) << See();

    // Bob asks the club for racket strings, and Ann gives him some.
    const auto stringsOfBob = [&] {
        return other->game->Initializer()->Caches()->PlayerInventoryCache.GetCopiesOwned(
            Metagame::ItemConfigCollection::RookieStringId);
    };
    const int32_t before = stringsOfBob();
    other->Touch(*The<UIGuildMainView>(*other).energeButton);
    ASSERT_TRUE(PassUntilSeenBy(*this, "needs strings"));
    Write(*other, "Anybody?");
    ASSERT_TRUE(PassUntilSeenBy(*this, "Anybody?"));
    Pass(1);
    const auto heightOf = [this](const char* text) { return UI::MiddleOf(*UI::FindOnScreens(engine, text)).y; };
    EXPECT_LT(heightOf("needs strings"), heightOf("Anybody?")) << "the request must stay below newer messages";
    // Many more requests must not hide the messages.
    auto& entries = Guild::GuildController::Instance(engine)->GuildChatList;
    for (int i = 0; i < 20; ++i) {
        Metagame::GuildInfoMemberData member;
        member.RequestMessageKey = std::to_string(i);
        const auto request = std::make_shared<Guild::GuildChatEnergyData>(member, false);
        request->CreateTime -= std::chrono::days(1);
        entries[request->Key] = request;
    }
    The<UIGuildMainView>(*this).chatList->Refresh(false);
    Pass(0.1);
    EXPECT_TRUE(Sees("Anybody?")) << See();
    for (int i = 0; i < 20; ++i) entries.erase("help " + std::to_string(i));
    The<UIGuildMainView>(*this).chatList->Refresh(false);
    Pass(0.1);
    Look("club-6-help");
    Touch(*The<GuildChatReqEnergyItemView>(*this).help);
    ASSERT_TRUE(PassUntil([&] { return The<UIGuildMainView>(*other).energeOnGo->IsActive(); }, 10)) << other->See();
    other->Look("club-6-helped");
    other->Touch(*The<UIGuildMainView>(*other).energeButton);
    EXPECT_TRUE(PassUntil([&] { return stringsOfBob() > before; }, 10)) << other->See();
    ASSERT_TRUE(PassUntilSeenBy(*other, "Your club gave you 2 strings!"));
    Pass(0.5);
    other->Look("club-6-taken");
    EXPECT_TRUE(Sees("needs strings") && Sees("1/5")) << "four other members can still help: " << See();

    Swipe(UI::MiddleOf(The<UIGuildMainView>(*this).chatInputField->GetRect()), 250.0f);
    ASSERT_TRUE(Sees("GuildMainView")) << "a swipe in the text field must only select text";

    // While Ann is on another page, the Club tab must show the number of new messages.
    Swipe(UI::MiddleOf(*UI::FindOnScreens(engine, "needs strings")), 250.0f);
    EXPECT_FALSE(Sees("GuildMainView")) << "a swipe must lead back to the previous page: " << See();
    for (const char* text : {"Are you there?", "See you on court"}) {
        Write(*other, text);
        ASSERT_TRUE(PassUntilSeenBy(*other, text));
    }
    const auto& tab = *All<UIMainHubTabBarItemView>().back();
    const auto& badge = *tab.textBadge.at(static_cast<size_t>(UIMainHubTabBarItemView::BadgeType::Red));
    const auto isCounted = [&badge] { return badge.Object().IsActiveInHierarchy(); };
    ASSERT_TRUE(PassUntil([&] { return isCounted() && badge.GetText() == "2"; }, 10));
    Look("club-7-badge");
    // Bob asks for strings again while Ann has no connection.
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE guildMembers SET requestKey = 'again', helpers = '[]' WHERE requestKey != ''");
    BreakLine();
    EXPECT_TRUE(PassUntil([&] { return badge.GetText() == "3"; }, 20)) << badge.GetText();
    Tap("Club");
    ASSERT_TRUE(PassUntilSeen("Are you there?", 10));
    EXPECT_FALSE(isCounted());

    // Bob can't leave the club for a while, because he has recently left too many other clubs. He must still receive
    // the club's messages.
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE guilds SET avatar = 'fox@coral'; "
                       "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40) "
                       "INSERT INTO guildMembers SELECT i, '" +
                           other->game->Initializer()->Caches()->PlayerCache.PublicId() +
                           "', 3, 0, 0, 0, '', '[]' FROM n; "
                           "UPDATE guildMembers SET helpedCount = 1 WHERE requestKey != ''");
    const int32_t taken = stringsOfBob();
    auto& line = other->game->Initializer()->Screens()->services.clients.Connection();
    const auto ignore = [](const auto&...) {};
    for (int i = 1; i <= 40; ++i)
        line.Request("metagame.guildHandler.leaveGuild", {{"guild_id", std::to_string(i)}}, ignore, ignore);
    other->Touch(*The<UIGuildMainView>(*other).guildPanel);
    ASSERT_TRUE(PassUntilSeenBy(*other, "GuildInfoPopupView"));
    Pass(1);
    EXPECT_EQ(other->game->Initializer()->Caches()->PlayerCache.GuildAvatar(), "fox@coral")
        << "the player's own data must have the club's new badge, too";
    other->Touch(*The<UIGuildInfoPopupView>(*other).leaveButton);
    ASSERT_TRUE(PassUntilSeenBy(*other, "[OK]"));
    Pass(1);
    other->Tap("OK");
    ASSERT_TRUE(PassUntilSeenBy(*other, "didn't work"));
    EXPECT_EQ(stringsOfBob(), taken + 2) << "Bob must get the strings that members have given him since";
    Write(*this, "Stay with us");
    EXPECT_TRUE(PassUntilSeenBy(*other, "Stay with us"));
    other->Touch(*The<UIGuildInfoPopupView>(*other).close);

    // Ann promotes Bob, demotes him again, and finally removes him from the club.
    Touch(*The<UIGuildMainView>(*this).guildPanel);
    ASSERT_TRUE(PassUntilSeen("GuildInfoPopupView", 5));
    const auto findBob = [&]() -> UIGuildInfoMemberViewCell* {
        for (auto* cell : All<UIGuildInfoMemberViewCell>()) {
            if (cell->Object().IsActiveInHierarchy() && cell->memberType->GetText() != "Leader") return cell;
        }
        return nullptr;
    };
    ASSERT_TRUE(PassUntil([&] { return findBob() != nullptr; }, 10));
    Pass(1);
    Touch(*The<UIGuildInfoPopupView>(*this).leaveButton);
    EXPECT_TRUE(PassUntilSeen("will lead the club", 5)) << "Ann must know that she would lose her rank";
    Pass(1);
    Tap("Cancel");
    Pass(1);
    Touch(*findBob()->visual);
    Pass(0.5);
    Look("club-8-members");
    Touch(*findBob()->promoteButton);
    ASSERT_TRUE(PassUntil([&] { return findBob() && findBob()->memberTypeTag->IsActive(); }, 10));
    // Before he is demoted, Bob opens Ann's profile and returns to the list of members.
    other->Touch(*The<UIGuildMainView>(*other).guildPanel);
    ASSERT_TRUE(PassUntilSeenBy(*other, "GuildInfoPopupView"));
    Pass(1);
    other->Touch(*The<UIGuildInfoMemberViewCell>(*other).visual);
    Pass(0.5);
    other->Tap("Profile");
    ASSERT_TRUE(PassUntilSeenBy(*other, "ProfileView"));
    Pass(1);
    other->Hub().OnApplicationBackKeyPressed();
    EXPECT_TRUE(PassUntil([&] { return !other->Sees("ProfileView"); }, 2)) << other->See();
    // Once Bob is demoted, he must no longer see the button for editing the club.
    const auto& editButton = The<UIGuildInfoPopupView>(*other).editButton->Object();
    EXPECT_TRUE(editButton.IsActive());
    Touch(*findBob()->visual);
    Pass(0.5);
    Touch(*findBob()->demoteButton);
    ASSERT_TRUE(PassUntil([&] { return findBob() && !findBob()->memberTypeTag->IsActive(); }, 10));
    EXPECT_TRUE(PassUntil([&] { return !editButton.IsActive(); }, 10)) << other->See();
    // Members have given Bob more strings, which he hasn't taken yet.
    Backend::RunScript(engine.application.dataPath / "servers",
                       "UPDATE guildMembers SET helpedCount = 3 WHERE requestKey != ''");
    const int32_t atTheEnd = stringsOfBob();
    Touch(*findBob()->visual);
    Pass(0.5);
    Touch(*findBob()->kickButton);
    ASSERT_TRUE(PassUntilSeen("[OK]", 5));
    Pass(1);
    Look("club-9-question");
    Tap("OK");
    ASSERT_TRUE(PassUntil([&] { return !other->Sees("GuildMainView"); }, 15)) << other->See();
    EXPECT_TRUE(PassUntil([&] { return !other->Sees("GuildInfoPopupView"); }, 2)) << other->See();
    EXPECT_FALSE(other->game->Initializer()->Caches()->PlayerCache.HasGuild());
    EXPECT_TRUE(PassUntilSeenBy(*other, "no longer in this club"));
    EXPECT_TRUE(PassUntil([&] { return stringsOfBob() == atTheEnd + 6; }, 5)) << stringsOfBob() - atTheEnd;
    EXPECT_TRUE(PassUntil([&] { return findBob() == nullptr; }, 10));
}

// The connection breaks right after the request to create or join a club. The back-end still carries out the request,
// so the player must not see an error.
TEST_F(ClubTest, ClubCanBeCreatedAndJoinedDespiteALostConnection) {
    ASSERT_NO_FATAL_FAILURE(OpenBoth());
    const auto comesIn = [this](GameWindow& window, const char* popup) {
        bool wasRefused = false;
        const auto isIn = [&] {
            wasRefused |= window.Sees("That didn't work");
            return window.Sees("GuildMainView") && !window.Sees(popup);
        };
        EXPECT_TRUE(PassUntil(isIn, 20)) << window.See();
        EXPECT_FALSE(wasRefused);
    };

    Tap("Club");
    ASSERT_TRUE(PassUntilSeen("Create a club", 10));
    Pass(1);
    Tap("Create a club");
    ASSERT_TRUE(PassUntilSeen("GuildCreatePopupView", 5));
    Pass(1);
    const auto& founding = The<UIGuildCreatePopupView>(*this);
    Touch(*founding.nameInputField);
    Type("Aces ");
    founding.minInputField->SetText("0");
    founding.paidConfirmButton->onClick();
    BreakLine();
    comesIn(*this, "GuildCreatePopupView");

    // Two more players join the club. The connection of the first one breaks, too, but the second one stays connected.
    for (const bool breaks : {true, false}) {
        if (!breaks) OpenOther();
        ASSERT_TRUE(PassUntil([this] { return other->IsInHub(); }, 120)) << other->See();
        other->Tap("Club");
        ASSERT_TRUE(PassUntilSeenBy(*other, "[JOIN]"));
        Pass(1);
        other->Tap("JOIN");
        ASSERT_TRUE(PassUntilSeenBy(*other, "GuildInfoPopupView"));
        Pass(1);
        The<UIGuildInfoPopupView>(*other).joinButton->onClick();
        if (breaks) other->BreakLine();
        comesIn(*other, "GuildInfoPopupView");
    }
}

TEST_F(ClubTest, ChatUsesTheConfiguredServer) {
    const auto portOf = [this](const std::string& host, int port) {
        EnvironmentData environment;
        environment.NakamaServerHost = host;
        environment.NakamaServerPort = port;
        servers.SetAddressesIn(environment);
        return environment.NakamaServerPort;
    };
    EXPECT_NE(portOf("127.0.0.1", BuildSettings::UsualSocialPort), BuildSettings::UsualSocialPort)
        << "the servers in this process use a free port";
    EXPECT_EQ(portOf("127.0.0.1", 7350), 7350) << "the settings name another chat server on this machine";
    EXPECT_EQ(portOf("chat.example.org", BuildSettings::UsualSocialPort), BuildSettings::UsualSocialPort);
}

}  // namespace
}  // namespace App
