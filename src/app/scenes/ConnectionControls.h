#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace App {

// Buttons with which a developer sees how a match bears with lost connections.
class ConnectionControls final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> loseClient, loseServer;  // as a bad network does
    Platform::Ref<Platform::Button> disconnect, reconnect;

    FIELDS(loseClient, loseServer, disconnect, reconnect)
};

}  // namespace App
