/*
 * Switches between two sets of court lines, one for an official review and one for the rally.
 */
#pragma once

#include "gameplay/presentation/surroundings/ICourtLinesVisual.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

class CourtLinesVisualController final : public Platform::Behaviour, public ICourtLinesVisual {
public:
    Platform::Ref<Platform::SceneObject> officialReviewCourtLines, rallyCourtLines;

    void SetGameplayVisual() override { Show(false); }
    void SetOfficialReviewVisual() override { Show(true); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("officialReviewCourtLines", self.officialReviewCourtLines);
        visit("rallyCourtLines", self.rallyCourtLines);
    }

private:
    // Both are set from one flag, so after each call exactly one set is switched on. Until the
    // first call they stay as the scene has them.
    void Show(bool review) {
        officialReviewCourtLines->SetActive(review);
        rallyCourtLines->SetActive(!review);
    }
};

}  // namespace Gameplay
