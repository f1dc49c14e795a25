#pragma once

#include <cstdint>

namespace Metagame {

// The platforms whose accounts players can link to their game account.
enum class MetagameSyncProviderType : int32_t {
    MetagameSyncProviderNull = 0,
    MetagameSyncProviderGooglePlay = 2,
    MetagameSyncProviderGameCenter = 3,
};

}  // namespace Metagame
