#include "GameServer/bots/ECSBotPreInputSystems.h"

#include "GameServer/bots/BotMovementSystems.h"
#include "GameServer/bots/BotTimedInputSystems.h"
#include "GameServer/bots/ECSBotPreEmojiInputSystem.h"
#include "GameServer/bots/ECSBotPreStrokeInputSystem.h"

namespace Gameplay {

ECSBotPreInputSystems::ECSBotPreInputSystems(const BotWorld& world) : Feature("Bot Pre Input Systems") {
    Add<ECSBotPreReceiveBallInputSystem>(world);
    Add<ECSBotPreStrokeInputSystem>(world);
    Add<ECSBotPreThrowInputSystem>(world);
    Add<ECSBotPreTimeToOpponentStrikelInputSystem>(world);
    Add<ECSBotPreMoveOnWalkSystem>(world);
    Add<ECSBotPreMoveOnServeReceiveSystem>(world);
    Add<ECSBotPreNoStrokeInputSystem>(world);
    Add<ECSBotPreEmojiInputSystem>(world);
}

void AddBotSystems(const BotWorld& world, RowSystems& rows) {
    rows.Add<ECSBotAfterStrokeSystem>(world);
    rows.Add<ECSBotPreInputSystems>(world);
}

}  // namespace Gameplay
