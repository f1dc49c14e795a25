#pragma once

namespace Marrowvale {

// A screen that tells what something costs. The hub closes it when prices change, and nobody pays another one than he
// has read.
class ISelling {};

}  // namespace Marrowvale
