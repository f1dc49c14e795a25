#include "backend/social/ChatSession.h"

#include <algorithm>

#include "backend/social/SocialRecords.h"
#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

constexpr int32_t GuildChat = 3;  // the only supported type of channel
constexpr size_t LongestContent = 2048;

// The error codes that the social service sends over a WebSocket.
constexpr int32_t UnknownMessage = 1, BadInput = 3;

object Refuse(int32_t code, const char* reason) { return {{"error", object{{"code", code}, {"message", reason}}}}; }

// Replaces line breaks with spaces. Players can't type line breaks in the game. But a modified client could send
// hundreds of them, and everybody would have to scroll past.
std::string WriteOnOneLine(object content) {
    for (auto& member : content) {
        if (auto* text = member.value().if_string()) std::ranges::replace(*text, '\n', ' ');
    }
    return Platform::Json::Write(content);
}

}  // namespace

ChatSession::ChatSession(const Services& services, std::string player, const std::shared_ptr<WebSocket>& line)
    : services(services),
      publicId(std::move(player)),
      id(Utils::UniqueIdUtil::Generate().ToString()),
      line(line),
      notifications(services.feeds.Listen(publicId, [this](const Post& post) {
          Tell({{"notifications", object{{"notifications", array{DescribeNotification(post)}}}}});
      })) {}

void ChatSession::Take(const std::string& text) {
    const boost::json::value message = Platform::Json::Parse(text);
    const object& request = Utils::Convert<object>(message);
    object reply;
    if (const auto* cid = request.if_contains("cid")) reply["cid"] = Utils::Convert<std::string>(*cid);
    for (auto& member : Answer(request)) reply[member.key()] = std::move(member.value());
    Tell(reply);
}

object ChatSession::Answer(const object& request) try {
    if (const object* join = Utils::FindObject(request, "channel_join")) return Join(*join);
    if (const object* leave = Utils::FindObject(request, "channel_leave")) return Leave(*leave);
    if (const object* message = Utils::FindObject(request, "channel_message_send")) return Write(*message);
    if (request.contains("ping")) return {{"pong", object()}};
    return Refuse(UnknownMessage, "Unrecognized message.");
} catch (const DatabaseError&) {
    throw;
} catch (const Platform::DataError& error) {
    return Refuse(BadInput, error.what());
}

object ChatSession::Join(const object& request) {
    const auto guildId = Get<std::string>(request, "target");
    if (Get<int32_t>(request, "type") != GuildChat || !IsMember(guildId))
        return Refuse(BadInput, "Group not found: Invalid channel target");
    LeaveRoom(guildId);
    Room& room = joined.emplace_back(Room{guildId, GetWithDefault(request, "hidden", false), {}});
    room.posts = services.feeds.Listen(guildId, [this](const Post& post) { Hear(post); });
    object channel = {{"id", ChannelOf(guildId)}, {"self", Presence()}, {"group_id", guildId}};
    auto& members = services.rooms[guildId];
    array others;
    for (const ChatSession* other : members) others.push_back(other->Presence());
    if (!others.empty()) channel["presences"] = std::move(others);
    if (!room.isHidden) members.push_back(this);
    TellAll(room, "joins");
    return {{"channel", std::move(channel)}};
}

object ChatSession::Leave(const object& request) {
    if (const Room* room = FindRoom(request)) LeaveRoom(std::string(room->guildId));
    return {};
}

object ChatSession::Write(const object& request) {
    const Room* room = FindRoom(request);
    if (!room) return Refuse(BadInput, "The channel was not joined");
    const auto text = Get<std::string>(request, "content");
    const boost::json::value content = text.size() > LongestContent ? nullptr : Platform::Json::Parse(text);
    if (!content.is_object()) return Refuse(BadInput, "Message content must be a valid JSON object");
    if (!services.mayWrite(publicId)) return Refuse(BadInput, "Too many messages");

    Transaction transaction(services.database);
    const Post post = services.feeds.Add(room->guildId, News::Line, publicId, WriteOnOneLine(content.as_object()));
    transaction.Commit();
    object acknowledgement = DescribeMessage(post);
    acknowledgement.erase("content");
    acknowledgement.erase("sender_id");
    return {{"channel_message_ack", std::move(acknowledgement)}};
}

void ChatSession::Hear(const Post& post) {
    Tell({{"channel_message", DescribeMessage(post)}});
    const bool isGone = post.news == News::Left || post.news == News::Kicked || post.news == News::Banned;
    if (isGone && post.sender == publicId) LeaveRoom(std::string(post.feed));
}

void ChatSession::LeaveRoom(const std::string& guildId) {
    const auto left = std::ranges::find(joined, guildId, &Room::guildId);
    if (left == joined.end()) return;
    const Room room = std::move(*left);
    joined.erase(left);
    std::erase(services.rooms[guildId], this);
    TellAll(room, "leaves");
    if (services.rooms[guildId].empty()) services.rooms.erase(guildId);
}

void ChatSession::Leave() {
    while (!joined.empty()) LeaveRoom(std::string(joined.back().guildId));
}

void ChatSession::Tell(const object& message) const {
    if (const auto socket = line.lock()) socket->Send(Platform::Json::Write(message));
}

void ChatSession::TellAll(const Room& room, const char* change) const {
    if (room.isHidden) return;
    const object event = {
        {"channel_presence_event",
         object{{"channel_id", ChannelOf(room.guildId)}, {change, array{Presence()}}, {"group_id", room.guildId}}}};
    for (const ChatSession* member : services.rooms[room.guildId]) member->Tell(event);
}

object ChatSession::Presence() const {
    return {{"user_id", UserOf(publicId)}, {"session_id", id}, {"username", publicId}, {"persistence", true}};
}

bool ChatSession::IsMember(const std::string& guildId) const {
    return services.database
        .Find("SELECT 1 FROM players WHERE publicId = ? AND guildId = ? AND guildId != ''", publicId, guildId)
        .Next();
}

const ChatSession::Room* ChatSession::FindRoom(const object& request) const {
    const auto room = std::ranges::find(joined, GuildOf(Get<std::string>(request, "channel_id")), &Room::guildId);
    return room == joined.end() ? nullptr : &*room;
}

}  // namespace Backend
