#pragma once

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// Downloads newer texts of the player's language, which are used at once. If the network fails, makes at most
// `maxRetries` attempts, and reports failures to the analytics. The arguments must outlive the task.
Platform::Task<> DownloadLocalization(LocalizationManager& texts, const RemoteAssetsClient& client,
                                      Analytics::ISessionAnalytics& analytics, int32_t maxRetries);

}  // namespace Marrowvale
