/*
 * Switches between two sets of court lines, one for rallies and one for official reviews.
 */
#pragma once

#include "court/presentation/surroundings/ICourtLinesVisual.h"
#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

class CourtLinesVisualController final : public Platform::Behaviour, public ICourtLinesVisual {
public:
    Platform::Ref<Platform::SceneObject> officialReviewCourtLines, rallyCourtLines;

    void SetGameplayVisual() override { Show(false); }
    void SetOfficialReviewVisual() override { Show(true); }

    FIELDS(officialReviewCourtLines, rallyCourtLines)

private:
    // Sets both objects on each call, so that exactly one set is active afterwards, whatever was
    // shown before. Both references must be set.
    void Show(bool review) {
        officialReviewCourtLines->SetActive(review);
        rallyCourtLines->SetActive(!review);
    }
};

}  // namespace Gameplay
