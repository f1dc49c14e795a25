#pragma once

#include "stage/ui/layout/LayoutGroup.h"

// Arranges its children in a column and scales all of them by the same factor, so that the widest child fills the
// column's width.
class UIFlexVerticalLayoutGroup final : public Platform::LayoutGroup {
public:
    void SetLayout(Platform::Axis axis) override;

protected:
    void Measure(Platform::Axis axis) override;

private:
    float Scale() const;
};
