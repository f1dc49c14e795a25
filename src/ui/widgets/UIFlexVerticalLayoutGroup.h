#pragma once

#include "stage/ui/layout/LayoutGroup.h"

// A column that gives its children their own sizes, then scales all of them by the same factor. The widest child fills
// the column.
class UIFlexVerticalLayoutGroup final : public Platform::LayoutGroup {
public:
    void SetLayout(Platform::Axis axis) override;

protected:
    void Measure(Platform::Axis axis) override;

private:
    float Scale() const;
};
