#pragma once

#include "ui/views/ViewController.h"

namespace Marrowvale {

// A screen over the hub that the player sees to its end: neither a tap on a banner nor a link leads away from it.
class IUninterrupted {};

// Whether one of them is up, however many screens it lies above this one.
inline bool IsUninterrupted(const UI::ViewController& root) { return root.FindPresented<const IUninterrupted>(); }

}  // namespace Marrowvale
