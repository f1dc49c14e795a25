#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// The dot for one page in the row of dots below the pages. It's lit while its page is shown.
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
