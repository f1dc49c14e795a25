#include "screens/guild/home/UIGuildMainViewController.h"

#include "core/logging/Logger.h"
#include "core/util/Ascii.h"
#include "core/util/NumberText.h"
#include "platform/scene/WhileAlive.h"
#include "screens/guild/GuildLogo.h"
#include "screens/guild/GuildScreens.h"
#include "screens/guild/SanitizeUserText.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "ui/views/Ask.h"
#include "ui/views/HandleInOrder.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Chat::ChatController;
using Guild::GuildController;
using Platform::Task;
using Platform::WhileAlive;

namespace {

// Returns the length of the longest prefix that has at most `bytes` bytes and doesn't split a UTF-8 character.
size_t EndOf(std::string_view text, size_t bytes) {
    if (text.size() <= bytes) return text.size();
    while ((static_cast<unsigned char>(text[bytes]) & 0xC0) == 0x80) --bytes;
    return bytes;
}

}  // namespace

UIGuildMainViewController::UIGuildMainViewController(UIGuildMainView& view, UIViewControllerFactory& screens,
                                                     UIMainHubViewController& hub)
    : ViewControllerImplementation(view), screens(screens), hub(hub) {
    ChatController& chat = *ChatController::Instance(GetEngine());
    Subscribe(view.guildPanel->onClick,
              [this] { this->hub.PresentViewController(this->screens.Create(GuildInfoRequest{this->hub})); });
    Subscribe(view.emoticonButton->onClick, [this] { ShowEmojiSelectView(); });
    Subscribe(view.chatInputField->onChanged, [this](const std::string& text) { OnChatInputValueChange(text); });
    Subscribe(view.chatButton->onClick, [this] { OnChatSend(); });
    Subscribe(view.chatInputField->onSubmitted, [this](const std::string&) { OnChatSend(); });
    following.push_back(UI::HandleInOrder(view, hasLine, [this] { return WriteLines(); }));
    following.push_back(UI::Ask(view, *view.energeButton, [this] { return OnReqGuildHelpAsync(); }));
    Subscribe(view.chatDownButton->onClick, [this] { TView().chatList->ScrollToNewest(); });
    following.push_back(view.chatList->IsAtNewest.Observe(
        [this](bool isThere) { TView().chatDownButton->Object().SetActive(!isThere); }));

    view.chatList->Setup(screens, [this](const std::string& publicId) { ShowProfile(publicId); });
    Subscribe(chat.RefreshChat, [this](bool keep) { TView().chatList->Refresh(keep); });
    Subscribe(chat.AddChatHistories, [this](int32_t) { TView().chatList->AddHistories(); });
    Subscribe(GuildController::Instance(GetEngine())->GuildInfoArrived, [this] {
        UpdateGuildData();
        UpdateHelp();
        TView().chatList->Refresh(true);
    });
    following.push_back(chat.JoinGuildChat.Observe([this](bool isConnected) {
        TView().chatButtonsGo->SetActive(isConnected);
        TView().serverConnectingGo->SetActive(!isConnected);
    }));
}

void UIGuildMainViewController::Present() {
    UpdateGuildData();
    UpdateHelp();
    TView().StartRoutine(ConnectChat());
}

// Updates the panel with the guild's name and logo. Hides the panel until the current guild's data has arrived, because
// the cache may still contain the previous guild.
void UIGuildMainViewController::UpdateGuildData() {
    const GuildController& controller = *GuildController::Instance(GetEngine());
    const auto& guild = controller.GuildInfo.Guild;
    const bool isKnown = guild && guild->GuildId == controller.GuildId();
    const UIGuildMainView& view = TView();
    view.guildPanel->Object().SetActive(isKnown);
    if (!isKnown) return;
    ShowGuildLogo(*view.guildImageBg, *view.guildImage, guild->Avatar);
    view.guildName->SetText(SanitizeUserText(GetEngine(), guild->Name));
    view.guildInfo->SetText(std::to_string(guild->UserCount) + "/" + std::to_string(guild->MaxCount));
    int64_t trophies = 0;
    for (const auto& member : controller.GuildMemberList()) trophies += member.Trophies;
    view.guildTrophies->SetText(Utils::FormatNumber(static_cast<double>(trophies), {0, 0, true}));
}

Task<> UIGuildMainViewController::ConnectChat() {
    ChatController& chat = *ChatController::Instance(GetEngine());
    if (!chat.IsConnected()) co_await chat.ReConnect(true, 0);
}

void UIGuildMainViewController::OnChatInputValueChange(const std::string& text) {
    const size_t end = EndOf(text, returned + ChatController::MaxMsgSize);
    if (end < text.size()) TView().chatInputField->SetText(text.substr(0, end));
}

// Queues the player's message and clears the text field, so that the player can already type the next message while
// this one is being sent.
void UIGuildMainViewController::OnChatSend() {
    Platform::TextField& field = *TView().chatInputField;
    const std::string text(Utils::Trimmed(field.GetText()));
    field.Activate();
    if (text.empty()) return;
    field.SetText("");
    returned = 0;
    // Split a text that is too long for one message, if possible between words. A text can be that long only because
    // TakeLinesBack() has put unsent lines back into the text field.
    for (std::string_view rest = text; !rest.empty();) {
        size_t end = EndOf(rest, ChatController::MaxMsgSize);
        const size_t blank = rest.rfind(' ', end);
        if (end < rest.size() && blank != rest.npos) end = blank;
        lines.emplace_back(rest.substr(0, end));
        rest = Utils::Trimmed(rest.substr(end));
    }
    hasLine();
}

Task<> UIGuildMainViewController::WriteLines() {
    while (!lines.empty()) {
        bool isWritten = false;
        try {
            isWritten = co_await ChatController::Instance(GetEngine())->Send(lines.front());
        } catch (const std::exception& error) {
            Logger::LogWarning(error, "Could not send a chat message");
        }
        if (!isWritten) co_return TakeLinesBack();
        lines.pop_front();
    }
}

// Puts messages that couldn't be sent back into the text field, in front of anything that the player has typed since.
void UIGuildMainViewController::TakeLinesBack() {
    std::string text;
    for (const std::string& line : std::exchange(lines, {})) text += line + " ";
    returned = text.size();
    TView().chatInputField->SetText(text + TView().chatInputField->GetText());
}

void UIGuildMainViewController::ShowEmojiSelectView() {
    const auto send = [this](const std::string& emojiId) {
        const auto write = [](ChatController& chat, std::string name) -> Task<> { co_await chat.Send(name, true); };
        TView().StartRoutine(write(*ChatController::Instance(GetEngine()), emojiId));
    };
    hub.PresentViewController(screens.Create(EmojiSelectRequest{WhileAlive(this, send)}));
}

// Updates the button that asks the guild for racket strings. After the player has asked, the button is disabled until
// another member has helped. Then, the player can take the strings with the same button.
void UIGuildMainViewController::UpdateHelp() {
    const auto* own = GuildController::Instance(GetEngine())->GetGuildMember();
    const bool hasAsked = own && !own->RequestMessageKey.empty();
    const int32_t helped = hasAsked ? own->HelpedCount : 0;
    TView().energeButton->SetInteractable(own && (!hasAsked || helped > 0));
    TView().energeOnGo->SetActive(helped > 0);
    TView().energeCount->SetText(std::to_string(helped));
}

// Asks the other members for racket strings, or takes the strings that they have given.
Task<> UIGuildMainViewController::OnReqGuildHelpAsync() {
    GuildController& guild = *GuildController::Instance(GetEngine());
    const auto* own = guild.GetGuildMember();
    if (!own) co_return;
    TView().energeButton->SetInteractable(false);
    std::string news;
    if (own->RequestMessageKey.empty()) {
        const bool hasAsked = co_await guild.ReqGuildHelp("equip type");
        if (hasAsked) news = screens.Say("guild_help_asked");
    } else {
        const auto strings = co_await guild.ClaimGuildHelp(own->RequestMessageKey);
        if (strings) news = screens.Say("guild_help_taken", {std::to_string(*strings)});
    }
    screens.services.wireframe.ShowMessage(news.empty() ? screens.Say("guild_help_later") : news);
    news.empty() ? UpdateHelp() : guild.CacheGuildInfo();
}

void UIGuildMainViewController::ShowProfile(const std::string& publicId) {
    WayToProfile(screens, hub, hub, publicId)();
}

}  // namespace Marrowvale
