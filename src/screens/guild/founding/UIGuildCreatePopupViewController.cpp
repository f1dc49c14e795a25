#include "screens/guild/founding/UIGuildCreatePopupViewController.h"

#include <algorithm>
#include <tuple>

#include "core/net/PitayaCodes.h"
#include "core/util/Ascii.h"
#include "core/util/InputUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/data/ParseNumber.h"
#include "screens/guild/GuildLogo.h"
#include "screens/shop/wallet/Payments.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Guild::GuildController;
using Platform::Task;
namespace InputUtil = Utils::InputUtil;

void UIGuildCreatePopupView::OnCreated() {
    CanvasView::OnCreated();
    toggling = openButton->onClick.Add([this] { SetUpOpen(!isOpen); });
    describing = descInputField->onChanged.Add([this](const std::string& typed) {
        descInputField->SetText(InputUtil::TruncateAfterMaxSize(typed, MaxDescLength));
    });
    minInputField->accepts = [](char32_t typed) { return typed >= '0' && typed <= '9'; };
}

void UIGuildCreatePopupView::Setup(const Metagame::GuildClient::Look& look) {
    nameInputField->SetText(look.name);
    descInputField->SetText(look.desc);
    minInputField->SetText(std::to_string(look.min));
    SetGuildLogo(look.logo);
    SetUpOpen(look.open);
}

std::string UIGuildCreatePopupView::Name() const { return std::string(Utils::Trimmed(nameInputField->GetText())); }

Metagame::GuildClient::Look UIGuildCreatePopupView::Look() const {
    const int32_t trophies = Platform::ParseNumber<int32_t>(minInputField->GetText()).value_or(0);
    return {Name(), descInputField->GetText(), guildLogoName, isOpen, std::clamp(trophies, 0, MostTrophies)};
}

// Shows a guild's logo. If the emblem or the colour is unknown, shows the default one instead.
void UIGuildCreatePopupView::SetGuildLogo(const std::string& name) {
    const auto [asset, color] = ServiceOf<PeopleArt>(GetEngine()).guildLogos.GetAsset(name);
    guildLogoName = Metagame::GuildLogosCollection::GetFullName(*asset, *color);
    ShowGuildLogo(*logoBg, *logo, guildLogoName);
}

void UIGuildCreatePopupView::SetUpOpen(bool value) {
    isOpen = value;
    openOnHolder->SetActive(isOpen);
    openOffHolder->SetActive(!isOpen);
}

void UIGuildCreatePopupView::UpdateConfirmButtons(bool isEnabled, bool isPaid) {
    confirmButton->Object().SetActive(!isPaid);
    paidConfirmButton->Object().SetActive(isPaid);
    for (const auto& button : {confirmButton, paidConfirmButton}) button->SetInteractable(isEnabled);
}

UIGuildCreatePopupViewController::UIGuildCreatePopupViewController(UIGuildCreatePopupView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const GuildCreateRequest& request)
    : PopupViewController(view), screens(screens), request(request), isNew(request.guild->GuildId.empty()) {
    const Metagame::GuildData& guild = *request.guild;
    if (!isNew) originalName = guild.Name;
    view.titleText->SetText(screens.Say(isNew ? "guild_create_title" : "guild_update_title"));
    view.confirmButtonText->SetText(screens.Say(isNew ? "guild_create_confirm" : "guild_update_confirm"));
    view.changeNameDescription->SetText(
        screens.Say("change_name_description", {std::to_string(UIGuildCreatePopupView::MinNameLength),
                                                std::to_string(UIGuildCreatePopupView::MaxNameLength)}));
    view.confirmGemsText->SetText(std::to_string(Cost()));
    view.Setup({guild.Name, guild.Desc, guild.Avatar, guild.Open, guild.Metadata.Min});
    Subscribe(view.nameInputField->onChanged, [this](const std::string& name) { OnNameValueChanged(name); });
    OnNameValueChanged(guild.Name);
    Subscribe(view.logoButton->onClick, [this] { ShowGuildLogoSelectView(); });
    Subscribe(view.confirmButton->onClick, [this] { OnConfirm(); });
    Subscribe(view.paidConfirmButton->onClick, [this] { OnConfirm(); });
    Subscribe(view.close->onClick, [this] { Leave(); });
    if (!isNew) return;
    GuildController& controller = *GuildController::Instance(GetEngine());
    Subscribe(controller.AccountLoaded, [this, &controller] {
        if (!controller.HasGuild()) return;
        hasChanged = true;
        LeaveNow();
    });
}

// Keeps the player's input for a new guild, because they might have to leave this popup to get gems.
void UIGuildCreatePopupViewController::Dismiss() {
    if (isNew) {
        const Look look = TView().Look();
        Metagame::GuildData& guild = *request.guild;
        std::tie(guild.Name, guild.Desc, guild.Avatar, guild.Open, guild.Metadata.Min) =
            std::tie(look.name, look.desc, look.logo, look.open, look.min);
    }
    if (request.onDismissed) request.onDismissed(hasChanged);
}

int32_t UIGuildCreatePopupViewController::Cost() const {
    return screens.services.configs.PacksConfig.GetNameChangeConfig().NameChangeCost;
}

void UIGuildCreatePopupViewController::OnNameValueChanged(const std::string& name) {
    constexpr int Least = UIGuildCreatePopupView::MinNameLength, Most = UIGuildCreatePopupView::MaxNameLength;
    const std::string shortened = InputUtil::TruncateAfterMaxSize(name, Most);
    if (shortened != name) return TView().nameInputField->SetText(shortened);
    const bool isEnabled = !isSending && InputUtil::HasValidLength(TView().Name(), Least, Most);
    TView().UpdateConfirmButtons(isEnabled, Cost() > 0 && (isNew || HasNewName()));
}

void UIGuildCreatePopupViewController::ShowGuildLogoSelectView() {
    PresentViewController(screens.Create(GuildLogoSelectRequest{
        TView().Look().logo,
        Platform::WhileAlive(this, [this](const std::string& logo) { TView().SetGuildLogo(logo); })}));
}

void UIGuildCreatePopupViewController::OnConfirm() {
    if (!IsReady() || isSending) return;
    Look look = TView().Look();
    const auto& words = Chat::ChatController::Instance(GetEngine())->Words;
    if (words.ContainsSensitiveWords(look.name)) return ShowMessage("change_name_invalid");
    if (words.ContainsSensitiveWords(look.desc)) return ShowMessage("change_desc_invalid");
    if (!isNew && !HasNewName()) look.name.clear();  // with an empty name, the back-end keeps the old one
    PayWithGems(screens, *this, request.wallet,
                {.cost = look.name.empty() ? 0 : Cost(),
                 .location = "createGuild",
                 .pay = [this, look] { TView().StartRoutine(Send(look)); },
                 .reason = "GemsPromotionForCreateGuild"});
}

// Sends the guild's data to the back-end. If this succeeds, the buttons stay disabled, so that the player can't pay
// twice.
Task<> UIGuildCreatePopupViewController::Send(Look look) {
    isSending = true;
    OnNameValueChanged(TView().nameInputField->GetText());
    auto answer = isNew ? CreateGuildAsync(look) : UpdateGuildAsync(look);
    hasChanged = co_await answer;
    if (hasChanged) {
        LeaveNow();
        co_return;
    }
    isSending = false;
    OnNameValueChanged(TView().nameInputField->GetText());
}

Task<bool> UIGuildCreatePopupViewController::CreateGuildAsync(Look look) {
    GuildController& controller = *GuildController::Instance(GetEngine());
    if (controller.HasGuild()) co_return Refuse(Server::PitayaCodes::CodeGuildInOther);
    const auto answer = co_await controller.CreateGuildAsync(look);
    if (!answer.reply) co_return Refuse(answer.code);
    const bool isHis = controller.IsPlayer(answer.reply->Data.CreatorId);
    ShowMessage(isHis ? "create_guild_success" : "guild_in_other");
    co_return true;
}

Task<bool> UIGuildCreatePopupViewController::UpdateGuildAsync(Look look) {
    GuildController& controller = *GuildController::Instance(GetEngine());
    if (!controller.HasGuild()) co_return Refuse("");
    const auto answer = co_await controller.UpdateGuildAsync(look);
    if (!answer.reply) co_return Refuse(answer.code);
    *request.guild = answer.reply->Data;
    co_return true;
}

// Tells the player why the guild couldn't be saved. If the connection was lost, shows no message, because the request
// might have succeeded. The player sees the result when the account is reloaded after the reconnect.
bool UIGuildCreatePopupViewController::Refuse(const std::string& code) const {
    if (screens.services.clients.Connection().IsDisconnected()) return false;
    namespace Codes = Server::PitayaCodes;
    ShowMessage(code == Codes::CodeGuildNameAlreadyExists ? "change_name_invalid"
                : code == Codes::CodeGuildInOther         ? "guild_in_other"
                                                          : "popup_title_error");
    return false;
}

void UIGuildCreatePopupViewController::ShowMessage(const std::string& key) const {
    screens.services.wireframe.ShowMessage(screens.Say(key));
}

}  // namespace Marrowvale
