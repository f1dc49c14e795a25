#pragma once

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// Fetches newer texts of the player's language, which count at once, and tells the analytics what went wrong. Without a
// network it tries again, so often in all. What it is given must outlive it.
Platform::Task<> DownloadLocalization(LocalizationManager& texts, const RemoteAssetsClient& client,
                                      Analytics::ISessionAnalytics& analytics, int32_t maxRetries);

}  // namespace Marrowvale
