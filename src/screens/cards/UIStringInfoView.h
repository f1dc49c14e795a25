#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "screens/ScreenServices.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A panel that describes a racket string, above the tapped card. It closes when the player taps anywhere, or scrolls
// the list that contains the card.
class UIStringInfoView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> stringName;
    const Platform::ViewTemplate* attribute = nullptr;  // must create a UIMatchingAttribute

    // Opens the panel, or closes it if it's already open for this card. Does nothing if the id is empty or not that of
    // a string.
    void Show(const ScreenServices& services, const std::string& stringId, const Platform::Behaviour& tapped);

    FIELDS(stringName, attribute)

private:
    std::vector<Platform::Ref<Platform::SceneObject>> rows;
    Platform::Subscription scrolling;
};

}  // namespace Marrowvale
