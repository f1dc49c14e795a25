#pragma once

#include "ui/views/ViewController.h"

namespace Marrowvale {

// Marks screens over the hub that the player must finish: banners and links can't take the player away from them.
class IUninterrupted {};

// Returns whether an IUninterrupted screen is open above this one, no matter how many screens are in between.
inline bool IsUninterrupted(const UI::ViewController& root) { return root.FindPresented<const IUninterrupted>(); }

}  // namespace Marrowvale
