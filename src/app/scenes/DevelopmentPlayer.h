#pragma once

#include "app/scenes/DeviceServices.h"
#include "metagame/caches/CacheCollection.h"

namespace App {

// The player in development scenes, which have no back-end. This player owns the first card of each kind and has
// completed all tutorials.
class DevelopmentPlayer {
public:
    // `device` must outlive this object. `accessToken` is only needed for scenes with a match server.
    DevelopmentPlayer(Platform::Engine& engine, const DeviceServices& device, const std::string& accessToken = {});
    DevelopmentPlayer(const DevelopmentPlayer&) = delete;

    static constexpr const char* PublicId = "development-player";

    const std::shared_ptr<Metagame::CacheCollection>& Caches() const { return caches; }

private:
    const Utils::SystemClockUtil clock;
    std::shared_ptr<Metagame::CacheCollection> caches;
};

}  // namespace App
