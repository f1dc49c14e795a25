#pragma once

#include <memory>
#include <vector>

#include "platform/loop/Event.h"
#include "ui/views/View.h"

namespace Marrowvale::UI {

// Steers a screen. Controllers form a tree: each presents at most one other above itself and may have companions
// attached, which stay up with it. A controller lives as long as its view's object, which owns it; whoever keeps one
// holds a Ref.
//
// Dismissing hides a presented controller, which may be presented again; whoever dismisses it for good destroys it.
// Attached controllers are destroyed with their detachment and with their parent.
class ViewController : public Platform::Tracked {
public:
    virtual View& GetView() const = 0;
    Platform::Engine& GetEngine() const { return GetView().GetEngine(); }

    // What a screen does when it is shown and hidden.
    virtual void Present() {}
    virtual void Dismiss() {}
    // The back key, while it is the topmost.
    virtual void Back() {}
    virtual void OnApplicationFocus(bool focused) {}
    virtual void OnApplicationPause(bool paused) {}
    // Ends the view and the controller with the frame, and what it presents and has attached.
    virtual void Destroy();

    virtual void PresentViewController(ViewController& controller);
    virtual void DismissViewController(ViewController& controller);
    // Asks the parent to dismiss this one.
    void DismissViewController();
    // For good.
    void Close() {
        DismissViewController();
        Destroy();
    }
    // From the deepest up.
    void DismissPresentedViewController();

    void AttachViewController(ViewController& controller);
    void DettachViewController(ViewController& controller);
    // Of what is attached some covers the screen, such as a question that has come by itself. None while nothing does,
    // or when what is presented has come later and covers it.
    ViewController* AttachedPopup() const;
    virtual bool IsPopup() const { return false; }

    ViewController* PresentedViewController() const { return presented.Get(); }
    ViewController& TopPresentedViewController();
    // Of all that are presented above each other over this one, the lowest that is a T.
    template <class T>
    T* FindPresented() const {
        for (ViewController* shown = presented.Get(); shown; shown = shown->presented.Get()) {
            if (auto* found = dynamic_cast<T*>(shown)) return found;
        }
        return nullptr;
    }
    virtual bool IsPresenting() const { return static_cast<bool>(presented); }
    // While it has a parent: not yet within its own Present.
    bool IsPresented() const { return static_cast<bool>(parent); }
    // Links it without presenting it.
    void SetParent(ViewController* newParent) { parent = newParent; }

    // For parents and for the wireframe, which show and hide controllers and pass on what the application hears: to
    // each screen that is up, however many lie below it.
    void PresentImplementation();
    void DismissImplementation();
    void OnApplicationFocusInternal(bool focused);
    void OnApplicationPauseInternal(bool paused);
    virtual void OnApplicationBackKeyPressed() { TopPresentedViewController().Back(); }

protected:
    // Listens for as long as it lives: Subscribe(TView().close->onClick, [this] { Back(); });
    template <class... Args>
    void Subscribe(Platform::Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> callback) {
        subscriptions.push_back(event.Add(std::move(callback)));
    }

private:
    void Show(ViewController& controller);
    void DismissAttachedControllers();

    // What is presented and attached now.
    std::vector<Platform::Ref<ViewController>> Above() const;

    Platform::Ref<ViewController> parent, presented;
    int shown = 0;          // by it, so far
    int turn = 0;           // in which its parent has shown it
    bool hasEnded = false;  // and goes with the frame
    std::vector<Platform::Ref<ViewController>> attached;
    std::vector<Platform::Subscription> subscriptions;
};

// A controller that knows the type of its view.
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
