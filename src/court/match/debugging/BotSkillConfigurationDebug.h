#pragma once

#include "model/bots/BotManager.h"
#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// For debugging: sets the skill of the bots in the online scene, and gives the player and the bot the same cards.
// Create this object in the persistent scene, so that it still exists when the online scene starts.
class BotSkillConfigurationDebug final : public Platform::Behaviour {
public:
    explicit BotSkillConfigurationDebug(BotSkillLevel skill) : BotSkill(skill) {}

    static void Create(Platform::Engine& engine, BotSkillLevel skill) {
        engine.scenes.Persistent().Create("BotSkill").Add<BotSkillConfigurationDebug>(skill);
    }

    const BotSkillLevel BotSkill;
};

}  // namespace Gameplay
