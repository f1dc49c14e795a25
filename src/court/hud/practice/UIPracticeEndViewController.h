#pragma once

#include "core/util/Localization.h"
#include "court/hud/practice/TargetLevelCounts.h"
#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

class UIPracticeEndView final : public Marrowvale::UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title, homeText;
    Platform::Ref<TargetLevelCounts> levels;
    Platform::Ref<Platform::Button> home;

    FIELDS_AFTER(CanvasView, title, homeText, levels, home)
};

// The screen with the result of a time trial.
class UIPracticeEndViewController final : public Marrowvale::UI::ViewControllerImplementation<UIPracticeEndView> {
public:
    UIPracticeEndViewController(UIPracticeEndView& view, const Marrowvale::Localization& texts,
                                std::function<void()> onHome)
        : ViewControllerImplementation(view) {
        view.title->SetText(texts.GetLocalizedString("practice_time_up"));
        view.homeText->SetText(texts.GetLocalizedString("practice_home"));
        Subscribe(view.home->onClick, std::move(onHome));
    }

    void SetupCounts(const std::vector<int32_t>& counts) { TView().levels->Show(counts, "-"); }
};
