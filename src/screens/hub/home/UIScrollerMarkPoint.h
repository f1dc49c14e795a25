#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/FieldReader.h"

namespace Marrowvale {

// One dot in the row of dots below a pager. Each dot stands for a page and is lit while that page is visible.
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
