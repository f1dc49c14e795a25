#include "screens/UIViewControllerFactory.h"

#include "core/util/Localization.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

std::string UIViewControllerFactory::Say(const std::string& key, const std::vector<std::string>& arguments) const {
    return services.texts.GetLocalizedString(key, arguments);
}

std::string UIViewControllerFactory::SayName(const std::string& key, const std::vector<std::string>& arguments) const {
    return services.texts.GetName(key, arguments);
}

namespace {

// A component of a hub or a wallet. It lists the screens that refer to this hub or wallet. When the hub or wallet is
// destroyed, the component also destroys these screens.
struct Dependents final : Platform::Behaviour {
    std::vector<Platform::Ref<UI::ViewController>> screens;

    void OnDestroyed() override {
        for (const auto& screen : screens) {
            if (screen) screen->Destroy();
        }
    }
};

}  // namespace

void UIViewControllerFactory::DestroyWith(UI::ViewController& screen, UI::ViewController& other) {
    Platform::SceneObject& object = other.GetView().Object();
    auto* dependents = object.Get<Dependents>();
    if (!dependents) dependents = &object.Add<Dependents>();
    std::erase(dependents->screens, nullptr);
    dependents->screens.push_back(&screen);
}

void UIViewControllerFactory::DestroyWith(UI::ViewController& screen, UIMainHubViewController& hub) {
    DestroyWith(screen, static_cast<UI::ViewController&>(hub));
}

void UIViewControllerFactory::DestroyWith(UI::ViewController& screen, IUIWalletViewController& wallet) {
    if (auto* bar = dynamic_cast<UI::ViewController*>(&wallet)) DestroyWith(screen, *bar);
}

}  // namespace Marrowvale
