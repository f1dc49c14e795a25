#pragma once

#include "core/tasks/Singleton.h"

namespace Audio {

// The player's switches for sound effects and music. Both are off until the player's settings have been applied.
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
