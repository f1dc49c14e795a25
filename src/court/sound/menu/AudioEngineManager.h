#pragma once

#include "core/tasks/Singleton.h"

namespace Audio {

// Turns sound effects and music on and off. Both are off until the player's settings have been applied.
class AudioEngineManager final : public Marrowvale::AutoCreateManager<AudioEngineManager> {
public:
    bool EnableSFX() const { return enableSFX; }
    void SetEnableSFX(bool value);
    bool EnableMusic() const { return enableMusic; }
    void SetEnableMusic(bool value);
    bool IsPlaylistControllerReady() const;

private:
    bool enableMusic = false;
    bool enableSFX = false;
};

}  // namespace Audio
