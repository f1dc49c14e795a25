#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "screens/ScreenServices.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A panel that describes a racket string. It appears above the card that was tapped. It closes when the player taps
// anywhere, or scrolls the list that contains the card.
class UIStringInfoView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> stringName;
    const Platform::ViewTemplate* attribute = nullptr;  // shows an attribute; must create a UIMatchingAttribute

    // Opens the panel above the tapped card, or closes it if it's already open for this card. Does nothing if
    // `stringId` isn't the id of a racket string.
    void Show(const ScreenServices& services, const std::string& stringId, const Platform::Behaviour& tapped);

    FIELDS(stringName, attribute)

private:
    std::vector<Platform::Ref<Platform::SceneObject>> rows;
    Platform::Subscription scrolling;
};

}  // namespace Marrowvale
