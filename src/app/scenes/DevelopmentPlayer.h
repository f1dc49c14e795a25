#pragma once

#include "app/scenes/DeviceServices.h"
#include "metagame/caches/CacheCollection.h"

namespace App {

// The player in scenes without a back-end. Owns the first card of each kind, and has completed all tutorials.
class DevelopmentPlayer {
public:
    // The device must outlive this object. Match servers may ask for the access token.
    DevelopmentPlayer(Platform::Engine& engine, const DeviceServices& device, const std::string& accessToken = {});
    DevelopmentPlayer(const DevelopmentPlayer&) = delete;

    static constexpr const char* PublicId = "development-player";

    const std::shared_ptr<Metagame::CacheCollection>& Caches() const { return caches; }

private:
    const Utils::SystemClockUtil clock;
    std::shared_ptr<Metagame::CacheCollection> caches;
};

}  // namespace App
