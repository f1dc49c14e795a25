#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The ways to another player, on his row in a ranking. They go when the row moves away.
class UIProfileTooltipView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> dialog;
    Platform::Ref<Platform::Button> profileButton, playButton;

    // Without an action there is no profile to see yet, and no match to ask for.
    void Setup(bool canPlay, std::function<void()> play, std::function<void()> profile);
    // Opens on a row, or closes when it is open there. Tells whether it is open now.
    bool CellClicked(Platform::RectTransform& row);
    void Hide();

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(dialog, profileButton, playButton)

private:
    std::function<void()> profileCallback, playCallback;
    Platform::Subscription clicks[2];
    Platform::Ref<Platform::RectTransform> parent;  // the row
    Platform::Vector3 initialCellPosition;
};

}  // namespace Marrowvale
