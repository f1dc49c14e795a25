#pragma once

#include "app/scenes/DeviceServices.h"
#include "metagame/caches/CacheCollection.h"

namespace App {

// Whom a developer plays as where there is no back-end: he has the first card of each kind, and all tutorials behind
// him.
class DevelopmentPlayer {
public:
    // The device must outlive it. Match servers may ask for the token.
    DevelopmentPlayer(Platform::Engine& engine, const DeviceServices& device, const std::string& accessToken = {});
    DevelopmentPlayer(const DevelopmentPlayer&) = delete;

    static constexpr const char* PublicId = "development-player";

    const std::shared_ptr<Metagame::CacheCollection>& Caches() const { return caches; }

private:
    const Utils::SystemClockUtil clock;
    std::shared_ptr<Metagame::CacheCollection> caches;
};

}  // namespace App
