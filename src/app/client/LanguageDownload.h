#pragma once

#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// Downloads newer texts in the player's language and uses them at once. After a network error, tries again, up to
// `maxRetries` attempts in total. The arguments must outlive the task.
Platform::Task<> DownloadLocalization(LocalizationManager& texts, const RemoteAssetsClient& client,
                                      Analytics::ISessionAnalytics& analytics, int32_t maxRetries);

}  // namespace Marrowvale
