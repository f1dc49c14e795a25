#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "ui/views/View.h"

namespace Marrowvale::UI {

// Controls a screen. Controllers form a tree. Each controller can present one other controller above itself. It can
// also have any number of attached controllers, which are visible together with it. Each controller is owned by its
// view's object, so keep only a Ref to it.
//
// Dismissing a presented controller only hides it, so it can be presented again. Destroy it if you no longer need it.
// Attached controllers are destroyed when they are detached, or when their parent is dismissed.
class ViewController : public Platform::Tracked {
public:
    virtual View& GetView() const = 0;
    Platform::Engine& GetEngine() const { return GetView().GetEngine(); }

    // Present() is called when the screen is shown, and Dismiss() when it's hidden.
    virtual void Present() {}
    virtual void Dismiss() {}
    // Called when the player presses the back key while no other controller is presented above this one.
    virtual void Back() {}
    virtual void OnApplicationFocus(bool focused) {}
    virtual void OnApplicationPause(bool paused) {}
    // Destroys the view and this controller at the end of the frame, together with all presented and attached
    // controllers.
    virtual void Destroy();

    virtual void PresentViewController(ViewController& controller);
    virtual void DismissViewController(ViewController& controller);
    // Makes the parent dismiss this controller.
    void DismissViewController();
    // Dismisses and destroys this controller.
    void Close() {
        DismissViewController();
        Destroy();
    }
    // Dismisses all controllers that are presented above this one, beginning with the topmost.
    void DismissPresentedViewController();

    void AttachViewController(ViewController& controller);
    void DettachViewController(ViewController& controller);
    // Returns the topmost attached popup, such as a question that has opened automatically. Returns null if there is no
    // such popup, or if a controller that was presented later covers it.
    ViewController* AttachedPopup() const;
    virtual bool IsPopup() const { return false; }

    ViewController* PresentedViewController() const { return presented.Get(); }
    ViewController& TopPresentedViewController();
    // Searches the controllers that are presented above this one, from the bottommost to the topmost. Returns the first
    // one of type T, or null if there is none.
    template <class T>
    T* FindPresented() const {
        for (ViewController* shown = presented.Get(); shown; shown = shown->presented.Get()) {
            if (auto* found = dynamic_cast<T*>(shown)) return found;
        }
        return nullptr;
    }
    virtual bool IsPresenting() const { return static_cast<bool>(presented); }
    // Returns whether this controller has a parent. The parent isn't set yet while Present() runs.
    bool IsPresented() const { return static_cast<bool>(parent); }
    // Sets the parent without presenting this controller.
    void SetParent(ViewController* newParent) { parent = newParent; }

    // Parent controllers and SceneWireframe call the next functions to show and hide this controller, and to pass on
    // events of the application. All presented and attached controllers receive changes of focus and pauses. Only the
    // topmost presented controller receives the back key.
    void PresentImplementation();
    void DismissImplementation();
    void OnApplicationFocusInternal(bool focused);
    void OnApplicationPauseInternal(bool paused);
    virtual void OnApplicationBackKeyPressed() { TopPresentedViewController().Back(); }

protected:
    // Calls the callback whenever the event is raised, until this controller is destroyed:
    //
    //   Subscribe(TView().close->onClick, [this] { Back(); });
    template <class... Args>
    void Subscribe(Platform::Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> callback) {
        subscriptions.push_back(event.Add(std::move(callback)));
    }

private:
    void Show(ViewController& controller);
    void DismissAttachedControllers();

    // Returns the presented controller, which can be null, followed by the attached controllers.
    std::vector<Platform::Ref<ViewController>> Above() const;

    Platform::Ref<ViewController> parent, presented;
    int shown = 0;          // how many times this controller has shown another one
    int showOrder = 0;      // the parent's value of `shown` when it showed this controller
    bool hasEnded = false;  // marked for destruction at the end of the frame
    std::vector<Platform::Ref<ViewController>> attached;
    std::vector<Platform::Subscription> subscriptions;
};

// A controller that knows the type of its view:
//
//   class UIShopViewController : public ViewControllerImplementation<UIShopView> {
//   public:
//       UIShopViewController(UIShopView& view, ShopClient& client);
//       void Present() override;
//   };
template <class T, class Base = ViewController>
class ViewControllerImplementation : public Base {
public:
    using ViewType = T;

    explicit ViewControllerImplementation(T& view) : view(view) {}
    View& GetView() const final { return view; }
    T& TView() const { return view; }

private:
    T& view;
};

}  // namespace Marrowvale::UI
