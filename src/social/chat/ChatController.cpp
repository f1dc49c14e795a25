#include "social/chat/ChatController.h"

#include <algorithm>
#include <set>

#include "core/logging/Logger.h"
#include "core/util/Resources.h"
#include "core/util/TextUtil.h"
#include "platform/loop/Engine.h"
#include "social/NakamaSessionApi.h"
#include "social/guild/GuildController.h"

namespace Marrowvale::Chat {

using Guild::GuildController;
using Nakama::ChannelMessage;
using Platform::Task;

namespace {

constexpr int32_t NewestMessages = 60;
constexpr int32_t ConnectTimeout = 30;  // in seconds
constexpr float JoinPatience = 10.0f;
constexpr int32_t JoinRequest = -5;  // the code of notifications about requests to join the guild
// Seconds to wait before connecting again while the service doesn't respond. The delay doubles after each attempt.
constexpr int32_t FirstDelay = 3, LongestDelay = 60;
constexpr double LookPause = 1.0;  // minimum time in seconds between two updates of the guild's data

GuildController& GuildOf(const ChatController& chat) { return *GuildController::Instance(chat.GetEngine()); }
NakamaSessionApi& SessionOf(const ChatController& chat) { return *NakamaSessionApi::Instance(chat.GetEngine()); }

// Returns the ids of the member that a system message is about. Some servers name this member only as the sender.
std::vector<std::string> MemberOf(const ChannelMessage& message) {
    if (!message.user_id_two.empty()) return {message.user_id_two};
    return {message.sender_id, message.username};
}

}  // namespace

void ChatController::Init() {
    Disconnect();
    Words.InitSensitiveWordMap(Utils::ResourcePath(GetEngine().application, "WordsBlackList.json"));
    NakamaSessionApi& session = SessionOf(*this);
    if (session.IsAuthenticated()) return Begin();
    firstAuthentication = session.OnAuthenticate.Add([this](NakamaSessionApi&) {
        firstAuthentication.End();
        Begin();
    });
}

// Connects to the guild's chat. If the player has no guild, only loads the service's list of forbidden words, because
// it also applies to names.
void ChatController::Begin() {
    if (!GuildOf(*this).HasGuild()) return Run(CheckWordsBlackList());
    if (!socket) Run(ReConnect(true, 0));
}

std::string ChatController::GuildId() const { return GuildOf(*this).GuildId(); }
std::string ChatController::Uid() const { return SessionOf(*this).Uid(); }

void ChatController::Run(Task<> work) {
    const auto guard = [](Task<> guarded) -> Task<> {
        try {
            co_await guarded;
        } catch (const Platform::OperationCancelled&) {
        } catch (const std::exception& error) {
            Logger::LogWarning(error, "A task of the guild's chat has failed");
        }
    };
    StartRoutine(guard(std::move(work)));
}

void ChatController::OpenSocket() {
    socket = SessionOf(*this).Client()->NewSocket();
    socketEvents.push_back(socket->Connected.Add([this] { OnOpen(); }));
    socketEvents.push_back(socket->Closed.Add([this] { OnClose(); }));
    socketEvents.push_back(
        socket->ReceivedChannelMessage.Add([this](const ChannelMessage& message) { OnMessage(message); }));
    socketEvents.push_back(
        socket->ReceivedNotification.Add([this](const Nakama::Notification& notice) { OnNotification(notice); }));
}

void ChatController::CloseSocket() {
    socketEvents.clear();
    socket.reset();
    channel.clear();
    JoinGuildChat.Set(false);
}

Task<bool> ChatController::Connect() {
    if (socket && (socket->IsConnecting() || socket->IsConnected())) {
        Logger::LogError("ChatController chat is already connected");
        co_return false;
    }
    if (!GuildOf(*this).HasGuild()) co_return false;
    // Log in again if the session has expired, or if it was discarded because the service was unavailable.
    const int32_t join = lastJoin;
    if (!SessionOf(*this).IsAuthenticated() && !co_await SessionOf(*this).Authenticate()) {
        isUnavailable = SessionOf(*this).IsUnavailable();
        co_return false;
    }
    if (join != lastJoin) co_return false;
    co_return co_await JoinChannel(GuildId(), true);
}

// Connects to the chat of a guild. If another attempt to connect starts before this one has finished, this one returns
// false and has no effect.
Task<bool> ChatController::JoinChannel(std::string guildId, bool retry) {
    Outcome outcome = co_await TryJoin(guildId);
    if (outcome == Outcome::Failed && retry) {
        const int32_t join = lastJoin;
        SessionOf(*this).Invalidate();
        const bool isAuthenticated = co_await SessionOf(*this).Authenticate();
        if (join != lastJoin) co_return false;
        if (isAuthenticated) outcome = co_await TryJoin(guildId);
    }
    // Close the socket. Otherwise, the chat would look connected, although it has no channel.
    if (outcome == Outcome::Failed) CloseSocket();
    co_return outcome == Outcome::Joined;
}

Task<ChatController::Outcome> ChatController::TryJoin(std::string guildId) {
    const int32_t join = ++lastJoin;
    GuildOf(*this).GuildChatList.clear();
    CloseSocket();
    try {
        OpenSocket();
        co_await socket->Connect(SessionOf(*this).Session().value(), false, ConnectTimeout, "en");
        if (join != lastJoin) co_return Outcome::Overtaken;
        const std::string joined = co_await socket->JoinGroupChat(guildId, true, false);
        if (join != lastJoin) co_return Outcome::Overtaken;
        channel = joined;
        isUnavailable = false;
        co_return Outcome::Joined;
    } catch (const std::exception& error) {
        if (join != lastJoin) co_return Outcome::Overtaken;
        const auto* failure = dynamic_cast<const Nakama::ApiError*>(&error);
        isUnavailable = failure && failure->IsUnavailable();
        Logger::LogError("ChatController JoinChannel {Reason}", std::string(error.what()));
        co_return Outcome::Failed;
    }
}

void ChatController::CancelReConnect() {
    if (auto cancelled = std::exchange(reconnecting, std::nullopt)) cancelled->Cancel();
}

Task<> ChatController::ReConnect(bool forced, int32_t delaySeconds) {
    CancelReConnect();
    const Platform::CancellationToken token = reconnecting.emplace().Token();
    if (delaySeconds >= 1 && co_await Platform::IsCancelled(Platform::Delay(GetEngine(), delaySeconds, token)))
        co_return;
    if (!forced && socket && (socket->IsConnecting() || socket->IsConnected())) {
        Run(CheckNotifications());
        co_return;
    }
    Disconnect();
    const int32_t disconnection = disconnections;
    isUnavailable = false;
    if (co_await Connect()) {
        Run(CheckNotifications());
        Run(CheckWordsBlackList());
        if (forced) Run(RequestHistory(NewestMessages));
    } else if (isUnavailable && !reconnecting && disconnection == disconnections) {
        // The service didn't respond, so try again until it does.
        Run(ReConnect(true, std::clamp(delaySeconds * 2, FirstDelay, LongestDelay)));
    } else if (!isUnavailable && GuildOf(*this).HasGuild() && disconnection == disconnections) {
        Run(CheckMembership());
    }
}

// Checks whether the player is still in the guild. Called when the service has refused to connect the player to the
// guild's chat, because a leader might have removed them from the guild while they were offline.
Task<> ChatController::CheckMembership() { co_await GuildOf(*this).ReqGuildList(false); }

void ChatController::Disconnect() {
    ++lastJoin;
    ++disconnections;
    CloseSocket();
    GuildOf(*this).GuildChatList.clear();
    CancelReConnect();
}

void ChatController::OnClose() {
    JoinGuildChat.Set(false);
    Run(ReConnect(true, FirstDelay));
}

void ChatController::OnMessage(const ChannelMessage& message) { NotifyRefreshChat(AddMessage(message, true)); }

void ChatController::OnNotification(const Nakama::Notification& notification) {
    if (notification.code == JoinRequest) OnGuildChanged();
}

void ChatController::NotifyRefreshChat(bool isKeep) {
    RefreshChat(isKeep);
    GuildOf(*this).CheckPendingShow();
}

bool ChatController::AddMessage(const ChannelMessage& message, bool isPending) {
    GuildController& guild = GuildOf(*this);
    const std::string& key = ChatExtensions::GetKey(message);
    const auto type = static_cast<ChatMessageType>(message.code);
    if (const auto known = guild.GuildChatList.find(key); known != guild.GuildChatList.end()) {
        if (!isPending) return true;
        // This message has just arrived, but it's already in the list, because it was also part of the chat history
        // that has been loaded. Don't add it again, but mark it as unread.
        if (type == ChatMessageType::CHAT_MESSAGE) {
            guild.AddPendingShow(*known->second);
            return true;
        }
    }
    try {
        const std::vector<std::string> member = MemberOf(message);
        switch (type) {
            case ChatMessageType::CHAT_MESSAGE: return ParseChatMessage(message, isPending);
            case ChatMessageType::JOIN:
            case ChatMessageType::ADDED_TO_GROUP:
            case ChatMessageType::JOIN_REJECT:
                // Only a new message removes the member's request. If the message is old, they might have asked again
                // since then.
                if (isPending) std::ranges::for_each(member, [&](const auto& id) { guild.RemoveJoinReq(id); });
                break;
            case ChatMessageType::LEAVE:
            case ChatMessageType::KICKED_FROM_GROUP:
                if (isPending) std::ranges::for_each(member, [&](const auto& id) { guild.RemoveEnergyReq(id); });
                break;
            case ChatMessageType::BAN: break;
            case ChatMessageType::PROMOTE:
            case ChatMessageType::DEMOTE:
            case ChatMessageType::GUILD_NOTICE:
                // These messages contain no text. They only announce that the guild's data has changed.
                if (isPending) OnGuildChanged();
                return true;
            default: return true;
        }
        Add(std::make_shared<Guild::GuildChatNoticeData>(message, guild));
        const bool isOut = type == ChatMessageType::LEAVE || type == ChatMessageType::KICKED_FROM_GROUP ||
                           type == ChatMessageType::BAN;
        // Only new messages have further effects. Old ones from the history might say that the player has left the
        // guild, but they might have joined again since then.
        if (!isPending) return true;
        if (isOut && std::ranges::any_of(member, [&](const auto& id) { return guild.IsPlayer(id); })) {
            Run(OnLeaveGuild());
        } else {
            OnGuildChanged();
        }
    } catch (const Platform::DataError& error) {
        Logger::LogWarning(error, "Ignoring an invalid message in the guild's chat");
    }
    return true;
}

bool ChatController::ParseChatMessage(const ChannelMessage& message, bool isPending) {
    const ChatMessageData content = ChatExtensions::GetChatMessageData(message);
    if (content.MessageType != ChatMessageType::CHAT_MESSAGE) return true;
    GuildController& guild = GuildOf(*this);
    const auto entry = std::make_shared<Guild::GuildChatData>(message, content, guild);
    Add(entry);
    if (isPending) guild.AddPendingShow(*entry);
    return message.sender_id != Uid();
}

void ChatController::Add(std::shared_ptr<Guild::IGuildChatData> entry) {
    entry->Index = ++lastIndex;
    GuildOf(*this).GuildChatList[entry->Key] = std::move(entry);
}

void ChatController::OnGuildChanged() {
    if (std::exchange(willLook, true)) return;
    const double now = GetEngine().time.unscaledTime;
    Run(RefreshGuild(static_cast<float>(std::max(nextLook - now, 0.0))));
}

Task<> ChatController::RefreshGuild(float delay) {
    if (delay > 0.0f) co_await Platform::Delay(GetEngine(), delay);
    willLook = false;
    nextLook = GetEngine().time.unscaledTime + LookPause;
    co_await CheckNotifications();
}

Task<> ChatController::OnLeaveGuild() {
    co_await GuildOf(*this).ReqLeaveGuild();
    GuildOf(*this).ShowMessage("guild_no_longer_in");
    GuildOf(*this).ForceRefresh();
}

Task<> ChatController::RequestHistory(int32_t limit) {
    if (!socket || channel.empty()) co_return;
    const int32_t join = lastJoin, newest = lastIndex;
    NakamaSessionApi& session = SessionOf(*this);
    // The session can expire while the socket stays connected. In this case, log in again, because the request for the
    // history needs a valid session.
    if (!session.IsAuthenticated() && !co_await session.Authenticate()) co_return;
    if (join != lastJoin) co_return;
    Nakama::ChannelMessageList history =
        co_await session.Client()->ListChannelMessages(*session.Session(), channel, limit, false, "");
    if (join != lastJoin) co_return;
    // The service sends the newest messages first. Reverse the list before sorting it by time, so that messages with
    // the same time stay in the right order.
    std::ranges::reverse(history.messages);
    std::ranges::stable_sort(history.messages, {}, &ChannelMessage::create_time);
    auto& list = GuildOf(*this).GuildChatList;
    std::vector<std::shared_ptr<Guild::IGuildChatData>> arrived;  // received since the history was requested
    for (const auto& [key, entry] : list) {
        if (entry->Index > newest) arrived.push_back(entry);
    }
    std::ranges::sort(arrived, {}, &Guild::IGuildChatData::Index);
    const int32_t beforeHistory = lastIndex;
    for (const ChannelMessage& message : history.messages) {
        AddMessage(message, false);
        if (const auto entry = list.find(ChatExtensions::GetKey(message)); entry != list.end())
            entry->second->Index = ++lastIndex;
    }
    for (const auto& entry : arrived) {
        if (entry->Index <= beforeHistory) entry->Index = ++lastIndex;
    }
    GuildOf(*this).RemoveLeaderMessages();
    AddChatHistories(static_cast<int32_t>(history.messages.size()));
}

Task<bool> ChatController::Send(std::string message, bool isEmotion) {
    std::string text = (isEmotion ? std::string(EmojiPrefix) : "") + message;
    if (text.empty()) co_return false;
    if (text.size() > MaxMsgSize) text = Utils::ByteSubstring(text, 0, MaxMsgSize);
    co_return co_await Write(ChatMessageType::CHAT_MESSAGE, text);
}

Task<bool> ChatController::Write(ChatMessageType type, std::string content) {
    if (!socket) co_await Connect();
    // Another task might be connecting at the moment. Wait until it has finished.
    const std::function<bool()> isSettled = [this] { return !socket || !channel.empty(); };
    const Platform::CancellationToken uncancelled;
    co_await GuildOf(*this).WaitUntilOrTimeout(isSettled, uncancelled, JoinPatience);
    if (!IsConnected() || channel.empty()) co_return false;
    ChatMessageData data;
    data.MessageType = type;
    data.MessageContent = content;
    if (const auto* member = GuildOf(*this).GetGuildMember()) {
        data.SenderName = member->Name;
        data.SenderAvatar = member->Avatar;
        data.SenderFlag = member->RegionFlag;
    }
    co_await socket->WriteChatMessage(channel, WriteContent(data));
    co_return true;
}

Task<> ChatController::CheckNotifications(Platform::CancellationToken token) {
    GuildController& guild = GuildOf(*this);
    const bool isKnown = co_await guild.ReqGuildInfo(GuildId(), token);
    if (!isKnown) co_return;
    std::vector<Metagame::GuildNotificationData> requests;
    if (guild.IsLeader()) {
        const auto answer = co_await guild.ReqGuildNotifications(Uid(), GuildId(), token);
        if (!answer) co_return;
        requests = *answer;
    }
    // Find requests to join that are missing from the response. They were withdrawn, or another leader has answered
    // them.
    std::vector<std::string> settled;
    for (const auto& [key, entry] : guild.GuildChatList) {
        if (entry->Type == Guild::ChatType::JoinRequest &&
            std::ranges::find(requests, key, &Metagame::GuildNotificationData::Id) == requests.end())
            settled.push_back(entry->SenderUID);
    }
    for (const std::string& uid : settled) guild.RemoveJoinReq(uid);
    bool hasAdded = false;
    for (const auto& request : requests) hasAdded |= AddRequestJoinMessage(request);
    if (hasAdded) NotifyRefreshChat(false);
}

bool ChatController::AddRequestJoinMessage(const Metagame::GuildNotificationData& notification) {
    GuildController& guild = GuildOf(*this);
    if (!guild.IsLeader() || guild.HasJoinReqFromUser(notification.SenderId)) return false;
    const auto entry = std::make_shared<Guild::GuildChatJoinRequestData>(notification);
    Add(entry);
    guild.AddPendingShow(*entry);
    return true;
}

Task<> ChatController::CheckWordsBlackList() {
    const auto list = co_await SessionOf(*this).GetWordsBlackList();
    if (!list) co_return;
    std::set<std::string> words(Words.CacheWords().begin(), Words.CacheWords().end());
    words.insert(list->Include.begin(), list->Include.end());
    for (const std::string& word : list->Exclude) words.erase(word);
    const std::vector<std::string> sorted(words.begin(), words.end());
    Words.InitSensitiveWordMap(sorted);
}

std::string ChatController::GetEmoticonName(std::string_view text) {
    return IsEmoticon(text) ? std::string(text.substr(EmojiPrefix.size())) : "";
}

}  // namespace Marrowvale::Chat
