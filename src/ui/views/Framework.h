#pragma once

#include <functional>
#include <string>

#include "core/tasks/Singleton.h"
#include "stage/ui/Ui.h"
#include "ui/views/ButtonAudioType.h"
#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// What all screens of a program share: how they are made and where they live, and what they ask of services that know
// of no screens. Whoever starts such a service hands it in here; without it texts show their keys, and buttons are
// silent.
class Framework {
public:
    explicit Framework(Platform::Engine& engine);
    // The templates, which know the widgets of this room from now on.
    Platform::Views& Views();
    static Framework& Of(Platform::Engine& engine) { return ServiceOf<Framework>(engine); }

    // All views come into this scene, so that they outlive the scenes of matches.
    Platform::Scene& RootScene() const { return *rootScene; }
    void SetRootScene(Platform::Scene& scene) { rootScene = &scene; }

    // Makes a screen, which is not presented yet: its view from the template, and its controller from the view and the
    // arguments. Throws a DataError for a template that does not suit the view.
    template <class Controller, class... Args>
    Controller& Create(const std::string& viewTemplate, Args&&... args) {
        auto& view = CreateView<typename Controller::ViewType>(viewTemplate);
        try {
            auto controller = std::make_unique<Controller>(view, std::forward<Args>(args)...);
            Controller& created = *controller;
            view.SetController(std::move(controller));
            return created;
        } catch (...) {
            view.Object().DestroyNow();
            throw;
        }
    }
    template <class T>
    T& CreateView(const std::string& viewTemplate) {
        Views().types.Add<T>();
        return Views().Get(viewTemplate).Create<T>(*rootScene);
    }

    // The text of a key in the player's language.
    std::function<std::string(const std::string& key)> localize = [](const std::string& key) { return key; };
    // The language itself, such as "tr", by whose rules letters change their case.
    std::string culture = "en";
    float fontScale = 1.0f;  // of texts with a UITextMeshScaler
    std::string ToUpperLocalized(const std::string& text) const;
    std::string ToLowerLocalized(const std::string& text) const;

    std::function<void(Audio::ButtonAudioType)> playButtonSound = [](Audio::ButtonAudioType) {};
    std::function<void()> playErrorMessage = [] {};

    // How good the graphics are: 0 to 2. Only the best may blur, and lesser ones draw the scene smaller.
    int GetQualityLevel() const { return qualityLevel; }
    void SetQualityLevel(int level);
    bool MayBlur() const { return qualityLevel == 2; }
    Platform::Event<> onQualityChanged;

    // Leaves the program for a page, a mail or the store. Other kinds of addresses are refused.
    void OpenAddress(const std::string& address) const;
    std::function<void(const std::string& address)> openAddress;

private:
    int qualityLevel = 2;
    Platform::Engine& engine;
    Platform::Scene* rootScene;
    Platform::Ref<Platform::Ui> ui;  // none before the first view
};

}  // namespace Marrowvale::UI
