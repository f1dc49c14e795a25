#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The button that selects one of the player's decks.
class UIDeckTabItem final : public Platform::UiBehaviour {
public:
    // The index starts at 0. The button shows the index plus 1.
    void Setup(int32_t index, std::function<void(int32_t index)> onClick);
    void SetSelected(bool selected);

    FIELDS(label)

private:
    Platform::Ref<Platform::Text> label;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
