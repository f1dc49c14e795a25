#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "platform/scene/Behaviour.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A tooltip on another player's row in a ranking, with buttons for their profile and for a match. It disappears when
// the row moves.
class UIProfileTooltipView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> dialog;
    Platform::Ref<Platform::Button> profileButton, playButton;

    // If `profile` is null, the profile button is disabled. If `play` is null, the play button is hidden.
    void Setup(bool canPlay, std::function<void()> play, std::function<void()> profile);
    // Opens the tooltip on this row, or closes it if it's already open there. Returns true if the tooltip is open now.
    bool CellClicked(Platform::RectTransform& row);
    void Hide();

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(dialog, profileButton, playButton)

private:
    std::function<void()> profileCallback, playCallback;
    Platform::Subscription clicks[2];
    Platform::Ref<Platform::RectTransform> parent;  // the row that the tooltip is open on
    Platform::Vector3 initialCellPosition;
};

}  // namespace Marrowvale
