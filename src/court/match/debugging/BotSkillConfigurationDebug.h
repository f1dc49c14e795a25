#pragma once

#include "model/bots/BotManager.h"
#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Sets the skill of the bots in the online scene, whose opponents have the same cards. Created in the persistent scene,
// so that it outlives the current one.
class BotSkillConfigurationDebug final : public Platform::Behaviour {
public:
    explicit BotSkillConfigurationDebug(BotSkillLevel skill) : BotSkill(skill) {}

    static void Create(Platform::Engine& engine, BotSkillLevel skill) {
        engine.scenes.Persistent().Create("BotSkill").Add<BotSkillConfigurationDebug>(skill);
    }

    const BotSkillLevel BotSkill;
};

}  // namespace Gameplay
