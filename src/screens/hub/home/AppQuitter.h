#pragma once

#include <memory>

namespace Platform {
class Engine;
}

namespace Marrowvale::AppQuitter {

// The interface for what the game does when the player quits.
class IAppQuitter {
public:
    virtual ~IAppQuitter() = default;
    virtual void Quit() = 0;
};

// Minimizes the game instead of ending it, so that the player can continue later at the same place. If this game also
// runs servers for other players, these players stay connected. If the desktop can't minimise windows, the game ends.
class Quitter {
public:
    explicit Quitter(Platform::Engine& engine);
    void Quit() { appQuitter->Quit(); }

private:
    const std::unique_ptr<IAppQuitter> appQuitter;
};

struct QuitUtil {
    static void Quit(Platform::Engine& engine) { Quitter(engine).Quit(); }
};

}  // namespace Marrowvale::AppQuitter
