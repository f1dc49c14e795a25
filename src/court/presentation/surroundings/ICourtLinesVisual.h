#pragma once

namespace Gameplay {

// The lines of the court, which are highlighted during an official review.
class ICourtLinesVisual {
public:
    virtual ~ICourtLinesVisual() = default;
    virtual void SetGameplayVisual() = 0;
    virtual void SetOfficialReviewVisual() = 0;
};

}  // namespace Gameplay
