#pragma once

namespace Metagame {

// The characters that new players can choose from in the tutorial. The back-end's configuration must allow them as
// first characters.
inline constexpr const char* FirstCharacters[] = {"character-alma", "character-bruno"};

}  // namespace Metagame
