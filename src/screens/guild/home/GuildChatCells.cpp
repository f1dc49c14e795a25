#include "screens/guild/home/GuildChatCells.h"

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/util/Ascii.h"
#include "core/util/Localization.h"
#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "match/building/MatchServices.h"
#include "platform/loop/Marked.h"
#include "scene/art/PeopleArt.h"
#include "screens/guild/SanitizeUserText.h"
#include "social/guild/GuildController.h"
#include "social/guild/GuildHelp.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Guild::ChatType;
using Guild::GuildController;
using Platform::Task;

void GuildChatBaseView::OnCreated() {
    if (!profile) return;
    clicks = profile->onClick.Add([this] {
        if (showProfile) showProfile(publicId);
    });
}

void GuildChatBaseView::SetView(const UIViewControllerFactory& screens, const Guild::GuildChatData& entry,
                                ShowProfile newShowProfile) {
    publicId = entry.PublicId;
    showProfile = std::move(newShowProfile);
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    if (sender) sender->SetText(SanitizeUserText(GetEngine(), entry.Sender));
    if (chat) chat->SetText(SanitizeUserText(GetEngine(), entry.Chat));
    if (time) time->SetText(entry.GetChatTime(screens.services.texts));
    if (avatar) art.ShowFace(*avatar, entry.ProfileImage);
    if (flag) flag->SetSprite(art.Flag(entry.ProfileFlag));
    if (memberTypeTag) ShowMemberType(entry.Type);
}

void GuildChatBaseView::ShowMemberType(ChatType type) {
    struct Look {
        const char *key, *style;
    };
    const Look look = type == ChatType::LeftLeader      ? Look{"guild_memeber_type_leader", "Tag.leader"}
                      : type == ChatType::LeftSubLeader ? Look{"guild_memeber_type_sub_leader", "Tag.deputy"}
                                                        : Look{"guild_memeber_type_general", "Tag.member"};
    UI::Framework& framework = UI::Framework::Of(GetEngine());
    memberType->SetText(framework.localize(look.key));
    framework.Views().Repaint(*memberTypeTag, look.style);
}

void GuildChatLeftItemView::OnCreated() {
    GuildChatBaseView::OnCreated();
    translating = translate->onClick.Add([this] { StartRoutine(TranslateAsync()); });
    reverting = revert->onClick.Add([this] { translation->Show(false); });
}

void GuildChatLeftItemView::SetView(const UIViewControllerFactory& newScreens, const Guild::GuildChatData& entry,
                                    ShowProfile newShowProfile, Translation& newTranslation) {
    GuildChatBaseView::SetView(newScreens, entry, std::move(newShowProfile));
    screens = &newScreens;
    translation = &newTranslation;
    sourceText = entry.Chat;
    if (translation->isShown) chat->SetText(SanitizeUserText(GetEngine(), translation->text));
    const bool isPossible = screens->services.match.configuration.RemoteConfiguration().EnableTranslation;
    translate->Object().SetActive(isPossible && !translation->isShown);
    translate->SetInteractable(!translation->isAsked);
    revert->Object().SetActive(translation->isShown);
}

Task<> GuildChatLeftItemView::TranslateAsync() {
    if (Utils::Trimmed(sourceText).empty()) co_return;
    Translation& asked = *translation;  // keep this message, because the row might show another one after co_await
    if (asked.text.empty()) {
        asked.isAsked = true;
        translate->SetInteractable(false);
        const std::string text = Chat::ChatController::Instance(GetEngine())->Words.ReplaceSensitiveWords(sourceText);
        auto request = GuildController::Instance(GetEngine())->Translate(screens->services.texts.Culture(), text);
        const auto answer = co_await request;
        if (answer) asked.text = answer->Target;
        asked.isAsked = false;
        translate->SetInteractable(!translation->isAsked);
    }
    if (asked.text.empty()) {
        screens->services.wireframe.ShowMessage(screens->Say("translate_error"));
    } else {
        asked.Show(true);
    }
}

void GuildChatEmoticonItemView::SetView(const UIViewControllerFactory& screens, const Guild::GuildChatData& entry,
                                        ShowProfile newShowProfile) {
    GuildChatBaseView::SetView(screens, entry, std::move(newShowProfile));
    const auto sprite =
        ServiceOf<UIEmojiAssetsFactory>(GetEngine()).GetEmojiSprite(Chat::ChatController::GetEmoticonName(entry.Chat));
    emoji->SetSprite(sprite);
    emoji->SetAlpha(sprite ? 1.0f : 0.0f);
}

void GuildChatNoticeItemView::SetView(const UIViewControllerFactory& screens, const Guild::GuildChatNoticeData& entry) {
    const auto keyOf = [](Guild::ChatMessageType type) {
        using enum Guild::ChatMessageType;
        switch (type) {
            case LEAVE:
            case KICKED_FROM_GROUP: return "chat_notice_leave_guild";
            case BAN: return "chat_notice_banned";
            case JOIN_REJECT: return "chat_notice_rejected";
            default: return "chat_notice_join_guild";
        }
    };
    message->SetText(screens.Say(keyOf(entry.NoticeType), {SanitizeUserText(GetEngine(), entry.Sender)}));
}

void GuildChatJoinItemView::OnCreated() {
    accepting = accept->onClick.Add([this] { StartRoutine(Answer(true)); });
    rejecting = reject->onClick.Add([this] { StartRoutine(Answer(false)); });
}

void GuildChatJoinItemView::SetView(std::shared_ptr<Guild::GuildChatJoinRequestData> newEntry) {
    entry = std::move(newEntry);
    sender->SetText(SanitizeUserText(GetEngine(), entry->Sender));
    ServiceOf<PeopleArt>(GetEngine()).ShowFace(*avatar, entry->ProfileImage);
    ShowButtons();
}

void GuildChatJoinItemView::ShowButtons() {
    for (const auto& button : {accept, reject}) button->SetInteractable(!entry->IsAnswered);
}

Task<> GuildChatJoinItemView::Answer(bool isWelcome) {
    GuildController& guild = *GuildController::Instance(GetEngine());
    const auto asked = entry;  // keep this request, because the row might show another one after co_await
    {
        const Platform::Marked answering(asked->IsAnswered);
        ShowButtons();
        auto answer = isWelcome
                          ? guild.ReqAcceptJoinUser(asked->SenderUID, asked->SenderPublicId, asked->NotificationId)
                          : guild.ReqRejectJoinUser(guild.GuildId(), guild.Uid(), asked->SenderUID,
                                                    asked->SenderPublicId, asked->NotificationId);
        const bool isDone = co_await answer;
        if (isDone) {
            guild.RemoveJoinReq(asked->SenderUID);
        } else {  // answering failed, perhaps because the other player has withdrawn the request
            co_await Chat::ChatController::Instance(GetEngine())->CheckNotifications();
        }
    }
    // Refresh the whole list, because another row might show this request now.
    Chat::ChatController::Instance(GetEngine())->NotifyRefreshChat(true);
}

void GuildChatEnergyItemView::SetView(const Guild::GuildChatEnergyData& entry) {
    constexpr int32_t Most = GuildChatReqEnergyItemView::MAX_HELP;
    sender->SetText(SanitizeUserText(GetEngine(), entry.Sender));
    helpCount->SetText(std::to_string(entry.HelpCnt) + "/" + std::to_string(Most));
    helpSlider->SetValue(static_cast<float>(entry.HelpCnt) / static_cast<float>(Most));
    const auto rank = GuildController::Instance(GetEngine())->FindMemberType(entry.SenderUID);
    leaderMark->Object().SetActive(rank == Guild::GuildMemberType::Leader);
    subLeaderMark->Object().SetActive(rank == Guild::GuildMemberType::SubLeader);
    ServiceOf<PeopleArt>(GetEngine()).ShowFace(*avatar, entry.ProfileImage);
}

void GuildChatReqEnergyItemView::OnCreated() {
    helping = help->onClick.Add([this] { StartRoutine(OnHelp()); });
}

void GuildChatReqEnergyItemView::SetView(std::shared_ptr<Guild::GuildChatEnergyData> newEntry) {
    entry = std::move(newEntry);
    GuildChatEnergyItemView::SetView(*entry);
    ShowAbleHelp();
}

void GuildChatReqEnergyItemView::ShowAbleHelp() {
    const bool isAble = entry->MayHelp();
    help->Object().SetActive(isAble);
    disabledHelp->SetActive(!isAble);
}

// Helps the member who asked for racket strings. If the player has already helped, the back-end refuses, and the button
// stays disabled.
Task<> GuildChatReqEnergyItemView::OnHelp() {
    GuildController& guild = *GuildController::Instance(GetEngine());
    const auto asked = entry;  // keep this request, because the row might show another one after co_await
    if (!std::exchange(asked->AbleHelp, false)) co_return;
    ShowAbleHelp();
    auto request = guild.SendGuildHelp(asked->RequestMessageKey);
    const bool hasHelped = co_await request;
    if (!hasHelped) co_return;
    const Guild::HelpVerifyor message(guild.Uid(), asked->SenderUID, asked->RequestMessageKey);
    co_await Chat::ChatController::Instance(GetEngine())
        ->SendCustomMessage(Guild::ChatMessageType::HELP_ENERGY, message);
}

}  // namespace Marrowvale
