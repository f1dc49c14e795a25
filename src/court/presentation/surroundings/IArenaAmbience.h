#pragma once

namespace Platform {
class SceneObject;
}

namespace Audio {

// The background sounds of an arena and its crowd. An interface, because this library may not include court/sound,
// which plays them.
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
