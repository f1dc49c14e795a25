#pragma once

#include "model/bots/BotManager.h"
#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// How well the bots of the online scene play, beside a player with the same cards. It outlives the scene that it is
// made in.
class BotSkillConfigurationDebug final : public Platform::Behaviour {
public:
    explicit BotSkillConfigurationDebug(BotSkillLevel skill) : BotSkill(skill) {}

    static void Create(Platform::Engine& engine, BotSkillLevel skill) {
        engine.scenes.Persistent().Create("BotSkill").Add<BotSkillConfigurationDebug>(skill);
    }

    const BotSkillLevel BotSkill;
};

}  // namespace Gameplay
