#include "match/scripted/ScriptedPhone.h"

#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"

namespace Gameplay {

ScriptedPhone::ScriptedPhone(const MatchServices& services, std::string playerId, int32_t seed,
                             IMatchStateClient& connection, const SwipingSkill& skill)
    : services(services),
      playerId(std::move(playerId)),
      connection(connection),
      phone(services.engine.scenes.Create("Phone")),
      player(phone.Add<ScriptedSwiper>(seed, skill)),
      gestures(phone.Add<GestureRecognizerController>(player.finger, services.engine.time)) {}

ScriptedPhone::~ScriptedPhone() {
    world.Destroy();
    phone.DestroyNow();
}

void ScriptedPhone::BuildWorld(const Metagame::MatchData& match) {
    const bool playsForA = match.P1->PlayerId == playerId;
    camera = std::make_unique<BaselineCamera>(playsForA ? HalfCourtSide::Negative : HalfCourtSide::Positive,
                                              player.finger.Size());
    const auto control = [this](MatchBelongings& belongings, Contexts& contexts, RowSystems& rows) {
        const GameConfig& config = belongings.assets->Config;
        rows.Add<ECSPlayerInputSystems>(PlayerControls{gestures, *camera, hosting}, config, contexts);
        player.Join(contexts, *camera, config.SwipeTimeParameters);
    };
    world = MatchManager(services).CreateClientMatch({}, match, connection, playerId, waitTimer, control).match;
}

}  // namespace Gameplay
