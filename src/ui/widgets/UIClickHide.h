#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

// Whether the pointer is over an object or its children. They may be covered by others.
bool IsPointerOver(const Platform::SceneObject& object);

// Hides its object, such as an open panel, when the player touches anything else.
class UIClickHide final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> opener;  // a button that opens and closes the object

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("opener", self.opener, Platform::MayBeMissing);
    }
};
