#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "ui/views/View.h"

namespace Marrowvale::UI {

// Controls a screen. Controllers form a tree: each can present one other controller above itself, and have any number
// of attached controllers, which are shown together with it. The view's object owns the controller, so keep only a Ref
// to a controller.
//
// Dismissing a presented controller only hides it, and it may be presented again. Destroy it if you no longer need it.
// Attached controllers are destroyed when they are detached or when their parent is dismissed.
class ViewController : public Platform::Tracked {
public:
    virtual View& GetView() const = 0;
    Platform::Engine& GetEngine() const { return GetView().GetEngine(); }

    // Called when the screen is shown and when it's hidden.
    virtual void Present() {}
    virtual void Dismiss() {}
    // Called when the player presses the back key while this is the topmost controller.
    virtual void Back() {}
    virtual void OnApplicationFocus(bool focused) {}
    virtual void OnApplicationPause(bool paused) {}
    // Destroys the view and this controller at the end of the frame, together with all presented and attached
    // controllers.
    virtual void Destroy();

    virtual void PresentViewController(ViewController& controller);
    virtual void DismissViewController(ViewController& controller);
    // Asks the parent to dismiss this controller.
    void DismissViewController();
    // Dismisses and destroys this controller.
    void Close() {
        DismissViewController();
        Destroy();
    }
    // Dismisses all controllers presented above this one, the topmost first.
    void DismissPresentedViewController();

    void AttachViewController(ViewController& controller);
    void DettachViewController(ViewController& controller);
    // Returns the topmost attached popup, such as a question that opened automatically. Returns null if there is none,
    // or if the presented controller was shown later and covers it.
    ViewController* AttachedPopup() const;
    virtual bool IsPopup() const { return false; }

    ViewController* PresentedViewController() const { return presented.Get(); }
    ViewController& TopPresentedViewController();
    // Returns the lowest controller of type T among those presented above this one, or null if there is none.
    template <class T>
    T* FindPresented() const {
        for (ViewController* shown = presented.Get(); shown; shown = shown->presented.Get()) {
            if (auto* found = dynamic_cast<T*>(shown)) return found;
        }
        return nullptr;
    }
    virtual bool IsPresenting() const { return static_cast<bool>(presented); }
    // Whether this controller has a parent. This is still false while its own Present runs.
    bool IsPresented() const { return static_cast<bool>(parent); }
    // Sets the parent without presenting this controller.
    void SetParent(ViewController* newParent) { parent = newParent; }

    // Called only by parents and by the wireframe, to show and hide controllers and to pass on events of the
    // application. Focus and pause reach all presented and attached controllers, and the back key only the topmost one.
    void PresentImplementation();
    void DismissImplementation();
    void OnApplicationFocusInternal(bool focused);
    void OnApplicationPauseInternal(bool paused);
    virtual void OnApplicationBackKeyPressed() { TopPresentedViewController().Back(); }

protected:
    // Calls the callback for each event until this controller is destroyed:
    //
    //   Subscribe(TView().close->onClick, [this] { Back(); });
    template <class... Args>
    void Subscribe(Platform::Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> callback) {
        subscriptions.push_back(event.Add(std::move(callback)));
    }

private:
    void Show(ViewController& controller);
    void DismissAttachedControllers();

    // Returns the presented controller, which may be null, and the attached ones.
    std::vector<Platform::Ref<ViewController>> Above() const;

    Platform::Ref<ViewController> parent, presented;
    int shown = 0;          // number of times this controller has shown another
    int turn = 0;           // grows in the order in which the parent shows its controllers
    bool hasEnded = false;  // destroyed at the end of the frame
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
