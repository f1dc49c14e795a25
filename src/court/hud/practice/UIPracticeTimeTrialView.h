#pragma once

#include "court/hud/practice/TargetLevelCounts.h"
#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/RegularView.h"

// Shows the time that is left in a time trial, and how many targets of each level the player has hit. Also has a button
// to leave.
class UIPracticeTimeTrialView final : public Marrowvale::UI::RegularView {
public:
    Platform::Event<> OnExitCallback;

    void SetupTime(float seconds);
    void SetupCount(const std::vector<int32_t>& counts) { levels->Show(counts); }
    void SetExitButtonEnabled(bool enabled) { exit->Object().SetActive(enabled); }
    void Dismiss() { Object().SetActive(false); }

    void OnStart() override {
        exitClick = exit->onClick.Add([this] { OnExitCallback(); });
    }

    FIELDS(time, levels, exit)

private:
    Platform::Ref<Platform::Text> time;
    Platform::Ref<TargetLevelCounts> levels;
    Platform::Ref<Platform::Button> exit;
    Platform::Subscription exitClick;
};
