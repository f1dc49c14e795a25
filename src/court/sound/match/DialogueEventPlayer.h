#pragma once

#include <string>
#include <vector>

#include "court/sound/match/GameplayVOAudioCollection.h"

namespace Audio {

// Meant for spoken comments by spectators. PlayGameState() does nothing, because there are no recordings yet.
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
