#pragma once

namespace Marrowvale {

// A screen over the hub that the player sees to its end: neither a tap on a banner nor a link leads away from it.
class IUninterrupted {};

}  // namespace Marrowvale
