#pragma once

#include "stage/animation/IAnimated.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Settings that apply to its object and all descendants.
class CanvasGroup final : public UiBehaviour, public IAnimated {
public:
    float alpha = 1.0f;
    bool interactable = true;     // whether buttons and other widgets react
    bool blocksPointer = true;    // whether these graphics can be touched
    bool ignoresParents = false;  // ignores the groups of ancestors

    bool SetAnimated(std::string_view property, float value) override {
        if (property != "alpha") return false;
        alpha = value;
        return true;
    }
};

}  // namespace Platform
