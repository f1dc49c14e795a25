#pragma once

#include <functional>
#include <string>

#include "core/tasks/Singleton.h"
#include "stage/ui/Ui.h"
#include "ui/views/ButtonAudioType.h"
#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

// Creates the screens of a program. Also gives them services that `src/ui` can't depend on, such as translation and
// sounds. The program provides these services at its start. Until then, texts show their keys and buttons are silent.
class Framework {
public:
    explicit Framework(Platform::Engine& engine);
    // Returns the view templates. The first call also registers the widgets of `src/ui` for use in templates.
    Platform::Views& Views();
    static Framework& Of(Platform::Engine& engine) { return ServiceOf<Framework>(engine); }

    // The scene that contains all views. It outlives the scenes of matches.
    Platform::Scene& RootScene() const { return *rootScene; }
    void SetRootScene(Platform::Scene& scene) { rootScene = &scene; }

    // Creates a screen without presenting it. The view is created from the template, and the controller from the view
    // and the arguments. Throws a DataError if the template doesn't fit the view.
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

    // Returns the text for a key in the player's language. Until the program sets this function, it returns the key.
    std::function<std::string(const std::string& key)> localize = [](const std::string& key) { return key; };
    // The player's language, such as "tr". It determines how letters change between upper and lower case.
    std::string culture = "en";
    float fontScale = 1.0f;  // scales texts that have a UITextMeshScaler
    std::string ToUpperLocalized(const std::string& text) const;
    std::string ToLowerLocalized(const std::string& text) const;

    std::function<void(Audio::ButtonAudioType)> playButtonSound = [](Audio::ButtonAudioType) {};
    std::function<void()> playErrorMessage = [] {};

    // The graphics quality, from 0 to 2. Blur is only allowed at level 2. At lower levels, the scene is also drawn at a
    // lower resolution.
    int GetQualityLevel() const { return qualityLevel; }
    void SetQualityLevel(int level);
    bool MayBlur() const { return qualityLevel == 2; }
    Platform::Event<> onQualityChanged;

    // Opens a web page, an email or the app store outside the program. Refuses other kinds of addresses.
    void OpenAddress(const std::string& address) const;
    std::function<void(const std::string& address)> openAddress;

private:
    int qualityLevel = 2;
    Platform::Engine& engine;
    Platform::Scene* rootScene;
    Platform::Ref<Platform::Ui> ui;  // null until the first view is created
};

}  // namespace Marrowvale::UI
