#pragma once

#include <memory>

#include "stage/ui/layout/UiBehaviour.h"

namespace Marrowvale::UI {

class ViewController;

// The visible part of a screen. It's a behaviour at the root of the screen's template, and its fields refer to the
// elements that the screen's controller needs.
class View : public Platform::UiBehaviour {
public:
    View();
    ~View() override;

    View* Parent() const { return parent.Get(); }
    // Makes this view a child of another view. If newParent is null, this view becomes a root view again.
    virtual void AddAsSubview(View* newParent) = 0;
    // Views with a greater depth are drawn above views with a smaller one.
    virtual float GetDepth() const = 0;

    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    // Destroys the view at the end of the frame.
    virtual void Destroy() { Object().Destroy(); }

    // Takes ownership of the controller, and destroys it together with the view. The controller's destructor must not
    // access the view's elements, because they might already be destroyed.
    void SetController(std::unique_ptr<ViewController> newController);

protected:
    Platform::Ref<View> parent;

private:
    std::unique_ptr<ViewController> controller;
};

}  // namespace Marrowvale::UI
