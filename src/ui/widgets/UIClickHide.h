#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

// Returns whether the pointer is over an object or its children, even if something else covers them there.
bool IsPointerOver(const Platform::SceneObject& object);

// Hides its own object, such as an open panel, when the player touches anything outside it.
class UIClickHide final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> opener;  // button that opens the object; touching it doesn't hide it

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("opener", self.opener, Platform::MayBeMissing);
    }
};
