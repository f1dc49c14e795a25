#pragma once

namespace Marrowvale {

// A screen over the hub that the player sees to its end: a tap on a banner does not lead away from it.
class IUninterrupted {};

}  // namespace Marrowvale
