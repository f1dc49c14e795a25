#pragma once

#include "ui/views/ViewController.h"

namespace Marrowvale {

// Marks screens that the player must finish before doing anything else. While such a screen is open over the hub,
// banners and links can't open other screens.
class IUninterrupted {};

// Returns whether an IUninterrupted screen is open anywhere above `root`.
inline bool IsUninterrupted(const UI::ViewController& root) { return root.FindPresented<const IUninterrupted>(); }

}  // namespace Marrowvale
