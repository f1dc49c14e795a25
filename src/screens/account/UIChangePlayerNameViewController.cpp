#include "screens/account/UIChangePlayerNameViewController.h"

#include "core/util/InputUtil.h"
#include "core/util/RandomChoice.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/account/UINameAsset.h"
#include "screens/shop/wallet/Payments.h"
#include "social/chat/ChatController.h"
#include "stage/Stage.h"
#include "ui/blur/UILastPicture.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;
namespace InputUtil = Utils::InputUtil;

void UIChangePlayerNameView::Setup(const std::string& playerName, const std::string& proposedName,
                                   int32_t hardCurrencyCost) {
    originalName = playerName;
    tutorialName = playerName.empty() ? proposedName : "";
    confirmGemsText->SetText(std::to_string(hardCurrencyCost));
    confirmButton->Object().SetActive(hardCurrencyCost == 0);
    paidConfirmButton->Object().SetActive(hardCurrencyCost > 0);
    typing = nameInputField->onChanged.Add([this](const std::string& value) { OnValueChanged(value); });
    const std::string& first = playerName.empty() ? tutorialName : playerName;
    nameInputField->SetText(first);
    OnValueChanged(first);
}

// Clears the proposed name when the player starts to edit it, and restores it if the text field is left empty.
void UIChangePlayerNameView::OnFrame() {
    const bool wasWriting = std::exchange(isWriting, nameInputField->IsFocused());
    if (tutorialName.empty() || isWriting == wasWriting) return;
    if (isWriting && Name() == tutorialName) nameInputField->SetText("");
    if (!isWriting && Name().empty()) nameInputField->SetText(tutorialName);
}

void UIChangePlayerNameView::OnValueChanged(const std::string& value) {
    const std::string clean = InputUtil::TruncateAfterMaxSize(InputUtil::RemoveInvalidCharacters(value), MaxNameLength);
    if (clean != nameInputField->GetText()) nameInputField->SetText(clean);
    UpdateConfirmButtons(InputUtil::HasValidLength(clean, MinNameLength, MaxNameLength) && clean != originalName);
}

void UIChangePlayerNameView::UpdateConfirmButtons(bool isEnabled) {
    for (const auto& button : {confirmButton, paidConfirmButton}) button->SetInteractable(isEnabled);
}

UIChangePlayerNameViewController::UIChangePlayerNameViewController(UIChangePlayerNameView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const ChangePlayerNameRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      request(request),
      player(screens.services.clients.CreateMetagamePlayerClient()) {
    const auto& packs = screens.services.configs.PacksConfig.GetNameChangeConfig();
    const int32_t freeLeft = packs.FreeNameChangeCount - screens.services.caches.PlayerCache.NameChangeCount();
    view.subtitle->SetText(screens.Say(freeLeft == 1 ? "change_name_last_free" : "change_name_subtitle"));
    view.description->SetText(
        screens.Say("change_name_description", {std::to_string(UIChangePlayerNameView::MinNameLength),
                                                std::to_string(UIChangePlayerNameView::MaxNameLength)}));
    view.cancelButton->Object().SetActive(!request.mustChoose);
    const auto names = Platform::Stage::Of(GetEngine())->assets.ReadData<UINameAsset>("PlayerNames.json");
    view.Setup(SelectName(), Utils::RandomItem(GetEngine().random, names.EnglishName).value_or(""), Cost());
    Subscribe(view.cancelButton->onClick, [this] { Back(); });
    Subscribe(view.confirmButton->onClick, [this] { Confirm(); });
    Subscribe(view.paidConfirmButton->onClick, [this] { Confirm(); });
    // Let the Enter key click confirmButton. If the change costs gems, this button is hidden and ignores the click, so
    // that the player can't spend gems by accident.
    Subscribe(view.nameInputField->onSubmitted, [&view](const std::string&) { view.confirmButton->Click(); });
}

std::string UIChangePlayerNameViewController::SelectName() const {
    using enum Metagame::MetagameSyncProviderType;
    const auto& cache = screens.services.caches.PlayerCache;
    if (cache.HasSetName()) return cache.Name();
    const auto platforms = screens.services.clients.CreateMetagameSyncClient();
    for (const auto type : {MetagameSyncProviderGameCenter, MetagameSyncProviderGooglePlay}) {
        const auto& platform = platforms->Get(type);
        if (platform.IsEnabled() && platform.IsLogged()) return platform.GetUserName();
    }
    return cache.Name().find("guest") == std::string::npos ? cache.Name() : "";
}

int32_t UIChangePlayerNameViewController::Cost() const {
    const auto& packs = screens.services.configs.PacksConfig.GetNameChangeConfig();
    const bool isFree = screens.services.caches.PlayerCache.NameChangeCount() < packs.FreeNameChangeCount;
    return isFree ? 0 : packs.NameChangeCost;
}

void UIChangePlayerNameViewController::Confirm() {
    PayWithGems(screens, *this, request.wallet,
                {.cost = Cost(),
                 .location = "changeName",
                 .pay = [this] { ChangeName(TView().Name()); },
                 .reason = "GemsPromotionForChangeName"});
}

void UIChangePlayerNameViewController::ChangeName(const std::string& name) {
    const auto refuse = [this] {
        screens.services.wireframe.ShowMessage(screens.Say("change_name_invalid"));
        TView().UpdateConfirmButtons(true);
    };
    if (name == screens.services.caches.PlayerCache.Name()) return ClosePopUp();
    if (Chat::ChatController::Instance(GetEngine())->Words.ContainsSensitiveWords(name)) return refuse();
    TView().UpdateConfirmButtons(false);
    const auto accept = [this, name] {
        if (request.mustChoose) screens.services.analytics.TutorialChangeName(name);
        ClosePopUp();
    };
    player->ChangePlayerName(name, true, WhileAlive(this, accept), WhileAlive(this, refuse));
}

void UIChangePlayerNameViewController::Back() {
    if (!request.mustChoose) ClosePopUp();
}

void UIChangePlayerNameViewController::ClosePopUp() {
    if (request.mustChoose) {
        // A new player goes to the tutorial next. Keep the last frame on the screen until the tutorial's court is
        // ready.
        UI::UILastPicture::Keep(GetEngine());
        return Close();
    }
    TView().transitionEnter->PlayReverse(0.0, WhileAlive(this, [this] { Close(); }));
}

void UIChangePlayerNameViewController::Dismiss() {
    if (request.onDismissed) request.onDismissed();
}

}  // namespace Marrowvale
