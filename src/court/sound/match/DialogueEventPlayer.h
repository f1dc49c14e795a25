#pragma once

#include <string>
#include <vector>

#include "court/sound/match/GameplayVOAudioCollection.h"

namespace Audio {

// Will play the spectators' comments once there are recordings. Until then, PlayGameState() does nothing.
class DialogueEventPlayer {
public:
    explicit DialogueEventPlayer(const GameplayVOAudioCollection::Player& player) : player(player) {}

    void PlayGameState(Platform::SceneObject*, GameState, const std::vector<uint32_t>& /*events*/,
                       const std::vector<AudioEvent>& /*argumentPath*/) const {}

    static std::string printArray(const std::vector<uint32_t>& values) {
        std::string text;
        for (const uint32_t value : values) text += std::to_string(value) + ", ";
        return text;
    }

private:
    const GameplayVOAudioCollection::Player& player;
};

}  // namespace Audio
