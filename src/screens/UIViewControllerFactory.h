#pragma once

#include <any>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "platform/data/TypeName.h"
#include "screens/RequestWords.h"
#include "screens/ScreenServices.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

// Makes every screen after the login. A screen is asked for with a record that says what it is about, and each package
// of screens tells here how it makes those that it has; so packages know of each other only what opens them.
//
//   struct ProfileRequest {              // in the package's header
//       using Screen = UI::ViewController;
//       std::string publicId;
//   };
//   screens.Add<ProfileRequest, UIProfileViewController>("ProfileView");
//   PresentViewController(screens.Create(ProfileRequest{publicId}));
class UIViewControllerFactory {
public:
    template <class Request>
    using Creator = std::function<typename Request::Screen&(UIViewControllerFactory&, const Request&)>;

    explicit UIViewControllerFactory(ScreenServices services) : services(std::move(services)) {}
    UIViewControllerFactory(const UIViewControllerFactory&) = delete;

    const ScreenServices services;

    // A screen of this template. Its controller takes the view, then this factory and the request, or one of them.
    template <class Request, class Controller>
    void Add(const std::string& viewTemplate) {
        Add<Request>([viewTemplate](auto& screens, const Request& request) -> typename Request::Screen& {
            using View = typename Controller::ViewType;
            auto& framework = UI::Framework::Of(screens.services.engine);
            if constexpr (std::is_constructible_v<Controller, View&, UIViewControllerFactory&, const Request&>) {
                return framework.template Create<Controller>(viewTemplate, screens, request);
            } else if constexpr (std::is_constructible_v<Controller, View&, UIViewControllerFactory&>) {
                return framework.template Create<Controller>(viewTemplate, screens);
            } else {
                return framework.template Create<Controller>(viewTemplate, request);
            }
        });
    }
    // For one that is made in another way.
    template <class Request>
    void Add(Creator<Request> creator) {
        creators[typeid(Request)] = std::move(creator);
        byName[RequestWords::ScreenOf(typeid(Request))] = [this](RequestWords& words) -> UI::ViewController& {
            return Create(words.Make<Request>());
        };
    }
    // What the package's templates name besides views: rows, cards, effects.
    template <class... Behaviours>
    void AddBehaviours() {
        UI::Framework::Of(services.engine).Views().types.Add<Behaviours...>();
    }
    // The screen is not presented yet. Whoever asks for it presents or attaches it, so that it ends with him; at the
    // latest it does with the hub and the wallet of its request, which it may therefore keep as references.
    template <class Request>
    [[nodiscard]] typename Request::Screen& Create(const Request& request) {
        const auto found = creators.find(typeid(Request));
        if (found == creators.end()) throw std::logic_error("No screen for a " + Platform::TypeName(typeid(Request)));
        auto& screen = std::any_cast<const Creator<Request>&>(found->second)(*this, request);
        if constexpr (requires { request.hub; }) EndWith(screen, request.hub);
        if constexpr (requires { request.wallet; }) EndWith(screen, request.wallet);
        return screen;
    }

    // For developers: each screen by its request's name, "BuyCoins" for a BuyCoinsRequest.
    using CreatorByName = std::function<UI::ViewController&(RequestWords&)>;
    const std::map<std::string, CreatorByName>& ByName() const { return byName; }

    // The text of a key in the player's language.
    std::string Say(const std::string& key, const std::vector<std::string>& arguments = {}) const;
    // Of a name that the back-end's files have.
    std::string SayName(const std::string& key, const std::vector<std::string>& arguments = {}) const;

private:
    static void EndWith(UI::ViewController& screen, UI::ViewController& other);
    static void EndWith(UI::ViewController& screen, UIMainHubViewController& hub);
    static void EndWith(UI::ViewController& screen, IUIWalletViewController& wallet);
    static void EndWith(UI::ViewController& screen, IUIWalletViewController* wallet) {
        if (wallet) EndWith(screen, *wallet);
    }

    std::map<std::type_index, std::any> creators;
    std::map<std::string, CreatorByName> byName;
};

}  // namespace Marrowvale
