#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace App {

// Buttons that interrupt the connections of a match, so that developers can see how the match copes with that.
class ConnectionControls final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> loseClient, loseServer;  // simulate a bad network
    Platform::Ref<Platform::Button> disconnect, reconnect;

    FIELDS(loseClient, loseServer, disconnect, reconnect)
};

}  // namespace App
