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

// All that the game tells of how people play it: an operation for each event. Who needs no more than one kind
// of them takes its interface. An operation that an implementation leaves out does nothing.
class IAppAnalytics : public IMatchAnalytics,
                      public IMatchmakingAnalytics,
                      public ITutorialAnalytics,
                      public IProgressAnalytics,
                      public IRewardAnalytics,
                      public IShopAnalytics,
                      public IEventAnalytics,
                      public ISessionAnalytics {};

// For match servers, replays, development scenes and tests: nobody wants to know.
class NullAppAnalytics : public IAppAnalytics {};

}  // namespace Analytics
