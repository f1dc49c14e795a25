#pragma once

#include "metagame/clients/account/SupportClient.h"
#include "platform/data/Fields.h"
#include "screens/people/PeopleScreens.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIReportPlayerView final : public UI::CanvasView {
public:
    static constexpr int MinNameLength = 3, MaxNameLength = 10;

    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::TextField> contentInputField;
    Platform::Ref<Platform::Button> confirmButton, cancelButton;

    void OnCreated() override;

    FIELDS_AFTER(CanvasView, transitionEnter, contentInputField, confirmButton, cancelButton)

private:
    void OnValueChanged(const std::string& value);

    Platform::Subscription typing;
};

// The popup in which the user reports another player. The report is a text of 3 to 10 characters.
class UIReportPlayerViewController final : public UI::PopupViewController<UIReportPlayerView> {
public:
    UIReportPlayerViewController(UIReportPlayerView& view, UIViewControllerFactory& screens,
                                 const ReportPlayerRequest& request);

private:
    void SaveReport(const std::string& content);

    UIViewControllerFactory& screens;
    const std::string publicId;
    const std::unique_ptr<Metagame::SupportClient> support;
};

}  // namespace Marrowvale
