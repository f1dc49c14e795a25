#pragma once

#include "platform/data/Fields.h"
#include "platform/loop/Event.h"
#include "screens/ScreenServices.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// What a string does, over the string that was tapped, until the next tap, or until that moves away.
class UIStringInfoView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> stringName;
    const Platform::ViewTemplate* attribute = nullptr;  // a UIMatchingAttribute

    // Nothing for other cards, and for an empty id.
    void Show(const ScreenServices& services, const std::string& stringId, const Platform::Behaviour& tapped);

    FIELDS(stringName, attribute)

private:
    std::vector<Platform::Ref<Platform::SceneObject>> rows;
    Platform::Subscription scrolling;
};

}  // namespace Marrowvale
