#pragma once

#include <optional>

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

    // The rectangle has another size. Whoever was off meanwhile hears of it when he comes back.
    virtual void OnResized() {}

private:
    friend class RectTransform;

    RectTransform* rect = nullptr;
    std::optional<Rect> lastSeen;  // the rectangle when this was switched off
};

}  // namespace Platform
