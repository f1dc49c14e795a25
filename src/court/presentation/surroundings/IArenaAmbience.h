#pragma once

namespace Platform {
class SceneObject;
}

namespace Audio {

// Plays the background sounds of an arena and its crowd. This is an interface because the implementation is in
// court/sound, which this library must not include.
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
