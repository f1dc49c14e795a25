#pragma once

#include <deque>

#include "platform/data/Fields.h"
#include "screens/guild/home/GuildChatList.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

class UIGuildMainView final : public UI::RegularView {
public:
    Platform::Ref<Platform::Button> guildPanel;  // opens the list of members
    Platform::Ref<Platform::Picture> guildImageBg, guildImage;
    Platform::Ref<Platform::Text> guildName, guildInfo, guildTrophies;
    Platform::Ref<GuildChatList> chatList;
    Platform::Ref<Platform::TextField> chatInputField;
    Platform::Ref<Platform::Button> chatButton, emoticonButton, chatDownButton, energeButton;
    Platform::Ref<Platform::SceneObject> energeOnGo;  // shown when other members have given racket strings
    Platform::Ref<Platform::Text> energeCount;
    Platform::Ref<Platform::SceneObject> chatButtonsGo, serverConnectingGo;

    FIELDS(guildPanel, guildImageBg, guildImage, guildName, guildInfo, guildTrophies, chatList, chatInputField,
           chatButton, emoticonButton, chatDownButton, energeButton, energeOnGo, energeCount, chatButtonsGo,
           serverConnectingGo)
};

// The section with the player's guild and its chat.
class UIGuildMainViewController final : public UI::ViewControllerImplementation<UIGuildMainView> {
public:
    UIGuildMainViewController(UIGuildMainView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub);

    void Present() override;

private:
    void UpdateGuildData();
    Platform::Task<> ConnectChat();
    void OnChatInputValueChange(const std::string& text);
    void OnChatSend();
    Platform::Task<> WriteLines();
    void TakeLinesBack();
    void ShowEmojiSelectView();
    void UpdateHelp();
    Platform::Task<> OnReqGuildHelpAsync();
    void ShowProfile(const std::string& publicId);

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    std::deque<std::string> lines;  // chat messages that haven't been sent yet
    size_t returned = 0;            // bytes of unsent lines in the text field, which raise its length limit
    Platform::Event<> hasLine;
    std::vector<Platform::Subscription> following;
};

}  // namespace Marrowvale
