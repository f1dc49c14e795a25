#pragma once

#include "stage/ui/layout/LayoutGroup.h"

// A column whose children are laid out at their own size and then scaled alike, so that the widest one fills the
// column.
class UIFlexVerticalLayoutGroup final : public Platform::LayoutGroup {
public:
    void SetLayout(Platform::Axis axis) override;

protected:
    void Measure(Platform::Axis axis) override;

private:
    float Scale() const;
};
