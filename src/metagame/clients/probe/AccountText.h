#pragma once

#include <string>

#include "metagame/caches/CacheCollection.h"

namespace Metagame {

// All that the player owns and has reached, as text: what a device knows after some play must read like what
// the back-end tells at the next start.
std::string DescribeAccount(const CacheCollection& caches);

}  // namespace Metagame
