#include "tests/social/GuildFixture.h"

namespace Marrowvale {
namespace {

using Guild::ChatType;
using Guild::GuildMemberType;
using testing::ElementsAre;

TEST_F(GuildTest, LetsSomebodyInWhoLaterHasToGo) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, false);
    ASSERT_FALSE(guildId.empty());
    ShowChat(ann);

    const auto asked = Wait(bob, bob.guild.ReqJoinGuild(guildId));
    ASSERT_TRUE(asked.reply.has_value()) << asked.code;
    EXPECT_FALSE(asked.reply->Data.has_value()) << "he is not in";
    EXPECT_FALSE(bob.guild.HasGuild());
    const auto findRequest = [&]() -> const Guild::GuildChatJoinRequestData* {
        for (const auto& [key, entry] : ann.guild.GuildChatList) {
            if (entry->Type == ChatType::JoinRequest)
                return dynamic_cast<const Guild::GuildChatJoinRequestData*>(entry.get());
        }
        return nullptr;
    };
    ASSERT_TRUE(PassUntil([&] { return findRequest() != nullptr; })) << "nobody told her";
    EXPECT_EQ(ann.guild.PendingShowCnt.Get(), 1);
    const Guild::GuildChatJoinRequestData request = *findRequest();
    EXPECT_EQ(request.UID, bob.session.Uid());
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
    EXPECT_TRUE(Wait(ann, ann.guild.ReqPromoteMemeber(bob.session.Uid())));
    EXPECT_TRUE(Wait(bob, bob.guild.ReqGuildInfo(guildId)));
    EXPECT_EQ(bob.guild.FindMemberType(), GuildMemberType::SubLeader);

    EXPECT_TRUE(Wait(ann, ann.guild.ReqKickUser(bob.session.Uid(), bob.Id())));
    EXPECT_TRUE(PassUntil([&] { return !bob.guild.HasGuild() && refreshed == 2; }));
    EXPECT_TRUE(bob.guild.GuildChatList.empty());
    EXPECT_FALSE(Wait(bob, bob.chat.Send("Anybody there?")));
    const auto refused = Wait(bob, bob.guild.ReqJoinGuild(guildId));
    EXPECT_EQ(refused.code, "TEN-403");
}

TEST_F(GuildTest, ComesBackToItsChatByItself) {
    Player& ann = Enter("ann");
    Player& bob = Enter("bob");
    const std::string guildId = Found(ann, true);
    EXPECT_TRUE(Wait(bob, bob.guild.ReqJoinGuild(guildId)).reply.has_value());
    Wait(bob, bob.guild.ReqGuildList(false));
    for (Player* player : {&ann, &bob}) ShowChat(*player);
    EXPECT_TRUE(Wait(ann, ann.chat.Send("before")));

    // Away for longer than a first attempt to come back takes.
    isBackendAway = true;
    Stop();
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

}  // namespace
}  // namespace Marrowvale
