#pragma once

namespace Metagame {

// The characters that the tutorial offers to new players. The back-end's configuration must allow them as first
// characters.
inline constexpr const char* FirstCharacters[] = {"character-alma", "character-bruno"};

}  // namespace Metagame
