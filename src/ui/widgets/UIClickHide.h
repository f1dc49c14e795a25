#pragma once

#include "stage/ui/layout/UiBehaviour.h"

// Whether the pointer hits an object or something below it, be it behind others.
bool IsPointerOver(const Platform::SceneObject& object);

// Hides its object, such as an open panel, when a player touches anything else.
class UIClickHide final : public Platform::UiBehaviour {
public:
    void OnFrame() override;
};
