#pragma once

#include "gameplay/hud/practice/TargetLevelCounts.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/RegularView.h"

// The time that is left of a time trial, the hits on each kind of target, and the way out.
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

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("time", self.time);
        visit("levels", self.levels);
        visit("exit", self.exit);
    }

private:
    Platform::Ref<Platform::Text> time;
    Platform::Ref<TargetLevelCounts> levels;
    Platform::Ref<Platform::Button> exit;
    Platform::Subscription exitClick;
};
