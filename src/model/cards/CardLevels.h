#pragma once

#include <boost/json/fwd.hpp>

namespace Metagame {

// Completes the cards of Items.json. A card without upgrade prices of its own gets those of the whole file. If a card
// has physics only for its first and last level, those in between are interpolated.
void FillInLevels(boost::json::object& items);

}  // namespace Metagame
