/*
 * Plays the part of the social service in tests, without a network. Requests go through Answer,
 * which records each one as a line of text, takes the next error code, waits if the test has set
 * halt, and then throws or lets the method build its result. The results hold just enough data for
 * a test to recognize them.
 */
#pragma once

#include <deque>

#include "core/security/Base64.h"
#include "platform/loop/TaskSource.h"
#include "social/nakama/INakamaClient.h"

namespace Marrowvale::Nakama {

// A fake connection to the social service. The test sets the responses, and can check which requests were sent.
class ScriptedClient final : public IClient {
public:
    std::vector<std::string> asked;
    // The error codes of the next requests, in order. A request succeeds if its code is 0 or if no code is left.
    std::deque<int32_t> refusals;
    std::string reply = "{}";                    // the result of remote procedure calls
    std::optional<Platform::TaskSource<>> halt;  // if set, requests wait for its result

    Platform::Task<Session> AuthenticateCustom(std::string id, bool) override {
        co_await Answer("login " + id);
        // The token has three parts divided by dots, like a JSON Web Token, and only the middle
        // part has real content. It expires in the year 2096, so no session runs out during a
        // test. The id enters the JSON unescaped and must not contain quotes or backslashes.
        const std::string claims = R"({"uid":")" + id + R"(","exp":4000000000})";
        const std::string token = "a." + EncodeBase64Url(claims) + ".b";
        co_return Session::Restore(token, token);
    }
    Platform::Task<User> GetAccount(Session session) override {
        co_await Answer("account " + session.UserId);
        User user;
        user.id = session.UserId;
        co_return user;
    }
    Platform::Task<std::string> Rpc(Session, std::string id, std::string payload) override {
        co_await Answer(id + " " + payload);
        co_return reply;
    }
    Platform::Task<NotificationList> ListNotifications(Session, int32_t limit, std::string cursor) override {
        co_await Answer("notifications " + std::to_string(limit) + " " + cursor);
        co_return NotificationList{{}, "next"};
    }
    Platform::Task<> DeleteNotifications(Session, Texts ids) override { return Answer("consume " + Join(ids)); }
    Platform::Task<std::vector<Friend>> ListFriends(Session, FriendState state, int32_t) override {
        co_await Answer("friends " + std::to_string(static_cast<int32_t>(state)));
        // One friend per request lets a test count the states that were asked for: four states
        // give four friends.
        co_return std::vector<Friend>(1);
    }
    Platform::Task<> AddFriends(Session, Texts ids) override { return Answer("add " + Join(ids)); }
    Platform::Task<> DeleteFriends(Session, Texts ids, Texts names) override {
        return Answer("delete " + Join(ids) + Join(names));
    }
    Platform::Task<> BlockFriends(Session, Texts ids, Texts names) override {
        return Answer("block " + Join(ids) + Join(names));
    }
    Platform::Task<std::vector<User>> GetUsers(Session, Texts ids) override {
        co_await Answer("users " + Join(ids));
        co_return std::vector<User>(ids.size());
    }
    Platform::Task<ChannelMessageList> ListChannelMessages(Session, std::string, int32_t, bool, std::string) override {
        // This request is not recorded and uses up no error code.
        co_return ChannelMessageList();
    }
    std::unique_ptr<ISocket> NewSocket() override { return nullptr; }

private:
    static std::string Join(const Texts& texts) {
        std::string joined;
        for (const std::string& text : texts) joined += (joined.empty() ? "" : ",") + text;
        return joined;
    }
    Platform::Task<> Answer(std::string request) {
        asked.push_back(std::move(request));
        // The code is taken before the wait. Codes therefore belong to requests in the order of
        // sending, even if the answers arrive in another order.
        const int32_t code = refusals.empty() ? 0 : refusals.front();
        if (!refusals.empty()) refusals.pop_front();
        // Each request waits on its own copy, so a test can reset halt to let later requests
        // through while this one is still waiting.
        if (const auto waiting = halt) co_await waiting->Wait();
        if (code != 0) throw ApiError(code, "refused");
    }
};

}  // namespace Marrowvale::Nakama
