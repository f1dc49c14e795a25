#pragma once

namespace Metagame {

// Between whom newcomers choose in every game. The back-end must let them.
inline constexpr const char* FirstCharacters[] = {"character-alma", "character-bruno"};

}  // namespace Metagame
