#pragma once

#include "platform/stage/ui/widgets/Button.h"

namespace App {

// Buttons with which a developer sees how a match bears with lost connections.
class ConnectionControls final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Button> loseClient, loseServer;  // as a bad network does
    Platform::Ref<Platform::Button> disconnect, reconnect;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("loseClient", self.loseClient);
        visit("loseServer", self.loseServer);
        visit("disconnect", self.disconnect);
        visit("reconnect", self.reconnect);
    }
};

}  // namespace App
