#include "tests/social/GuildFixture.h"

namespace Marrowvale {
namespace {

using Guild::ChatType;
using Guild::GuildMemberType;
using testing::ElementsAre;

TEST_F(GuildTest, MembersCanBeAcceptedAndKicked) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, false);
    ASSERT_FALSE(guildId.empty());
    ShowChat(ann);

    const auto asked = Wait(bob, bob.guild.ReqJoinGuild(guildId));
    ASSERT_TRUE(asked.reply.has_value()) << asked.code;
    EXPECT_FALSE(asked.reply->Data.has_value()) << "bob must be accepted first";
    EXPECT_FALSE(bob.guild.HasGuild());
    const auto findRequest = [&]() -> const Guild::GuildChatJoinRequestData* {
        for (const auto& [key, entry] : ann.guild.GuildChatList) {
            if (entry->Type == ChatType::JoinRequest)
                return dynamic_cast<const Guild::GuildChatJoinRequestData*>(entry.get());
        }
        return nullptr;
    };
    ASSERT_TRUE(PassUntil([&] { return findRequest() != nullptr; })) << "ann wasn't notified";
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 1);
    const Guild::GuildChatJoinRequestData request = *findRequest();
    EXPECT_EQ(request.UID, bob.Id());
    EXPECT_TRUE(Wait(ann, ann.guild.ReqAcceptJoinUser(request.UID, request.SenderPublicId, request.NotificationId)));
    EXPECT_TRUE(PassUntil([&] { return findRequest() == nullptr; }));
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 0);

    int refreshed = 0;
    const auto watch = bob.guild.ForceRefreshAction.Add([&](const auto&) { ++refreshed; });
    Wait(bob, bob.guild.ReqGuildList(true));
    EXPECT_EQ(bob.guild.GuildId(), guildId);
    EXPECT_EQ(refreshed, 1);
    ShowChat(bob);
    EXPECT_TRUE(PassUntil([&] { return bob.guild.GetGuildMember() != nullptr; }));

    EXPECT_TRUE(Wait(ann, ann.chat.Send("Hello <b>Bob</b>")));
    EXPECT_TRUE(Wait(bob, bob.chat.Send("ace", true)));
    for (Player* player : {&ann, &bob}) {
        EXPECT_TRUE(PassUntil([&] { return player->Lines().size() == 2; }));
        EXPECT_THAT(player->Lines(), ElementsAre("Hello <b>Bob</b>", "emoji:ace"));
    }
    EXPECT_TRUE(Wait(ann, ann.guild.ReqPromoteMemeber(bob.Id())));
    EXPECT_TRUE(PassUntil([&] { return bob.guild.FindMemberType() == GuildMemberType::SubLeader; }))
        << "bob wasn't notified";
    Guild::GuildController::Look look;
    look.name = "Kings of " + ann.Id().substr(0, 8);
    EXPECT_TRUE(Wait(ann, ann.guild.UpdateGuildAsync(look)).reply);
    EXPECT_TRUE(PassUntil([&] { return bob.phone.Caches().PlayerCache.GuildName() == look.name; }));
    EXPECT_TRUE(PassUntil([&] {
        return std::ranges::none_of(ann.guild.GuildChatList,
                                    [](const auto& line) { return line.second->Sender.empty(); });
    })) << "every line of the chat must name its sender";

    EXPECT_TRUE(Wait(ann, ann.guild.ReqKickUser(bob.Id(), bob.Id())));
    EXPECT_TRUE(PassUntil([&] { return !bob.guild.HasGuild() && refreshed == 2; }));
    EXPECT_TRUE(bob.guild.GuildChatList.empty());
    EXPECT_FALSE(Wait(bob, bob.chat.Send("Anybody there?")));
    const auto refused = Wait(bob, bob.guild.ReqJoinGuild(guildId));
    EXPECT_EQ(refused.code, "TEN-403");
}

TEST_F(GuildTest, ChatReconnectsAutomatically) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    for (Player* player : {&ann, &bob}) ShowChat(*player);
    EXPECT_TRUE(Wait(ann, ann.chat.Send("before")));

    // Keep the back-end offline until the first attempt to reconnect has failed.
    isBackendAway = true;
    backend.reset();
    EXPECT_TRUE(PassUntil([&] { return !ann.chat.JoinGuildChat.Get() && !bob.chat.JoinGuildChat.Get(); }));
    Pass(8.0);
    BackendTest::Restart();
    const auto isBack = [](const Player& player) { return player.phone.IsReady() && player.Lines().size() == 1; };
    EXPECT_TRUE(PassUntil([&] { return isBack(ann) && isBack(bob); }, 60.0));
    EXPECT_TRUE(Wait(bob, bob.chat.Send("after")));
    for (Player* player : {&ann, &bob}) {
        EXPECT_TRUE(PassUntil([&] { return player->Lines().size() == 2; }));
        EXPECT_THAT(player->Lines(), ElementsAre("before", "after"));
    }
}

// A player's own servers can get other ports when they start again.
TEST_F(GuildTest, GameFindsTheServiceAtANewPort) {
    Player& ann = Enter("ann");
    Backend::BackendSettings moved = Settings();
    moved.socialPort = 0;
    backend.reset();
    backend = std::make_unique<Backend::BackendServer>(moved, join);
    Begin(ann);
    EXPECT_TRUE(Wait(ann, ann.session.GetWordsBlackList()).has_value());
}

// A session may expire while the player is using the chat.
TEST_F(GuildTest, ExpiredSessionIsRenewedAutomatically) {
    Player& ann = Enter("ann");
    Found(ann, true);
    ShowChat(ann);
    EXPECT_TRUE(Wait(ann, ann.chat.Send("Good evening")));
    EXPECT_TRUE(PassUntil([&] { return ann.Lines().size() == 1; }));

    ann.session.SetSession({});
    ann.guild.GuildChatList.clear();
    ann.chat.StartRoutine(ann.chat.RequestHistory(60));
    EXPECT_TRUE(PassUntil([&] { return ann.Lines().size() == 1; }));
    ann.session.SetSession({});
    EXPECT_TRUE(Wait(ann, ann.guild.ConsumeNotifications({"an answered request"})));
}

TEST_F(GuildTest, RepeatedConnectingLeavesOneChatConnection) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    ShowChat(ann);
    const auto join = [&] {
        Join(bob, guildId);
        // Connect twice, as the guild tab does if it's rebuilt while it's open.
        bob.chat.StartRoutine(bob.chat.ReConnect(true, 0));
        ShowChat(bob);
    };
    join();
    EXPECT_TRUE(Wait(bob, bob.guild.ReqLeaveGuild()));
    EXPECT_FALSE(bob.guild.HasGuild());
    EXPECT_FALSE(bob.chat.IsConnected());

    // After Bob rejoins, the chat's history still says that Bob left. Reading the history must not remove Bob from the
    // guild again.
    join();
    const auto hasNotice = [](const Player& player, Chat::ChatMessageType type) {
        return std::ranges::any_of(player.guild.GuildChatList, [&](const auto& entry) {
            const auto* notice = dynamic_cast<const Guild::GuildChatNoticeData*>(entry.second.get());
            return notice && notice->NoticeType == type;
        });
    };
    EXPECT_TRUE(PassUntil([&] { return hasNotice(bob, Chat::ChatMessageType::LEAVE); }));
    Pass(1.0);
    EXPECT_EQ(bob.guild.GuildId(), guildId);

    int32_t heard = 0;
    const auto watch = bob.chat.RefreshChat.Add([&](bool) { ++heard; });
    EXPECT_TRUE(Wait(ann, ann.chat.Send(std::string(60, 'a') + std::string(60, 'b'))));
    EXPECT_TRUE(PassUntil([&] { return !bob.Lines().empty(); }));
    Pass(0.5);
    EXPECT_EQ(heard, 1) << "bob must have only one connection";
    EXPECT_THAT(bob.Lines(), ElementsAre(std::string(60, 'a') + std::string(40, 'b')));
    EXPECT_TRUE(Wait(
        bob, bob.chat.SendCustomMessage(Chat::ChatMessageType::HELP_ENERGY, Guild::HelpVerifyor("bob", "ann", "key"))));
    EXPECT_EQ(bob.Lines().size(), 1u) << "custom messages must not be shown as text";
    EXPECT_FALSE(Wait(bob, bob.chat.Send("")));

    ann.guild.StartRoutine(ann.guild.ReqBan(bob.Id()));
    EXPECT_TRUE(PassUntil([&] { return !bob.guild.HasGuild(); }));
    EXPECT_TRUE(hasNotice(ann, Chat::ChatMessageType::BAN));
}

// The times of chat messages are in whole seconds, so they can't determine the order of messages that are sent in quick
// succession.
TEST_F(GuildTest, QuickMessagesKeepTheirOrder) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    ShowChat(ann);
    std::vector<std::string> said;
    const auto say = [&](Player& player) {
        said.push_back("line " + std::to_string(said.size()));
        EXPECT_TRUE(Wait(player, player.chat.Send(said.back())));
    };
    for (int i = 0; i < 8; ++i) say(ann);
    ShowChat(bob);  // Bob loads these lines from the chat's history
    for (int i = 0; i < 4; ++i) say(i % 2 == 0 ? bob : ann);
    for (Player* player : {&ann, &bob}) {
        EXPECT_TRUE(PassUntil([&] { return player->Lines() == said; })) << testing::PrintToString(player->Lines());
        Wait(*player, Done(player->chat.RequestHistory(60)));
        EXPECT_EQ(player->Lines(), said) << "after the history was loaded again";
    }
}

// The number at "Club" includes requests for racket strings that were made while the game was closed, but no messages.
TEST_F(GuildTest, PlayersLearnWhoNeedsStrings) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    ShowChat(ann);
    EXPECT_TRUE(Wait(ann, ann.chat.Send("Bob?")));
    EXPECT_TRUE(Wait(ann, ann.guild.ReqGuildHelp("")));
    Begin(bob);
    EXPECT_TRUE(PassUntil([&] { return bob.Lines().size() == 1 && bob.guild.GetGuildMember(); }));
    EXPECT_EQ(bob.guild.PendingShowCnt.Get(), 1) << "Bob can help";

    ann.guild.ShownAllPendingShow();
    EXPECT_TRUE(Wait(bob, bob.guild.SendGuildHelp(bob.guild.GetGuildMember(ann.Id())->RequestMessageKey)));
    const auto expectNumbers = [&](int32_t forAnn, int32_t forBob) {
        EXPECT_TRUE(PassUntil([&] {
            return ann.guild.PendingShowCnt.Get() == forAnn && bob.guild.PendingShowCnt.Get() == forBob;
        })) << ann.guild.PendingShowCnt.Get()
            << " and " << bob.guild.PendingShowCnt.Get();
    };
    expectNumbers(1, 0);  // Ann can take her strings
    EXPECT_EQ(Wait(ann, ann.guild.ClaimGuildHelp("")), 2);
    expectNumbers(0, 0);
}

TEST_F(GuildTest, RequestForStringsLastsAsLongAsTheMembership) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    EXPECT_TRUE(Wait(bob, bob.guild.ReqLeaveGuild()));
    Join(bob, guildId);
    EXPECT_TRUE(Wait(bob, bob.guild.ReqGuildHelp("")));
    // The chat's history says that Bob has left, but he made his request after that.
    ShowChat(ann);
    Pass(1.0);
    ann.guild.GuildChatList.clear();
    EXPECT_TRUE(Wait(ann, ann.guild.ReqGuildInfo(guildId)));
    Wait(ann, Done(ann.chat.RequestHistory(60)));
    const std::string key = ann.guild.GetGuildMember(bob.Id())->RequestMessageKey;
    EXPECT_TRUE(ann.guild.FindEnergyRequestUser({.requestMessageKey = key}));
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 1);

    EXPECT_TRUE(Wait(bob, bob.guild.ReqLeaveGuild()));
    EXPECT_TRUE(PassUntil([&] { return ann.guild.GuildMemberList().size() == 1; }));
    EXPECT_FALSE(ann.guild.FindEnergyRequestUser({.requestMessageKey = key}));
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 0);
}

TEST_F(GuildTest, OutdatedJoinRequestsDisappear) {
    Player& ann = Enter("ann");
    Player& eve = Enter("eve");
    Player& bob = Enter("bob");
    const std::string foxes = Found(ann, false), ninjas = Found(eve, false);
    const auto asksAt = [&](Player& leader) { return leader.guild.HasJoinReqFromUser(bob.Id()); };
    for (Player* leader : {&ann, &eve}) {
        ShowChat(*leader);
        EXPECT_TRUE(Wait(bob, bob.guild.ReqJoinGuild(leader->guild.GuildId())).reply.has_value());
        EXPECT_TRUE(PassUntil([&] { return asksAt(*leader); }));
    }
    EXPECT_TRUE(Wait(eve, eve.guild.ReqAcceptJoinUser(bob.Id(), bob.Id(), bob.Id())));
    EXPECT_FALSE(Wait(ann, ann.guild.ReqAcceptJoinUser(bob.Id(), bob.Id(), bob.Id())));
    EXPECT_THAT(ann.messages, ElementsAre("guild_in_other"));
    Wait(ann, Done(ann.chat.CheckNotifications()));
    EXPECT_FALSE(ann.guild.HasJoinReqFromUser(bob.Id()));
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 0);
}

TEST_F(GuildTest, PlayerKickedWhileOfflineIsNotified) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    ShowChat(bob);
    EXPECT_TRUE(Wait(ann, ann.guild.ReqGuildHelp("")));
    EXPECT_TRUE(PassUntil([&] { return bob.guild.PendingShowCnt.Get() == 1; }));
    bob.chat.Disconnect();
    EXPECT_TRUE(Wait(ann, ann.guild.ReqKickUser(bob.Id(), bob.Id())));
    bob.chat.StartRoutine(bob.chat.ReConnect(true, 0));
    EXPECT_TRUE(PassUntil([&] { return !bob.guild.HasGuild(); }));
    EXPECT_EQ(bob.guild.PendingShowCnt.Get(), 0) << "Bob can't help any more";
    EXPECT_THAT(bob.messages, ElementsAre("guild_no_longer_in"));
}

TEST_F(GuildTest, NextMemberLeadsAfterTheLeaderLeaves) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    Join(bob, guildId);
    ShowChat(bob);
    EXPECT_TRUE(PassUntil([&] { return bob.guild.GetGuildMember() != nullptr; }));
    EXPECT_FALSE(bob.guild.IsLeader());

    EXPECT_TRUE(Wait(ann, ann.guild.ReqLeaveGuild()));
    EXPECT_TRUE(PassUntil([&] { return bob.guild.IsLeader() && bob.guild.IsLastGuildMember(); }))
        << "bob wasn't notified";
}

TEST_F(GuildTest, NewAccountSeesNothingOfTheFormerPlayer) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    Found(ann, true);
    ShowChat(ann);
    EXPECT_TRUE(Wait(ann, ann.chat.Send("This is between us")));
    EXPECT_TRUE(PassUntil([&] { return ann.Lines().size() == 1 && !ann.guild.GuildMemberList().empty(); }));

    // Bob logs in on Ann's device.
    const auto& account = bob.phone.Session().Services();
    ann.guild.Init(account->caches, bob.phone.Clients().CreateMetagameGuildClient(), {});
    EXPECT_TRUE(ann.guild.GuildChatList.empty());
    EXPECT_TRUE(ann.guild.GuildMemberList().empty());
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 0);
    EXPECT_FALSE(ann.chat.IsConnected());
    EXPECT_TRUE(Wait(ann, ann.session.Authenticate(account->account->NakamaAuthId())));
    ann.chat.Init();
    Pass(1.0);
    EXPECT_EQ(ann.session.Session()->Username, bob.Id());
    EXPECT_FALSE(ann.chat.IsConnected()) << "bob has no guild";
}

// The server's owner writes each word once, and players' games find it in all usual spellings.
TEST_F(GuildTest, OwnerOfTheServerChoosesForbiddenWords) {
    Platform::WriteFile(folder / "operation.json", R"({"foulWords": ["Bother"], "harmlessWords": ["idiot"]})");
    const auto& words = Enter("ann").chat.Words;
    EXPECT_TRUE(PassUntil([&] { return words.ContainsSensitiveWords("bother"); }));
    EXPECT_EQ(words.ReplaceSensitiveWords("Bother?BOTHER?idiot?Idiot?IDIOT?Wanker"),
              "*************?idiot?Idiot?IDIOT*******");
}

}  // namespace
}  // namespace Marrowvale
