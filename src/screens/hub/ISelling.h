#pragma once

namespace Marrowvale {

// Marks screens that show a price. The hub closes these screens when prices change, so that players never pay a price
// that they haven't seen.
class ISelling {};

}  // namespace Marrowvale
