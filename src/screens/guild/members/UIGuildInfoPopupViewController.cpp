#include "screens/guild/members/UIGuildInfoPopupViewController.h"

#include <algorithm>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/time/AppDateTime.h"
#include "core/util/Ascii.h"
#include "core/util/Localization.h"
#include "match/building/MatchServices.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "screens/guild/GuildLogo.h"
#include "screens/guild/SanitizeUserText.h"
#include "screens/guild/members/LastLeaveGuildTime.h"
#include "screens/guild/members/UIGuildInfoMemberViewCell.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/ShopTexts.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "ui/popup/UIGenericPopupViewController.h"
#include "ui/views/Ask.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Guild::GuildController;
using Metagame::GuildJoinStatus;
using Metagame::GuildMemberType;
using Platform::Task;

namespace {

constexpr float RowHeight = 132.0f, OpenRowHeight = 280.0f;

SharedGuild OwnGuild(const GuildController& controller) {
    const auto& known = controller.GuildInfo.Guild;
    const auto guild = std::make_shared<Metagame::GuildData>();
    if (known && known->GuildId == controller.GuildId()) *guild = *known;
    guild->GuildId = controller.GuildId();
    return guild;
}

}  // namespace

UIGuildInfoPopupViewController::UIGuildInfoPopupViewController(UIGuildInfoPopupView& view,
                                                               UIViewControllerFactory& screens,
                                                               const GuildInfoRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      guild(*GuildController::Instance(GetEngine())),
      info(request.guild ? request.guild : OwnGuild(guild)),
      onDismissed(request.onDismissed) {
    view.enhanceScroll->SetSource(*this);
    Subscribe(view.close->onClick, [this] { Leave(); });
    // Close the popup if the player leaves or joins this guild while the popup is open.
    if (IsOwn()) {
        Subscribe(guild.ForceRefreshAction, [this](const auto&) {
            if (!IsOwn()) LeaveNow();
        });
        // Hide the editing buttons if the player is no longer a leader.
        Subscribe(guild.GuildInfoArrived, [this] {
            if (guild.IsLeader(info->GuildId)) return;
            TView().editButton->Object().SetActive(false);
            TView().enhanceScroll->RefreshVisible();
        });
    } else {
        Subscribe(guild.AccountLoaded, [this] {
            if (IsOwn()) LeaveNow();
        });
    }
    Subscribe(view.editButton->onClick, [this] { EditGuild(); });
    Subscribe(view.revertButton->onClick, [this] { ShowDescription(false); });
    const auto leave = [this](Platform::Button& button, const char* question) {
        Confirm(question, ConsequencesOfLeaving(),
                [this, &button] { UI::RunRequest(TView(), button, LeaveGuildAsync()); });
    };
    Subscribe(view.leaveButton->onClick, [this, leave] { leave(*TView().leaveButton, "popup_leave_guild_title"); });
    Subscribe(view.unjoinButton->onClick, [this, leave] { leave(*TView().unjoinButton, "popup_take_back_title"); });
    taps.push_back(UI::Ask(view, *view.joinButton, [this] { return JoinGuildAsync(); }));
    taps.push_back(UI::Ask(view, *view.translateButton, [this] { return TranslateAsync(); }));
}

bool UIGuildInfoPopupViewController::IsOwn() const { return guild.HasGuild() && guild.GuildId() == info->GuildId; }

void UIGuildInfoPopupViewController::Present() {
    Setup();
    PopupViewController::Present();
}

void UIGuildInfoPopupViewController::Dismiss() {
    if (onDismissed) onDismissed();
    if (guild.NeedRefresh) guild.ForceRefresh();
}

void UIGuildInfoPopupViewController::Setup() {
    TView().editButton->Object().SetActive(false);
    newGuildDesc.clear();
    ShowGuild();
    TView().StartRoutine(ReqGuildInfo());
}

void UIGuildInfoPopupViewController::ShowGuild() {
    const UIGuildInfoPopupView& view = TView();
    view.guildName->SetText(SanitizeUserText(GetEngine(), info->Name));
    view.guildMembers->SetText(std::to_string(info->UserCount) + "/" + std::to_string(info->MaxCount));
    view.guildMin->SetText(GroupedNumber(info->Metadata.Min) + "+");
    view.openOnHolder->SetActive(info->Open);
    view.openOffHolder->SetActive(!info->Open);
    ShowGuildLogo(*view.guildLogoBg, *view.guildLogo, info->Avatar);
    ShowDescription(false);
    UpdateMode();
}

void UIGuildInfoPopupViewController::UpdateMode() {
    const bool hasAsked = info->JoinStatus == GuildJoinStatus::REQUEST;
    TView().leaveButton->Object().SetActive(IsOwn());
    TView().unjoinButton->Object().SetActive(!guild.HasGuild() && hasAsked);
    TView().joinButton->Object().SetActive(!guild.HasGuild() && !hasAsked && info->JoinStatus != GuildJoinStatus::BAN);
}

Task<> UIGuildInfoPopupViewController::ReqGuildInfo() {
    TView().loadingView->SetActive(members.empty());
    const bool isKnown = co_await guild.ReqGuildInfo(info->GuildId);
    TView().loadingView->SetActive(false);
    if (!isKnown) {
        Logger::LogError("ReqGuildInfo {Guild} failed.", info->GuildId);
        co_return;
    }
    if (const auto& fresh = guild.GetGuildInfo(info->GuildId).Guild; fresh && fresh->GuildId == info->GuildId) {
        *info = *fresh;
        ShowGuild();
    }
    ReloadData();
}

void UIGuildInfoPopupViewController::ReloadData() {
    members = guild.GetGuildInfo(info->GuildId).GuildMembers;
    openRow = -1;
    TView().enhanceScroll->ReloadInPlace();
    TView().editButton->Object().SetActive(guild.IsLeader(info->GuildId));
}

float UIGuildInfoPopupViewController::RowSize(const Platform::RowList&, int row) {
    return row == openRow ? RowHeight + (OpenRowHeight - RowHeight) * openness : RowHeight;
}

Platform::SceneObject& UIGuildInfoPopupViewController::RowView(Platform::RowList& list, int row) {
    const Member& member = members.at(static_cast<size_t>(row));
    Platform::SceneObject& view = list.Take(*TView().cellTemplate);
    auto& cell = *view.Get<UIGuildInfoMemberViewCell>();
    const bool isPlayer = guild.IsPlayer(member.Uid) || guild.IsPlayer(member.PublicId);
    cell.Setup(screens, member, isPlayer);
    UIGuildInfoMemberViewCell::Actions actions;
    actions.showProfile = WayToProfile(screens, *this, hub, member.PublicId);
    actions.open = actions.showProfile;
    if (guild.IsLeader(info->GuildId) && !isPlayer) {
        actions.open = [this, row] { OpenRow(row); };
        actions.kick = [this, member] {
            Confirm("popup_kick_member_title",
                    screens.Say("popup_kick_member_message", {SanitizeUserText(GetEngine(), member.Name)}),
                    [this, member] { ChangeMembers([this, member] { return KickMember(member); }); });
        };
        if (guild.FindMemberType({}, info->GuildId) == GuildMemberType::Leader) {
            if (member.MemberType == GuildMemberType::SubLeader) {
                actions.demote = [this, uid = member.Uid] {
                    ChangeMembers([this, uid] { return ChangeRank(guild.ReqDemoteMemeber(uid)); });
                };
            } else {
                actions.promote = [this, uid = member.Uid] {
                    ChangeMembers([this, uid] { return ChangeRank(guild.ReqPromoteMemeber(uid)); });
                };
            }
        }
    }
    cell.SetActions(std::move(actions), row == openRow, !isChangingMembers);
    return view;
}

void UIGuildInfoPopupViewController::OpenRow(int row) {
    constexpr float Seconds = 0.15f;
    openRow = row == openRow ? -1 : row;
    opening.Kill();
    opening = GetEngine().tweens.FromTo(0.0f, 1.0f, Seconds, [this](float now) {
        Platform::RowList& list = *TView().enhanceScroll;
        openness = now;
        list.ReloadInPlace();
        // Scroll down if the unfolding row would be cut off at the bottom of the list.
        if (openRow >= 0 && openRow >= list.LastVisible())
            list.JumpTo({.index = openRow, .listShare = 1.0f, .rowShare = 1.0f});
    });
    opening.SetObject(TView()).SetEase(Platform::Ease::OutCubic);
}

Task<> UIGuildInfoPopupViewController::JoinGuildAsync() {
    const bool isDone = co_await AskToJoin();
    if (isDone) LeaveNow();
}

// Sends a request to join the guild. Returns true if the popup can close.
Task<bool> UIGuildInfoPopupViewController::AskToJoin() {
    if (guild.HasGuild()) {
        ShowMessage("popup_title_error");
        co_return false;
    }
    const std::chrono::seconds pause(
        screens.services.match.configuration.RemoteConfiguration().JoinGuildWaitingSeconds);
    const TimeSpan left = LastLeaveGuildTime::Get(GetEngine()) + pause - AppDateTime::UtcNow(GetEngine());
    if (left > TimeSpan()) {
        ShowMessage("wait_and_try_again",
                    {Metagame::MetagameUtil::PrettyStringFromSeconds(left, screens.services.texts)});
        co_return false;
    }
    const auto answer = co_await guild.ReqJoinGuild(info->GuildId);
    if (answer.reply) {
        const bool isIn = answer.reply->Data.has_value();
        ShowMessage(isIn ? "guild_join_success" : "guild_requested");
        if (isIn) {
            guild.NeedRefresh = true;
        } else {
            info->JoinStatus = GuildJoinStatus::REQUEST;
        }
        co_return true;
    }
    // If the connection was lost, show no error, because the request might have succeeded. The player sees whether they
    // have joined when the account is reloaded after the reconnect.
    if (screens.services.clients.Connection().IsDisconnected()) co_return false;
    namespace Codes = Server::PitayaCodes;
    const bool isInOther = answer.code == Codes::CodeGuildInOther;
    ShowMessage(isInOther                                ? "guild_in_other"
                : answer.code == Codes::CodeGuildFull    ? "guild_full"
                : answer.code == Codes::CodeGuildLessMin ? "guild_less_min"
                                                         : "popup_title_error");
    if (isInOther) guild.ForceRefresh();
    co_return isInOther;
}

std::string UIGuildInfoPopupViewController::ConsequencesOfLeaving() const {
    const std::string pause = screens.Say("popup_leave_guild_message");
    if (!IsOwn() || guild.FindMemberType() != GuildMemberType::Leader) return pause;
    return screens.Say(guild.IsLastGuildMember() ? "popup_leave_guild_last" : "popup_leave_guild_leader") + " " + pause;
}

// Leaves the guild, or withdraws the player's request to join it.
Task<> UIGuildInfoPopupViewController::LeaveGuildAsync() {
    // First take the racket strings that other members have given, so that the player reads how many there are.
    const auto* own = IsOwn() ? guild.GetGuildMember() : nullptr;
    if (own && own->HelpedCount > 0) {
        const auto strings = co_await guild.ClaimGuildHelp(own->RequestMessageKey);
        if (strings) ShowMessage("guild_help_taken", {std::to_string(*strings)});
    }
    const bool isOut = co_await guild.ReqLeaveGuild(info->GuildId);
    if (!isOut) {
        ShowMessage("popup_title_error");
        // Reconnect to the guild's chat, because ReqLeaveGuild() has closed the connection, but the player is still in
        // the guild.
        auto& chat = *Chat::ChatController::Instance(GetEngine());
        if (guild.HasGuild()) chat.StartRoutine(chat.ReConnect(true, 0));
        co_return;
    }
    LastLeaveGuildTime::Set(GetEngine(), AppDateTime::UtcNow(GetEngine()));
    guild.NeedRefresh = true;
    LeaveNow();
}

void UIGuildInfoPopupViewController::EditGuild() {
    if (!guild.IsLeader(info->GuildId)) return ShowMessage("popup_title_error");
    const auto refresh = Platform::WhileAlive(this, [this](bool hasChanged) {
        if (!hasChanged) return;
        Setup();
        guild.ForceRefresh();
    });
    PresentViewController(screens.Create(GuildCreateRequest{hub.Wallet(), info, refresh}));
}

void UIGuildInfoPopupViewController::ShowDescription(bool isTranslated) {
    const bool hasAny = !Utils::Trimmed(info->Desc).empty();
    TView().guildDesc->SetText(SanitizeUserText(GetEngine(), isTranslated ? newGuildDesc : info->Desc));
    const bool isPossible = screens.services.match.configuration.RemoteConfiguration().EnableTranslation;
    TView().translateButton->Object().SetActive(hasAny && !isTranslated && isPossible);
    TView().revertButton->Object().SetActive(hasAny && isTranslated);
}

Task<> UIGuildInfoPopupViewController::TranslateAsync() {
    if (newGuildDesc.empty()) {
        const auto answer = co_await guild.Translate(screens.services.texts.Culture(), info->Desc);
        if (answer) newGuildDesc = answer->Target;
    }
    if (newGuildDesc.empty()) {
        ShowMessage("translate_error");
    } else {
        ShowDescription(true);
    }
}

Task<> UIGuildInfoPopupViewController::KickMember(Member member) {
    const bool isOut = co_await guild.ReqKickUser(member.Uid, member.PublicId);
    if (isOut) {
        guild.RemoveMemeber(member.Uid);
        info->UserCount = static_cast<int32_t>(guild.GuildMemberList().size());
        ShowGuild();
        ReloadData();
    } else {
        ShowMessage("popup_title_error");
    }
}

Task<> UIGuildInfoPopupViewController::ChangeRank(Task<bool> request) {
    const bool isDone = co_await request;
    if (!isDone) ShowMessage("popup_title_error");
    co_await ReqGuildInfo();
}

void UIGuildInfoPopupViewController::ChangeMembers(std::function<Task<>()> change) {
    const auto run = [](UIGuildInfoPopupViewController& self, std::function<Task<>()> change) -> Task<> {
        if (std::exchange(self.isChangingMembers, true)) co_return;
        self.TView().enhanceScroll->RefreshVisible();
        co_await change();
        self.isChangingMembers = false;
        self.TView().enhanceScroll->RefreshVisible();
    };
    TView().StartRoutine(run(*this, std::move(change)));
}

void UIGuildInfoPopupViewController::Confirm(const std::string& title, const std::string& message,
                                             std::function<void()> act) {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    const auto agree = [close, act = std::move(act)] {
        close();
        act();
    };
    using enum Audio::ButtonAudioType;
    popup.SetupTwoButtons({screens.Say(title), message},
                          {screens.Say("popup_button_cancel"), close, GenericPopupButtonStyle::Blue, Cancel},
                          {screens.Say("popup_button_ok"), agree, GenericPopupButtonStyle::Blue, Confirm},
                          {.action = close, .style = GenericPopupButtonStyle::Blue, .sound = Back});
    PresentViewController(popup);
}

void UIGuildInfoPopupViewController::ShowMessage(const std::string& key,
                                                 const std::vector<std::string>& arguments) const {
    screens.services.wireframe.ShowMessage(screens.Say(key, arguments));
}

}  // namespace Marrowvale
