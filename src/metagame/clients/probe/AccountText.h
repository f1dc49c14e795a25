#pragma once

#include <string>

#include "metagame/caches/CacheCollection.h"

namespace Metagame {

// Describes everything that the player owns and has achieved. Tests compare this text before and after a restart, to
// check that the caches matched the data in the back-end.
std::string DescribeAccount(const CacheCollection& caches);

}  // namespace Metagame
