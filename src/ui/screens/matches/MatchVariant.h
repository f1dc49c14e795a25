#pragma once

namespace Marrowvale {

// Against whom an online match is played: somebody of a tour, of a tournament, or a friend.
enum class MatchVariant { Tour, Tournament, Friends };

}  // namespace Marrowvale
