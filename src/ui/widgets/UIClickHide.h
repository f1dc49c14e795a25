#pragma once

#include "stage/ui/layout/UiBehaviour.h"
#include "stage/ui/templates/FieldReader.h"

// Whether the pointer hits an object or something below it, be it behind others.
bool IsPointerOver(const Platform::SceneObject& object);

// Hides its object, such as an open panel, when a player touches anything else.
class UIClickHide final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> opener;  // which also closes it

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("opener", self.opener, Platform::MayBeMissing);
    }
};
