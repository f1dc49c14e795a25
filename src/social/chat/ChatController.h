#pragma once

#include "core/security/SensitiveWordUtil.h"
#include "core/tasks/Singleton.h"
#include "metagame/clients/guild/GuildRecords.h"
#include "platform/loop/Cancellation.h"
#include "platform/loop/Observable.h"
#include "social/chat/ChatMessages.h"
#include "social/nakama/INakamaClient.h"

namespace Marrowvale::Guild {
struct IGuildChatData;
}

namespace Marrowvale::Chat {

// The chat of the player's guild. Stays connected, and adds received messages to the guild controller's list.
class ChatController final : public AutoCreateManager<ChatController> {
public:
    static constexpr std::string_view EmojiPrefix = "emoji:";  // followed by the emoji's name
    static constexpr size_t MaxMsgSize = 100;                  // length of a text, in bytes

    // Fired when the chat's history has been loaded, with the number of messages.
    Platform::Event<int32_t> AddChatHistories;
    // Fired when the list has changed. The argument is whether the list should keep its scroll position.
    Platform::Event<bool> RefreshChat;
    Platform::Observable<bool> JoinGuildChat;  // whether the chat is connected
    // Words that are masked in other players' messages and forbidden in names.
    Utils::SensitiveWordUtil Words;

    // Starts the chat for a new player. The player's guild must be known. Connects as soon as the player is logged in
    // to the social service.
    void Init();

    bool IsConnected() const { return socket && socket->IsConnected(); }

    Platform::Task<bool> Connect();
    Platform::Task<bool> JoinChannel(std::string guildId, bool retry);
    // Connects after the delay. An existing connection is replaced if forced is true, and kept otherwise.
    Platform::Task<> ReConnect(bool forced, int32_t delaySeconds);
    void CancelReConnect();
    void Disconnect();
    void Logout() { Disconnect(); }

    // Sends a text, or an emoji if isEmotion is true; the message is then the emoji's name. Returns false if there is
    // no connection. Throws an ApiError if the service rejects the message.
    Platform::Task<bool> Send(std::string message, bool isEmotion = false);
    template <class T>
    Platform::Task<bool> SendCustomMessage(ChatMessageType type, const T& extraParam) {
        return Write(type, WriteContent(extraParam));
    }

    Platform::Task<> RequestHistory(int32_t limit);
    // Updates the guild's members and, for leaders, the requests to join.
    Platform::Task<> CheckNotifications(Platform::CancellationToken token = {});
    Platform::Task<> CheckWordsBlackList();

    static bool IsEmoticon(std::string_view text) { return text.starts_with(EmojiPrefix); }
    // Returns an empty string if the text isn't an emoji.
    static std::string GetEmoticonName(std::string_view text);

    void NotifyRefreshChat(bool isKeep);

private:
    // The result of an attempt to join a chat. Overtaken means that a newer attempt has replaced it.
    enum class Outcome { Joined, Overtaken, Failed };

    std::string GuildId() const;
    std::string Uid() const;
    void Begin();  // called once the player is logged in to the social service
    Platform::Task<Outcome> TryJoin(std::string guildId);
    Platform::Task<> CheckMembership();
    Platform::Task<bool> Write(ChatMessageType type, std::string content);
    void OpenSocket();
    void CloseSocket();
    // Runs a task in the background. If the task throws, the error is only logged.
    void Run(Platform::Task<> work);

    void OnOpen() { JoinGuildChat.Set(true); }
    void OnClose();
    void OnMessage(const Nakama::ChannelMessage& message);
    void OnNotification(const Nakama::Notification& notification);

    // AddMessage and ParseChatMessage return whether the list should keep its scroll position. AddRequestJoinMessage
    // returns whether it has added an entry.
    bool AddMessage(const Nakama::ChannelMessage& message, bool isPending);
    bool ParseChatMessage(const Nakama::ChannelMessage& message, bool isPending);
    bool AddRequestJoinMessage(const Metagame::GuildNotificationData& notification);
    void Add(std::shared_ptr<Guild::IGuildChatData> entry);
    // Requests the guild's data again, at most once per second.
    void OnGuildChanged();
    Platform::Task<> LookAfterGuild(float delay);
    Platform::Task<> OnLeaveGuild();

    std::unique_ptr<Nakama::ISocket> socket;
    std::vector<Platform::Subscription> socketEvents;
    std::string channel;
    int32_t lastJoin = 0;  // number of the newest attempt to join; results of older ones are ignored
    int32_t disconnections = 0;
    int32_t lastIndex = 0;  // of the newest entry
    double nextLook = 0.0;  // earliest time of the next check of the guild, in unscaled time
    bool willLook = false;
    bool isUnavailable = false;  // whether the last attempt to connect got no response
    std::optional<Platform::CancellationSource> reconnecting;
    Platform::Subscription firstAuthentication;
};

}  // namespace Marrowvale::Chat
