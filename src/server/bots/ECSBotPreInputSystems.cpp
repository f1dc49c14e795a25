#include "server/bots/ECSBotPreInputSystems.h"

#include "server/bots/BotMovementSystems.h"
#include "server/bots/BotTimedInputSystems.h"
#include "server/bots/ECSBotPreEmojiInputSystem.h"
#include "server/bots/ECSBotPreStrokeInputSystem.h"

namespace Gameplay {

ECSBotPreInputSystems::ECSBotPreInputSystems(const BotWorld& world) : Feature("Bot Pre Input Systems") {
    Add<ECSBotPreReceiveBallInputSystem>(world);
    Add<ECSBotPreStrokeInputSystem>(world);
    Add<ECSBotPreThrowInputSystem>(world);
    Add<ECSBotPreTimeToOpponentStrikelInputSystem>(world);
    Add<ECSBotWalkDecisionSystem>(world);
    Add<ECSBotPreMoveOnWalkSystem>(world);
    Add<ECSBotServeReceiveDecisionSystem>(world);
    Add<ECSBotPreMoveOnServeReceiveSystem>(world);
    Add<ECSBotPreNoStrokeInputSystem>(world);
    Add<ECSBotPreEmojiInputSystem>(world);
}

void AddBotSystems(const BotWorld& world, RowSystems& rows) { rows.Add<ECSBotPreInputSystems>(world); }

}  // namespace Gameplay
