#pragma once

namespace Marrowvale {

// The application as its screens see it.
class IAppManager {
public:
    virtual ~IAppManager() = default;
    // Takes all screens and connections down and starts anew, once the caller has returned.
    virtual void RestartGame(bool clearScenePool) = 0;
};

}  // namespace Marrowvale
