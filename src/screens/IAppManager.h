#pragma once

namespace Marrowvale {

// The interface through which screens control the application.
class IAppManager {
public:
    virtual ~IAppManager() = default;
    // Closes all screens and connections and starts the game again. The restart is deferred until the caller has
    // returned, because the caller might belong to one of the closed screens.
    virtual void RestartGame(bool clearScenePool) = 0;
};

}  // namespace Marrowvale
