#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace App {

// Buttons with which developers interrupt the connections of a match, to see how the game reacts.
class ConnectionControls final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> loseClient, loseServer;  // simulate short network failures
    Platform::Ref<Platform::Button> disconnect, reconnect;

    FIELDS(loseClient, loseServer, disconnect, reconnect)
};

}  // namespace App
