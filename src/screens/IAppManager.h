#pragma once

namespace Marrowvale {

// The interface through which screens control the application.
class IAppManager {
public:
    virtual ~IAppManager() = default;
    // Closes all screens and connections and starts the game again, after the caller has returned.
    virtual void RestartGame(bool clearScenePool) = 0;
};

}  // namespace Marrowvale
