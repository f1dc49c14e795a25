#pragma once

#include <optional>

#include "platform/scene/SceneObject.h"
#include "stage/ui/layout/RectTransform.h"

namespace Platform {

// The base class of behaviours that use the rectangle of their object. Subclasses that override OnPlaced, OnEnabled or
// OnDisabled must call the overridden function first.
class UiBehaviour : public Behaviour {
public:
    RectTransform& GetRect() const { return *rect; }

    void OnPlaced() override;
    void OnEnabled() override { rect->Add(*this); }
    void OnDisabled() override { rect->Remove(*this); }

    // Called when the size or the pivot of the rectangle has changed. If this happens while the behaviour is disabled,
    // the function is called when the behaviour is enabled again.
    virtual void OnResized() {}

private:
    friend class RectTransform;

    RectTransform* rect = nullptr;
    std::optional<Rect> lastSeen;  // the rectangle at the time when this behaviour was last disabled
};

}  // namespace Platform
