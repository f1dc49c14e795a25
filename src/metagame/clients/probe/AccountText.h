#pragma once

#include <string>

#include "metagame/caches/CacheCollection.h"

namespace Metagame {

// Describes everything that the player owns and has achieved, as text. Used to check that the caches of a device that
// has been in use match what the back-end sends at the next start.
std::string DescribeAccount(const CacheCollection& caches);

}  // namespace Metagame
