#pragma once

#include "core/tasks/Singleton.h"

namespace Audio {

// The player's two switches: effects and music. Both are off until his settings say otherwise.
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
