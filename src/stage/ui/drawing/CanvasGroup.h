#pragma once

#include "stage/animation/IAnimated.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Settings that apply to its object and all descendants.
class CanvasGroup final : public UiBehaviour, public IAnimated {
public:
    float alpha = 1.0f;
    bool interactable = true;     // if false, buttons and other widgets are disabled
    bool blocksPointer = true;    // if false, touches pass through the graphics
    bool ignoresParents = false;  // if true, the groups of ancestors have no effect here

    bool SetAnimated(std::string_view property, float value) override {
        if (property != "alpha") return false;
        alpha = value;
        return true;
    }
};

}  // namespace Platform
