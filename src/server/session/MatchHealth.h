#pragma once

#include <span>

#include "core/logging/Logger.h"
#include "net/replay/ReplayInput.h"
#include "net/session/IMatchServer.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Logs a warning if a rally came to a halt, or if a player forfeited after a long time without a stroke.
void LogMatchHealth(const LoggerInstance& log, std::span<const Gameplay::ReplayInput> inputs,
                    const Gameplay::ECSTimeoutsHealth& health, float fixedDeltaTime,
                    const Marrowvale::ServerDefines& settings);

}  // namespace Server
