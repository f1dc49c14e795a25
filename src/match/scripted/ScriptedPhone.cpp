#include "match/scripted/ScriptedPhone.h"

namespace Gameplay {

ScriptedPhone::ScriptedPhone(const MatchServices& services, std::string playerId, int32_t seed,
                             IMatchStateClient& connection, const SwipingSkill& skill)
    : services(services),
      playerId(std::move(playerId)),
      connection(connection),
      player(services.engine.scenes.Create("Phone").Add<ScriptedSwiper>(seed, skill)) {}

ScriptedPhone::~ScriptedPhone() {
    // Destroy the world at once instead of at the end of the frame, because it uses the swiper's finger, which is
    // destroyed next.
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    player.Object().DestroyNow();
}

void ScriptedPhone::BuildWorld(const Metagame::MatchData& match, const GameRemoteConfig& remoteConfig) {
    const bool playsForA = match.P1->PlayerId == playerId;
    camera = std::make_unique<BaselineCamera>(playsForA ? HalfCourtSide::Negative : HalfCourtSide::Positive,
                                              player.finger.Size());
    MatchServices device = services;
    device.touchScreen = &player.finger;
    device.view = camera.get();
    const auto join = [this](MatchPresentation& presentation) {
        player.Join(presentation.contexts, *camera, presentation.belongings.assets->Config.SwipeTimeParameters);
    };
    world = MatchManager(device).CreateClientMatch(remoteConfig, match, connection, playerId, waitTimer, {join});
}

}  // namespace Gameplay
