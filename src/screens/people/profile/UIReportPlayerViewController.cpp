#include "screens/people/profile/UIReportPlayerViewController.h"

#include "core/util/InputUtil.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace InputUtil = Utils::InputUtil;

void UIReportPlayerView::OnCreated() {
    CanvasView::OnCreated();
    typing = contentInputField->onChanged.Add([this](const std::string& value) { OnValueChanged(value); });
    confirmButton->SetInteractable(false);
}

void UIReportPlayerView::OnValueChanged(const std::string& value) {
    const std::string clean = InputUtil::TruncateAfterMaxSize(InputUtil::RemoveInvalidCharacters(value), MaxNameLength);
    if (clean != value) return contentInputField->SetText(clean);
    confirmButton->SetInteractable(InputUtil::HasValidLength(clean, MinNameLength, MaxNameLength));
}

UIReportPlayerViewController::UIReportPlayerViewController(UIReportPlayerView& view, UIViewControllerFactory& screens,
                                                           const ReportPlayerRequest& request)
    : PopupViewController(view),
      screens(screens),
      publicId(request.publicId),
      support(screens.services.clients.CreateMetagameSupportClient()) {
    Subscribe(view.confirmButton->onClick, [this] { SaveReport(TView().contentInputField->GetText()); });
    Subscribe(view.cancelButton->onClick, [this] { Leave(); });
    Subscribe(view.contentInputField->onSubmitted, [&view](const std::string&) { view.confirmButton->Click(); });
}

void UIReportPlayerViewController::SaveReport(const std::string& content) {
    TView().confirmButton->SetInteractable(false);
    const auto thank = [this](const auto&) {
        screens.services.wireframe.ShowMessage(screens.Say("report_player_sent"));
        LeaveNow();
    };
    const auto tryAgain = [this](const auto&...) { TView().confirmButton->SetInteractable(true); };
    support->SaveReport(publicId, "player", content, Platform::WhileAlive(this, thank),
                        Platform::WhileAlive(this, tryAgain));
}

}  // namespace Marrowvale
