#pragma once

#include "stage/animation/IAnimated.h"
#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

// Settings for its object and everything below it.
class CanvasGroup final : public UiBehaviour, public IAnimated {
public:
    float alpha = 1.0f;
    bool interactable = true;     // whether buttons and other widgets react
    bool blocksPointer = true;    // whether a pointer hits anything here
    bool ignoresParents = false;  // groups further up do not count here

    bool SetAnimated(std::string_view property, float value) override {
        if (property != "alpha") return false;
        alpha = value;
        return true;
    }
};

}  // namespace Platform
