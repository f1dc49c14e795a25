#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// The base of behaviours that work with the rectangle of their object. A derived class that overrides one of these
// calls it first.
class UiBehaviour : public Behaviour {
public:
    RectTransform& GetRect() const { return *rect; }

    void OnPlaced() override;
    void OnEnabled() override { rect->Add(*this); }
    void OnDisabled() override { rect->Remove(*this); }

    // The rectangle has another size.
    virtual void OnResized() {}

private:
    RectTransform* rect = nullptr;
};

}  // namespace Platform
