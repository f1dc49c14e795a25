#pragma once

#include <boost/json/fwd.hpp>

namespace Metagame {

// Fills in what the file of the cards says only once: a card takes the file's prices of the upgrades unless it has its
// own, and its strengths lie on a line where only those of its first and last level are written.
void FillInLevels(boost::json::object& items);

}  // namespace Metagame
