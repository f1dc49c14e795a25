#pragma once

#include <boost/json/fwd.hpp>

namespace Metagame {

// Fills in missing data of the cards in Items.json. Cards without their own upgrade prices get the prices that are
// defined for the whole file. If a card has attributes only for its first and last level, the levels between them are
// interpolated.
void FillInLevels(boost::json::object& items);

}  // namespace Metagame
