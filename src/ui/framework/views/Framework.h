#pragma once

#include <functional>
#include <string>

#include "core/tasks/Singleton.h"
#include "ui/framework/views/ButtonAudioType.h"

namespace Marrowvale::UI {

// What all screens of a program share: where they live, and what they ask of services that know of no screens. Whoever
// starts such a service hands it in here; without it texts show their keys, and buttons are silent.
class Framework {
public:
    explicit Framework(Platform::Engine& engine) : rootScene(&engine.scenes.Active()) {}
    static Framework& Of(Platform::Engine& engine) { return ServiceOf<Framework>(engine); }

    // All views come into this scene, so that they outlive the scenes of matches.
    Platform::Scene& RootScene() const { return *rootScene; }
    void SetRootScene(Platform::Scene& scene) { rootScene = &scene; }

    // The text of a key in the player's language.
    std::function<std::string(const std::string& key)> localize = [](const std::string& key) { return key; };
    // The language itself, such as "tr", by whose rules letters change their case.
    std::string culture = "en";
    std::string ToUpperLocalized(const std::string& text) const;
    std::string ToLowerLocalized(const std::string& text) const;

    std::function<void(Audio::ButtonAudioType)> playButtonSound = [](Audio::ButtonAudioType) {};
    std::function<void()> playErrorMessage = [] {};

private:
    Platform::Scene* rootScene;
};

}  // namespace Marrowvale::UI
