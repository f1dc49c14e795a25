#pragma once

#include "metagame/analytics/operations/IEventAnalytics.h"
#include "metagame/analytics/operations/IMatchAnalytics.h"
#include "metagame/analytics/operations/IMatchmakingAnalytics.h"
#include "metagame/analytics/operations/IProgressAnalytics.h"
#include "metagame/analytics/operations/IRewardAnalytics.h"
#include "metagame/analytics/operations/ISessionAnalytics.h"
#include "metagame/analytics/operations/IShopAnalytics.h"
#include "metagame/analytics/operations/ITutorialAnalytics.h"

namespace Analytics {

// Reports how people play the game. Each event has its own function, which does nothing by default. Code that reports
// only one group of events should use the interface of that group, such as IShopAnalytics.
class IAppAnalytics : public IMatchAnalytics,
                      public IMatchmakingAnalytics,
                      public ITutorialAnalytics,
                      public IProgressAnalytics,
                      public IRewardAnalytics,
                      public IShopAnalytics,
                      public IEventAnalytics,
                      public ISessionAnalytics {};

// Ignores all events. Used by match servers, replays, development scenes and tests.
class NullAppAnalytics : public IAppAnalytics {};

}  // namespace Analytics
