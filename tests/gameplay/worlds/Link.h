#pragma once

#include <functional>
#include <map>

#include "platform/random/SeededRandom.h"

namespace Gameplay {

// How a connection behaves, in seconds. What is lost is sent again, as the transport does, and so comes later.
struct LinkSettings {
    float delay = 0.0f;  // one way
    float jitter = 0.0f;
    float loss = 0.0f;  // share of the packets
    bool reorders = false;
};

// One direction of a connection.
class Link {
public:
    Link(const LinkSettings& settings, int32_t seed) : settings(settings), random(seed) {}

    // What is sent at one moment goes in one packet.
    void Send(double now, std::function<void()> deliver) {
        if (isCut) return;
        if (now != sent) {
            const double last = arrival;
            arrival = now + settings.delay + settings.jitter * (2 * random.NextDouble() - 1);
            while (random.NextDouble() < settings.loss) arrival += 0.05 + settings.delay;
            if (!settings.reorders) arrival = std::max(arrival, last);
            sent = now;
        }
        onTheWay.emplace(arrival, std::move(deliver));
    }
    void Deliver(double now) {
        while (!onTheWay.empty() && onTheWay.begin()->first <= now) {
            const auto deliver = std::move(onTheWay.extract(onTheWay.begin()).mapped());
            deliver();
        }
    }

    // Everything on the way is lost for good, and so is what is sent until the connection stands again.
    void Cut() {
        onTheWay.clear();
        isCut = true;
    }
    void Mend() { isCut = false; }

private:
    LinkSettings settings;
    Platform::SeededRandom random;
    bool isCut = false;
    double sent = -1.0;
    double arrival = 0.0;
    std::multimap<double, std::function<void()>> onTheWay;
};

}  // namespace Gameplay
