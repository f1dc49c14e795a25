#include <gmock/gmock.h>

#include "platform/loop/Engine.h"
#include "social/NakamaSessionApi.h"
#include "social/guild/GuildController.h"
#include "tests/core/TemporaryFolder.h"

namespace Marrowvale::Guild {
namespace {

using testing::ElementsAre;

class GuildStateTest : public testing::Test {
protected:
    GuildStateTest() {
        engine.application.dataPath = folder.path;
        Nakama::User user;
        user.id = "me";
        NakamaSessionApi::Instance(engine)->SetAccount(user);
    }

    static GuildInfoMemberData Member(const std::string& uid, GuildMemberType type, int32_t trophies) {
        GuildInfoMemberData member;
        member.Uid = uid;
        member.Name = "Name of " + uid;
        member.MemberType = type;
        member.Trophies = trophies;
        member.HelpedCount = 3;
        member.RequestMessageKey = "key";
        return member;
    }
    void Add(const std::string& key, ChatType type, const std::string& sender, int64_t time = 0) {
        const auto entry = std::make_shared<GuildChatData>();
        entry->Key = key;
        entry->Type = type;
        entry->SenderUID = sender;
        entry->CreateTime = FromEpoch(time);
        entry->RequestMessageKey = "request " + key;
        guild.GuildChatList[key] = entry;
    }
    std::vector<std::string> Keys() const {
        std::vector<std::string> keys;
        for (const auto& [key, entry] : guild.GuildChatList) keys.push_back(key);
        return keys;
    }

    TemporaryFolder folder;
    Platform::Engine engine;
    GuildController& guild = *GuildController::Instance(engine);
};

TEST_F(GuildStateTest, FindsGuildMembers) {
    EXPECT_EQ(guild.FindMemberType(), GuildMemberType::Member) << "no guild has been loaded yet";
    EXPECT_FALSE(guild.IsLeader());
    guild.GuildInfo = {{},
                       {Member("a", GuildMemberType::Member, 900), Member("b", GuildMemberType::SubLeader, 10),
                        Member("me", GuildMemberType::Leader, 5), Member("c", GuildMemberType::Member, 901)}};
    std::vector<std::string> order;
    for (const auto& member : guild.GuildMemberList()) order.push_back(member.Uid);
    EXPECT_THAT(order, ElementsAre("me", "b", "c", "a"));
    EXPECT_TRUE(guild.IsLeader());
    EXPECT_TRUE(guild.IsLeader("", "b"));
    EXPECT_FALSE(guild.IsLeader("", "a"));
    EXPECT_EQ(guild.FindMemberName("a"), "Name of a");
    EXPECT_EQ(guild.FindMemberName("a", "another guild"), "");
    EXPECT_EQ(guild.FindMemberHelpedCount("a", "key"), 3);
    EXPECT_EQ(guild.FindMemberHelpedCount("a", "an older key"), 0);
    EXPECT_EQ(guild.FindMembersByType(GuildMemberType::Member).size(), 2u);
    guild.RemoveMemeber("a");
    EXPECT_FALSE(guild.IsInMember("a"));
    EXPECT_EQ(GuildController::GetGuildToastMessageKey(9005), "GuildErrorMessage_MaxUser");
    EXPECT_EQ(GuildController::GetGuildToastMessageKey(9016), "error");
}

TEST_F(GuildStateTest, RemovesOutdatedChatEntries) {
    Add("1", ChatType::JoinRequest, "a");
    Add("2", ChatType::Energy, "b");
    Add("3", ChatType::Package, "b", 50);
    Add("4", ChatType::Package, "b", 150);
    Add("5", ChatType::Left, "b");
    guild.AddPendingShow(*guild.GuildChatList["1"]);
    guild.AddPendingShow(*guild.GuildChatList["5"]);
    EXPECT_EQ(guild.PendingShowCnt.Get(), 2);
    EXPECT_TRUE(guild.HasJoinReqFromUser("a"));
    EXPECT_EQ(guild.FindPackage({"request 4"})->Key, "4");
    EXPECT_EQ(guild.FindEnergyRequestUser({"request 4"}), nullptr);

    guild.RemoveJoinReq("a");
    EXPECT_FALSE(guild.HasJoinReqFromUser("a"));
    EXPECT_EQ(guild.PendingShowCnt.Get(), 1);
    guild.ShownAllPendingShow();
    guild.AddPendingShow(*guild.GuildChatList["5"]);
    EXPECT_EQ(guild.PendingShowCnt.Get(), 0) << "this entry has been seen already";
    guild.RemoveEnergyReq("b");
    EXPECT_THAT(Keys(), ElementsAre("3", "4", "5"));

    // Ordinary members must not see join requests, nor packages from the time before they joined.
    Add("6", ChatType::JoinRequest, "c");
    GuildData data;
    data.Metadata.MemberLogs["me"] = 100;
    guild.GuildInfo = {data, {Member("me", GuildMemberType::Leader, 0)}};
    guild.RemoveLeaderMessages();
    EXPECT_EQ(Keys().size(), 4u);
    guild.GuildInfo = {data, {Member("me", GuildMemberType::Member, 0)}};
    guild.RemoveLeaderMessages();
    EXPECT_THAT(Keys(), ElementsAre("4", "5"));
}

// A request for help keeps the time when it was made. The chat sorts it by this time once it needs no answer.
TEST_F(GuildStateTest, HelpRequestKeepsItsPlaceInTheChat) {
    GuildInfoMemberData member = Member("a", GuildMemberType::Member, 0);
    member.RequestedAt = 7000;
    EXPECT_EQ(GuildChatEnergyData(member, false).CreateTime, FromEpoch(7000));
}

// The back-end remembers who has helped, so that a player can't help again after restarting the game.
TEST_F(GuildStateTest, EachMemberCanHelpOnlyOnce) {
    GuildInfoMemberData member = Member("a", GuildMemberType::Member, 0);
    EXPECT_TRUE(GuildChatEnergyData(member, false).AbleHelp);
    member.HasHelped = true;
    EXPECT_FALSE(GuildChatEnergyData(member, false).AbleHelp);
}

// If the device's clock is slow, new messages seem to come from the future. Their age must be 0, not negative.
TEST_F(GuildStateTest, MessageAgeIsNeverNegative) {
    struct : Localization {
        std::string GetLocalizedString(const std::string&, const std::vector<std::string>& numbers) const override {
            return numbers.at(0);
        }
    } texts;
    GuildChatData line;
    line.CreateTime = DeviceUtcNow() + std::chrono::minutes(2);
    EXPECT_EQ(line.GetChatTime(texts), "0");
}

TEST_F(GuildStateTest, ReadsChatMessages) {
    Nakama::ChannelMessage message;
    message.message_id = "id";
    message.sender_id = "a";
    message.username = "public id";
    message.create_time = "2026-12-24T03:39:59Z";
    message.content = R"({"MessageType": 0, "MessageContent": "hello", "SenderName": "Ann", "SenderAvatar": "cat"})";
    const auto content = Chat::ChatExtensions::GetChatMessageData(message);
    EXPECT_EQ(Chat::WriteContent(content),
              R"({"MessageType":0,"MessageContent":"hello","SenderAvatar":"cat","SenderName":"Ann"})");
    const auto read = [&] { return GuildChatData(message, content, guild); };
    EXPECT_EQ(read().Sender, "Ann") << "the name of a former member comes from the message";
    EXPECT_EQ(read().Type, ChatType::Left);
    guild.GuildInfo = {{}, {Member("a", GuildMemberType::Leader, 0)}};
    EXPECT_EQ(read().Sender, "Name of a");
    EXPECT_EQ(read().Type, ChatType::LeftLeader);
    EXPECT_EQ(read().CreateTime, *ParseDateTime("2026-12-24T03:39:59Z"));
    message.sender_id = "me";
    EXPECT_EQ(read().Type, ChatType::Right);
    message.create_time = "yesterday";
    EXPECT_THROW(read(), Platform::DataError);

    message.create_time = "2026-12-24T03:39:59Z";
    EXPECT_EQ(GuildChatNoticeData(message, guild).Sender, "") << "the sender isn't a member";
    Chat::ChatMessageData custom;
    custom.MessageContent = Chat::WriteContent(HelpVerifyor("a", "b", "k"));
    EXPECT_EQ(custom.MessageContent, R"({"sender_uid":"a","target_uid":"b","requestMessageKey":"k"})");
    EXPECT_EQ(GuildChatEnergyData(message, custom, ChatType::Energy).RequestMessageKey, "k");
    custom.MessageContent = R"({"packageKey":"p","requestMessageKey":"k"})";
    EXPECT_EQ(GuildChatPackageData(message, custom, ChatType::Package, true).DataKey, "p");
    message.content = R"({"bid":1,"reward_id":"r","reward_cnt":2,"reward_color":3})";
    EXPECT_EQ(GuildChatBingoNoticeData(message).RewardItemCount, 2);
}

TEST_F(GuildStateTest, HelpRequestShowsTheMembersCurrentName) {
    GuildInfoMemberData ann = Member("a", GuildMemberType::Member, 0);
    GuildChatEnergyData request(ann, false);
    ann.Name = "Ann";
    ann.Avatar = "cat";
    guild.GuildInfo = {{}, {ann}};
    request.Recognise(guild);
    EXPECT_EQ(request.Sender, "Ann");
    EXPECT_EQ(request.ProfileImage, "cat");
}

TEST_F(GuildStateTest, ListsUnansweredHelpRequests) {
    GuildHelpListController& help = ServiceOf<GuildHelpListController>(engine);
    help.GetHelps = {{"m1", 7, "u1", "Ann", 2, "k1"}, {"m2", 8, "u2", "Bob", 3, "k2"}};
    EXPECT_THAT(help.GetReqHelpList(), ElementsAre("7:u1", "8:u2"));
    help.RemoveGetHelpMembers(GuildEnergyData(help.GetHelps[0]));
    EXPECT_THAT(help.GetHelpMembersTimestamp(), ElementsAre(8));
    EXPECT_EQ(help.GetHelpCnt.Get(), 1);
    EXPECT_EQ(GameGuildUtils::ConvertData(help.GetHelps).at(0).Name, "Bob");
    help.CleanUp();
    EXPECT_EQ(help.GetHelpCnt.Get(), 0);
}

}  // namespace
}  // namespace Marrowvale::Guild
