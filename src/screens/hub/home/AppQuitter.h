#pragma once

#include <memory>

namespace Platform {
class Engine;
}

namespace Marrowvale::AppQuitter {

// What happens to the game when its player has enough of it.
class IAppQuitter {
public:
    virtual ~IAppQuitter() = default;
    virtual void Quit() = 0;
};

// The game makes room and goes on where it was when it is opened again. Whoever shares its servers stays connected.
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
