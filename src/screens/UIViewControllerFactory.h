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

// Creates all screens that open after the login. Each package of screens defines a request struct for every screen, and
// registers here how to create the screen. To open a screen, other packages only need its request.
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

    // Registers a screen that is built from the given view template. The constructor of the screen's controller takes
    // the view, followed by this factory, the request, or both.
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
    // Registers the function that creates the screen for this type of request.
    template <class Request>
    void Add(Creator<Request> creator) {
        creators[typeid(Request)] = std::move(creator);
        byName[RequestWords::ScreenOf(typeid(Request))] = [this](RequestWords& words) -> UI::ViewController& {
            return Create(words.Make<Request>());
        };
    }
    // Registers the behaviours that the package's view templates use, such as rows, cards and effects. The screens' own
    // view classes don't need to be registered.
    template <class... Behaviours>
    void AddBehaviours() {
        UI::Framework::Of(services.engine).Views().types.Add<Behaviours...>();
    }
    // Creates a screen without presenting it. The caller must present the screen or attach it to a parent. When the
    // parent is destroyed, the screen is destroyed, too. If the request refers to a hub or a wallet, the screen is also
    // destroyed when that hub or wallet is destroyed.
    template <class Request>
    [[nodiscard]] typename Request::Screen& Create(const Request& request) {
        const auto found = creators.find(typeid(Request));
        if (found == creators.end())
            throw std::logic_error("No screen is registered for " + Platform::TypeName(typeid(Request)));
        auto& screen = std::any_cast<const Creator<Request>&>(found->second)(*this, request);
        if constexpr (requires { request.hub; }) DestroyWith(screen, request.hub);
        if constexpr (requires { request.wallet; }) DestroyWith(screen, request.wallet);
        return screen;
    }

    // Functions that create a screen by the name of its request, such as "BuyCoins" for a BuyCoinsRequest. Only
    // developers' tools use them.
    using CreatorByName = std::function<UI::ViewController&(RequestWords&)>;
    const std::map<std::string, CreatorByName>& ByName() const { return byName; }

    // Returns the text for this key in the player's language.
    std::string Say(const std::string& key, const std::vector<std::string>& arguments = {}) const;
    // Returns the name for a key that the back-end has sent, such as the key of a tournament's name.
    std::string SayName(const std::string& key, const std::vector<std::string>& arguments = {}) const;

private:
    static void DestroyWith(UI::ViewController& screen, UI::ViewController& other);
    static void DestroyWith(UI::ViewController& screen, UIMainHubViewController& hub);
    static void DestroyWith(UI::ViewController& screen, IUIWalletViewController& wallet);
    static void DestroyWith(UI::ViewController& screen, IUIWalletViewController* wallet) {
        if (wallet) DestroyWith(screen, *wallet);
    }

    std::map<std::type_index, std::any> creators;
    std::map<std::string, CreatorByName> byName;
};

}  // namespace Marrowvale
