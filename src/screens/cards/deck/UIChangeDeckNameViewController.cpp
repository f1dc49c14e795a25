#include "screens/cards/deck/UIChangeDeckNameViewController.h"

#include "core/util/InputUtil.h"
#include "metagame/clients/ClientFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;
namespace InputUtil = Utils::InputUtil;

UIChangeDeckNameViewController::UIChangeDeckNameViewController(UIChangeDeckNameView& view,
                                                               UIViewControllerFactory& screens,
                                                               const ChangeDeckNameRequest& request)
    : PopupViewController(view),
      screens(screens),
      request(request),
      player(screens.services.clients.CreateMetagamePlayerClient()) {
    view.description->SetText(screens.Say("change_name_description",
                                          {std::to_string(view.MinNameLength), std::to_string(view.MaxNameLength)}));
    Subscribe(view.nameInputField->onChanged, [this](const std::string& value) { OnValueChanged(value); });
    Subscribe(view.confirmButton->onClick, [this] {
        if (IsReady()) ChangeName(TView().nameInputField->GetText());
    });
    Subscribe(view.cancelButton->onClick, [this] { Leave(); });
    Subscribe(view.nameInputField->onSubmitted, [&view](const std::string&) { view.confirmButton->Click(); });
    view.nameInputField->SetText(request.shownName);
}

// Activates the text field when the popup has opened, so that the player can type at once.
void UIChangeDeckNameViewController::Present() {
    TView().transitionEnter->Play(0.0, WhileAlive(this, [this] { TView().nameInputField->Activate(); }));
}

void UIChangeDeckNameViewController::OnValueChanged(const std::string& value) {
    auto& view = TView();
    const std::string clean =
        InputUtil::TruncateAfterMaxSize(InputUtil::RemoveInvalidCharacters(value), view.MaxNameLength);
    if (clean != value) view.nameInputField->SetText(clean);
    view.confirmButton->SetInteractable(InputUtil::HasValidLength(clean, view.MinNameLength, view.MaxNameLength));
}

void UIChangeDeckNameViewController::ChangeName(const std::string& name) {
    if (name == request.shownName) return Leave();
    TView().confirmButton->SetInteractable(false);
    const auto refuse = [this] {
        screens.services.wireframe.ShowMessage(screens.Say("change_name_invalid"));
        TView().confirmButton->SetInteractable(true);
    };
    player->ChangeDeckName(request.deck, name, WhileAlive(this, [this] { LeaveNow(); }), WhileAlive(this, refuse));
}

}  // namespace Marrowvale
