/*
 * Checks how sessions and friend requests behave when the service accepts, refuses or delays them.
 * Each test prepares the ScriptedClient, runs calls to completion with Now, and compares the
 * results and the texts of the requests that reached the client. Begin can replace the engine in
 * the middle of a test while the data folder and the client stay, so saved data, recorded requests
 * and unused error codes carry over. Pointers obtained from the old engine must not be used
 * afterwards; Begin renews api itself.
 */
#include <gmock/gmock.h>

#include "platform/loop/Engine.h"
#include "social/NakamaFriendApi.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/social/ScriptedClient.h"

namespace Marrowvale {
namespace {

using Nakama::ApiError;
using Nakama::ScriptedClient;
using Platform::Task;
using testing::ElementsAre;

class SocialSessionTest : public testing::Test {
protected:
    SocialSessionTest() { Begin(); }

    // Starts the program. Later calls restart it on the same device.
    void Begin() {
        // The old engine is destroyed before the new one is built. The folder stays the same,
        // which is how a ban can outlast a restart.
        engine.emplace();
        engine->application.dataPath = folder.path;
        api = NakamaSessionApi::Instance(*engine);
        api->SetClient(service);
    }

    // Runs a task that must finish immediately, and returns its result.
    template <class T>
    T Now(Task<T> task) {
        std::optional<T> result;
        // The inputs are parameters because a coroutine keeps its parameters in its own frame, but
        // not the captures of its lambda. The target refers to a local variable of Now, so the
        // task must not still be waiting when Now returns.
        const auto run = [](Task<T> work, std::optional<T>& target) -> Task<> { target.emplace(co_await work); };
        api->StartRoutine(run(std::move(task), result));
        EXPECT_TRUE(result.has_value());
        // Without a result the test has already failed, and the default value just lets it run on.
        return result.value_or(T());
    }

    // The folder is declared before the engine, so it is destroyed later and exists as long as the
    // engine does.
    TemporaryFolder folder;
    std::optional<Platform::Engine> engine;
    const std::shared_ptr<ScriptedClient> service = std::make_shared<ScriptedClient>();
    NakamaSessionApi* api = nullptr;
};

TEST_F(SocialSessionTest, LogsInOnlyWhenNecessary) {
    EXPECT_EQ(api->Uid(), "");
    EXPECT_FALSE(Now(api->Authenticate())) << "no player has been given yet";
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    EXPECT_TRUE(Now(api->Authenticate()));
    // Four calls lead to one login and one account request: the call without a player sends
    // nothing, and the last two reuse the session.
    EXPECT_THAT(service->asked, ElementsAre("login ann", "account ann"));
    EXPECT_EQ(api->Uid(), "ann");

    EXPECT_TRUE(Now(api->Authenticate("bob")));
    EXPECT_EQ(api->Uid(), "bob");
    // This drops the session but not the tokens, so the next call gets by without a login and only
    // asks for the account.
    api->SetSession({});
    service->asked.clear();
    EXPECT_TRUE(Now(api->Authenticate())) << "tokens must be kept until the program ends";
    EXPECT_THAT(service->asked, ElementsAre("account bob"));
    api->Invalidate();
    EXPECT_EQ(api->Uid(), "");

    // After Invalidate and a restart there are no tokens to reuse, so the same player has to log
    // in again.
    Begin();
    service->asked.clear();
    EXPECT_TRUE(Now(api->Authenticate("bob")));
    EXPECT_THAT(service->asked, ElementsAre("login bob", "account bob"));
}

TEST_F(SocialSessionTest, HandlesRefusedLogins) {
    service->refusals = {ApiError::PermissionDenied};
    EXPECT_FALSE(Now(api->Authenticate("ann")));
    EXPECT_TRUE(api->IsBanned());
    Begin();
    // The ban is still known after the restart, before any request is sent. Only the successful
    // login below clears it.
    EXPECT_TRUE(api->IsBanned());
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    EXPECT_FALSE(api->IsBanned());

    // If the service rejects the session after a login, the client logs in once more. If the service rejects the second
    // session, too, the client gives up.
    api->Invalidate();
    service->asked.clear();
    // The codes fall alternately on login and account requests: accepted, refused, accepted,
    // refused. The list of requests proves that there is no third login.
    service->refusals = {0, ApiError::Unauthenticated, 0, ApiError::Unauthenticated};
    EXPECT_FALSE(Now(api->Authenticate()));
    EXPECT_THAT(service->asked, ElementsAre("login ann", "account ann", "login ann", "account ann"));
    EXPECT_FALSE(api->IsAuthenticated());
    // The codes run out after the refused account request, so the login that follows it succeeds.
    // The call reports failure all the same.
    service->refusals = {0, ApiError::NotFound};
    EXPECT_FALSE(Now(api->Authenticate()));
    EXPECT_TRUE(api->IsAuthenticated()) << "the second login must have succeeded meanwhile";
}

TEST_F(SocialSessionTest, IgnoresResponsesForAFormerPlayer) {
    service->halt.emplace();
    // This second handle to the source is needed because halt is reset before the waiting login is
    // released.
    Platform::TaskSource<> late = *service->halt;
    // Now would fail here, since it expects the task to finish at once.
    const auto enter = [](NakamaSessionApi& session, std::string id) -> Task<> { co_await session.Authenticate(id); };
    api->StartRoutine(enter(*api, "ann"));
    service->halt.reset();
    EXPECT_TRUE(Now(api->Authenticate("bob")));
    // The login of ann succeeds only at this point, when bob is already the player.
    late.SetResult();
    EXPECT_EQ(api->Uid(), "bob");
    EXPECT_TRUE(api->IsAuthenticated());
}

TEST_F(SocialSessionTest, ReadsTheListOfForbiddenWords) {
    // The lower-case name and the null list must both be accepted.
    service->reply = R"({"status_code":1,"payload":{"include":["a"],"Exclude":null}})";
    EXPECT_FALSE(Now(api->GetWordsBlackList())) << "without a session";
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    EXPECT_THAT(Now(api->GetWordsBlackList())->Include, ElementsAre("a"));
    // A status of 0, an empty text, JSON that is not an object and a missing payload must each
    // give no list.
    for (const char* reply : {R"({"status_code":0,"payload":{}})", "", "[]", R"({"status_code":1})"}) {
        service->reply = reply;
        EXPECT_FALSE(Now(api->GetWordsBlackList())) << reply;
    }
    EXPECT_EQ(NakamaSessionApi::GetUserMetadata(R"({"publicid":"x","LEVEL":3})").Level, 3);
    EXPECT_EQ(NakamaSessionApi::GetUserMetadata("nonsense").Level, 0);
}

TEST_F(SocialSessionTest, UnderstandsTheStatusCodesOfEachProcedure) {
    NakamaFriendApi& friends = *NakamaFriendApi::Instance(*engine);
    EXPECT_EQ(Now(friends.SendGift("u", "g")).status_code, -1) << "without a session";
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    std::string told;
    // The letter is appended, so a callback that ran twice would show up as two letters.
    const auto tell = [&](bool success) { told += success ? "y" : "n"; };
    // One row of the table: what the service replies, which call is made, its result as text, and
    // the request it should have sent. An empty request is not compared.
    struct Case {
        std::string reply;
        std::function<std::string()> ask;
        std::string result, request;
    };
    // The quote in the name shows that the request escapes its values.
    const auto check = [&] { return Now(friends.CheckUserName("Ann\"")); };
    const auto create = [&] { return Now(friends.CreateProfile("Ann", 2, "url")); };
    const auto visit = [&] {
        const auto visited = Now(friends.VisitFriend("u"));
        // The camp follows the letter, so a plain "n" also proves that a failed visit returns no
        // data, even if the reply had some.
        return (visited.success ? "y" : "n") + visited.data.camp;
    };
    const auto invite = [&] {
        friends.SendSocialNetworkInvite(
            [&](bool success, int64_t time) { told = (success ? "y" : "n") + std::to_string(time); });
        // The client answers at once, so the callback has run by now. The exchange also empties
        // the text for the next row.
        return std::exchange(told, "");
    };
    const auto claim = [&] {
        friends.ClaimSocialReward(tell);
        return std::exchange(told, "");
    };
    const auto update = [&] {
        friends.UpdateStats({.best_level = "7"}, tell);
        return std::exchange(told, "");
    };
    const auto gift = [&] { return std::to_string(Now(friends.SendGift("u", "g")).status_code); };
    // The procedures disagree about which status means success: 1 for checking a name and visiting
    // a friend, 0 for creating a profile, inviting and claiming. Updating the stats succeeds even
    // with 9, and a gift hands its status on unchanged. Both an invitation and a new profile are
    // read from the payload, but a claim succeeds without one.
    const Case cases[] = {
        {R"({"status_code":1,"payload":{"clean_word":"Ann"}})", check, "Ann",
         R"(check_user_name {"user_name":"Ann\""})"},
        {R"({"status_code":0,"payload":{"clean_word":"Ann"}})", check, "", ""},
        {R"({"status_code":1})", check, "", ""},
        {R"({"status_code":0,"payload":{"tag":"ann#1"}})", create, "ann#1",
         R"(create_profile {"user_name":"Ann","profile_image":2,"avatar_url":"url"})"},
        {R"({"status_code":1,"payload":{"tag":"ann#1"}})", create, "", ""},
        {R"({"status_code":1,"payload":{"camp":"c"}})", visit, "yc", R"(friend_visit {"userId":"u"})"},
        {R"({"status_code":0,"payload":{"camp":"c"}})", visit, "n", ""},
        {R"({"status_code":0,"payload":{"timestamp":5}})", invite, "y5", "send_social_network_invite "},
        {R"({"status_code":0})", invite, "n0", ""},
        {R"({"status_code":0})", claim, "y", "claim_social_reward "},
        {R"({"status_code":1})", claim, "n", ""},
        {R"({"status_code":9})", update, "y", ""},
        {R"({"status_code":-3})", gift, "-3", R"(send_gift {"user_id":"u","gift_id":"g"})"},
    };
    for (const Case& one : cases) {
        service->reply = one.reply;
        EXPECT_EQ(one.ask(), one.result) << one.reply;
        if (!one.request.empty()) {
            EXPECT_EQ(service->asked.back(), one.request);
        }
    }
}

TEST_F(SocialSessionTest, ManagesFriendsAndInvitations) {
    NakamaFriendApi& friends = *NakamaFriendApi::Instance(*engine);
    EXPECT_FALSE(Now(friends.GetFriends()));
    EXPECT_TRUE(service->asked.empty()) << "nobody is logged in";
    EXPECT_TRUE(Now(api->Authenticate("ann")));
    service->asked.clear();
    EXPECT_EQ(Now(friends.GetFriends())->size(), 4u);
    EXPECT_TRUE(Now(friends.AcceptInvitation("u", "")));
    EXPECT_TRUE(Now(friends.AcceptInvitation("u", "n")));
    EXPECT_TRUE(Now(friends.DeclineInvitation("tag", "", false)));
    EXPECT_TRUE(Now(friends.DeclineInvitation("tag", "n", true)));
    EXPECT_EQ(Now(friends.GetNotifications(5, "c")).cursor, "next");
    // Accepting without a notification id sends no consume request, whereas declining sends one
    // even if the id is empty. The last argument of DeclineInvitation turns the deletion into a
    // block.
    EXPECT_THAT(service->asked,
                ElementsAre("friends 0", "friends 1", "friends 2", "friends 3", "add u", "add u", "consume n",
                            "delete tag", "consume ", "block tag", "consume n", "notifications 5 c"));
    // The 0 lets the add request pass, so the error hits the consume request.
    service->refusals = {0, ApiError::Unknown};
    EXPECT_FALSE(Now(friends.AcceptInvitation("u", "n"))) << "the notification could not be deleted";

    std::string told;
    friends.BlockUser("u", [&](bool success) {
        told += success ? "y" : "n";
        // An exception from the callback counts as a failure of the whole operation, so the
        // callback runs a second time with false.
        if (success) throw std::runtime_error("the screen has gone");
    });
    EXPECT_EQ(told, "yn");

    // The first list is refused, so the other three are not requested. The client logs in again,
    // but does not repeat the list.
    service->refusals = {ApiError::Unauthenticated};
    service->asked.clear();
    EXPECT_FALSE(Now(friends.GetFriends()));
    EXPECT_THAT(service->asked, ElementsAre("friends 0", "login ann", "account ann"));
}

}  // namespace
}  // namespace Marrowvale
