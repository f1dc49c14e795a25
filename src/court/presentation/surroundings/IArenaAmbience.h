#pragma once

namespace Platform {
class SceneObject;
}

namespace Audio {

// What an arena and its crowd sound like when nothing happens. The sounds' own room plays them.
class IArenaAmbience {
public:
    virtual ~IArenaAmbience() = default;
    virtual void PlayArenaAmbience(Platform::SceneObject& source) = 0;
    virtual void StopArenaAmbience(Platform::SceneObject* source) = 0;
    virtual void PlayCrowdLoops(Platform::SceneObject& source) = 0;
    virtual void StopCrowdLoops(Platform::SceneObject* source) = 0;
    virtual void ResetAllRTCP() = 0;
};

}  // namespace Audio
