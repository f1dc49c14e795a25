#pragma once

#include "core/bundles/LoadProgress.h"
#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"
#include "ui/widgets/LocalizedText.h"

// The loading screen, which covers everything while the program is busy. It shows the progress, a hint, and a button
// for writing an email to the support team.
class UILoadingView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Slider> loadingBar;
    Platform::Ref<Platform::Text> percentage, loadingMessage, progress, publicId, version;
    Platform::Ref<Platform::Button> support;
    float percentASecond = 150.0f;  // maximum speed of the progress bar

    void SetupLoadingMessage(const std::string& message);
    void SetupProgressMessage(const std::string& message) { progress->SetText(message); }
    void SetupPublicId(const std::string& id) { publicId->SetText(id); }
    void SetupLoadProgress(Marrowvale::UI::LoadProgressPointer value) { loadProgress = std::move(value); }
    void ShowSupportButton(bool shown) { support->Object().SetActive(shown); }

    void OnFrame() override;

    FIELDS_AFTER(CanvasView, loadingBar, percentage, loadingMessage, progress, publicId, version, support)

private:
    Marrowvale::UI::LoadProgressPointer loadProgress = std::make_shared<Marrowvale::UI::ZeroLoadProgress>("");
    float lastValue = 0.0f;  // the bar's current position, in percent
};

class UILoadingViewController final : public Marrowvale::UI::ViewControllerImplementation<UILoadingView> {
public:
    explicit UILoadingViewController(UILoadingView& view);

    void Present() override;
    void Dismiss() override { TView().StopRoutine(hints); }

private:
    Platform::Task<> ShowHints();
    void WriteToSupport() const;

    const Platform::Ref<LocalizedText> hint;  // updates the hint when translations have loaded
    Platform::RoutineHandle hints;
};
