#pragma once

#include <memory>

namespace Platform {
class Engine;
}

namespace Marrowvale::AppQuitter {

// The action that the game takes when the player quits.
class IAppQuitter {
public:
    virtual ~IAppQuitter() = default;
    virtual void Quit() = 0;
};

// Minimizes the game, so that it continues where it was when the player opens it again. If others use this game's
// servers, they stay connected.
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
