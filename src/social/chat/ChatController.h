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

// The chat of the player's guild: keeps a line to it, and fills the guild controller's list with what comes.
class ChatController final : public AutoCreateManager<ChatController> {
public:
    static constexpr std::string_view EmojiPrefix = "emoji:";  // and then its name
    static constexpr size_t MaxMsgSize = 100;                  // bytes of a text

    // So many messages were read again.
    Platform::Event<int32_t> AddChatHistories;
    // The list is another one; whether it shall stay where the player has scrolled it.
    Platform::Event<bool> RefreshChat;
    Platform::Observable<bool> JoinGuildChat;  // there is a line
    // What is masked in the texts of others, and refused in names.
    Utils::SensitiveWordUtil Words;

    // For a player whose guild is known. His chat begins as soon as the social service knows him.
    void Init();

    bool IsConnected() const { return socket && socket->IsConnected(); }

    Platform::Task<bool> Connect();
    Platform::Task<bool> JoinChannel(std::string guildId, bool retry);
    // In place of a line that is there only when it is forced.
    Platform::Task<> ReConnect(bool forced, int32_t delaySeconds);
    void CancelReConnect();
    void Disconnect();
    void Logout() { Disconnect(); }

    // An emotion is the name of an emoji. False when it was not written; then it throws what the service has said.
    Platform::Task<bool> Send(std::string message, bool isEmotion = false);
    template <class T>
    Platform::Task<bool> SendCustomMessage(ChatMessageType type, const T& extraParam) {
        return Write(type, WriteContent(extraParam));
    }

    Platform::Task<> RequestHistory(int32_t limit);
    // Who is in the guild, and who would like to be.
    Platform::Task<> CheckNotifications(Platform::CancellationToken token = {});
    Platform::Task<> CheckWordsBlackList();

    static bool IsEmoticon(std::string_view text) { return text.starts_with(EmojiPrefix); }
    // Empty for a text that is none.
    static std::string GetEmoticonName(std::string_view text);

    void NotifyRefreshChat(bool isKeep);

private:
    // How a line came to its end, or did not come about.
    enum class Outcome { Joined, Overtaken, Failed };

    std::string GuildId() const;
    std::string Uid() const;
    void Begin();  // once the social service knows the player
    Platform::Task<Outcome> TryJoin(std::string guildId);
    Platform::Task<> CheckMembership();
    Platform::Task<bool> Write(ChatMessageType type, std::string content);
    void OpenSocket();
    void CloseSocket();
    // What goes wrong with it concerns nothing else.
    void Run(Platform::Task<> work);

    void OnOpen() { JoinGuildChat.Set(true); }
    void OnClose();
    void OnMessage(const Nakama::ChannelMessage& message);
    void OnNotification(const Nakama::Notification& notification);

    // These tell whether the list shall stay where it is.
    bool AddMessage(const Nakama::ChannelMessage& message, bool isPending);
    bool ParseChatMessage(const Nakama::ChannelMessage& message, bool isPending);
    bool AddRequestJoinMessage(const Metagame::GuildNotificationData& notification);
    void Add(std::shared_ptr<Guild::IGuildChatData> entry);
    // Looks after the guild once for several changes.
    void OnGuildChanged();
    Platform::Task<> LookAfterGuild(float delay);
    Platform::Task<> OnLeaveGuild();

    std::unique_ptr<Nakama::ISocket> socket;
    std::vector<Platform::Subscription> socketEvents;
    std::string channel;
    int32_t lastJoin = 0;  // what an earlier one comes to no longer counts
    int32_t disconnections = 0;
    int32_t lastIndex = 0;  // of an entry
    double nextLook = 0.0;  // at the guild, in unscaled time
    bool willLook = false;
    bool isUnavailable = false;  // nobody has answered
    std::optional<Platform::CancellationSource> reconnecting;
    Platform::Subscription firstAuthentication;
};

}  // namespace Marrowvale::Chat
