#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// The base class of behaviours that use their object's rectangle. Derived classes that override OnPlaced, OnEnabled or
// OnDisabled must call the base version first.
class UiBehaviour : public Behaviour {
public:
    RectTransform& GetRect() const { return *rect; }

    void OnPlaced() override;
    void OnEnabled() override { rect->Add(*this); }
    void OnDisabled() override { rect->Remove(*this); }

    // Called when the rectangle's size or pivot has changed. If that happens while the behaviour is disabled, the call
    // follows when it's enabled again.
    virtual void OnResized() {}

private:
    friend class RectTransform;

    RectTransform* rect = nullptr;
    std::optional<Rect> lastSeen;  // the rectangle when this behaviour was last disabled
};

}  // namespace Platform
