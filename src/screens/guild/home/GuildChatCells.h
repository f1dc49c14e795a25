#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "social/guild/GuildChatEntries.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"

// The rows of a guild's chat. The list reuses rows for other entries, so SetView() must set everything that a row
// shows.
namespace Marrowvale {

// The base class of rows with a message. Elements that a row's template doesn't have are null.
class GuildChatBaseView : public Platform::UiBehaviour {
public:
    using ShowProfile = std::function<void(const std::string& publicId)>;

    Platform::Ref<Platform::Text> sender, chat, time, memberType;
    Platform::Ref<Platform::SceneObject> memberTypeTag;
    Platform::Ref<Platform::Picture> avatar, flag;
    Platform::Ref<Platform::Button> profile;

    void SetView(const UIViewControllerFactory& screens, const Guild::GuildChatData& entry, ShowProfile showProfile);

    void OnCreated() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        using Platform::MayBeMissing;
        visit("sender", self.sender, MayBeMissing);
        visit("chat", self.chat, MayBeMissing);
        visit("time", self.time, MayBeMissing);
        visit("memberType", self.memberType, MayBeMissing);
        visit("memberTypeTag", self.memberTypeTag, MayBeMissing);
        visit("avatar", self.avatar, MayBeMissing);
        visit("flag", self.flag, MayBeMissing);
        visit("profile", self.profile, MayBeMissing);
    }

private:
    void ShowMemberType(Guild::ChatType type);

    std::string publicId;
    ShowProfile showProfile;
    Platform::Subscription clicks;
};

// A message that the local player has written.
class GuildChatRightItemView final : public GuildChatBaseView {};

// A message that another member has written. The local player can have it translated.
class GuildChatLeftItemView final : public GuildChatBaseView {
public:
    // The translation of one message into the player's language.
    struct Translation {
        std::string text;  // empty until the translation has arrived
        bool isShown = false, isAsked = false;
        std::function<void()> onChanged;

        void Show(bool value) {
            isShown = value;
            onChanged();
        }
    };

    Platform::Ref<Platform::Button> translate, revert;

    void SetView(const UIViewControllerFactory& screens, const Guild::GuildChatData& entry, ShowProfile showProfile,
                 Translation& translation);

    void OnCreated() override;

    FIELDS_AFTER(GuildChatBaseView, translate, revert)

private:
    Platform::Task<> TranslateAsync();

    const UIViewControllerFactory* screens = nullptr;
    Translation* translation = nullptr;
    std::string sourceText;
    Platform::Subscription translating, reverting;
};

class GuildChatEmoticonItemView final : public GuildChatBaseView {
public:
    Platform::Ref<Platform::Picture> emoji;

    void SetView(const UIViewControllerFactory& screens, const Guild::GuildChatData& entry, ShowProfile showProfile);

    FIELDS_AFTER(GuildChatBaseView, emoji)
};

// A notice that a player has joined or left the guild, or was rejected or banned.
class GuildChatNoticeItemView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> message;

    void SetView(const UIViewControllerFactory& screens, const Guild::GuildChatNoticeData& entry);

    FIELDS(message)
};

// A player's request to join the guild. Leaders can accept or reject it.
class GuildChatJoinItemView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> sender;
    Platform::Ref<Platform::Picture> avatar;
    Platform::Ref<Platform::Button> accept, reject;

    void SetView(std::shared_ptr<Guild::GuildChatJoinRequestData> entry);

    void OnCreated() override;

    FIELDS(sender, avatar, accept, reject)

private:
    void ShowButtons();
    Platform::Task<> Answer(bool isWelcome);

    std::shared_ptr<Guild::GuildChatJoinRequestData> entry;
    Platform::Subscription accepting, rejecting;
};

// The player's own request for racket strings, with the number of members who have helped.
class GuildChatEnergyItemView : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> sender, helpCount;
    Platform::Ref<Platform::Slider> helpSlider;
    Platform::Ref<Platform::Picture> avatar, leaderMark, subLeaderMark;

    void SetView(const Guild::GuildChatEnergyData& entry);

    FIELDS(sender, helpCount, helpSlider, avatar, leaderMark, subLeaderMark)
};

// Another member's request for racket strings, with a button to help.
class GuildChatReqEnergyItemView final : public GuildChatEnergyItemView {
public:
    static constexpr int32_t MAX_HELP = Guild::GuildChatEnergyData::MostHelpers;

    Platform::Ref<Platform::Button> help;
    Platform::Ref<Platform::SceneObject> disabledHelp;

    void SetView(std::shared_ptr<Guild::GuildChatEnergyData> entry);

    void OnCreated() override;

    FIELDS_AFTER(GuildChatEnergyItemView, help, disabledHelp)

private:
    void ShowAbleHelp();
    Platform::Task<> OnHelp();

    std::shared_ptr<Guild::GuildChatEnergyData> entry;
    Platform::Subscription helping;
};

}  // namespace Marrowvale
