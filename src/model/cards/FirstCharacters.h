#pragma once

namespace Metagame {

// The characters that new players can choose from in the tutorial. They must also be among the initialCharacters in the
// back-end's configuration.
inline constexpr const char* FirstCharacters[] = {"character-alma", "character-bruno"};

}  // namespace Metagame
