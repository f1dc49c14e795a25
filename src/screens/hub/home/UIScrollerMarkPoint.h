#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// The dot of a page below pages of which one is on show.
class UIScrollerMarkPoint final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> lit, dark;

    void SetPointActiveState(bool isActive) {
        lit->SetActive(isActive);
        dark->SetActive(!isActive);
    }

    FIELDS(lit, dark)
};

}  // namespace Marrowvale
