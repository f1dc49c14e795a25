#pragma once

#include <memory>

#include "stage/ui/layout/UiBehaviour.h"

namespace Marrowvale::UI {

class ViewController;

// What the player sees of a screen: the behaviour at the root of the screen's template, whose fields name the parts
// that the screen's controller works with.
class View : public Platform::UiBehaviour {
public:
    View();
    ~View() override;

    View* Parent() const { return parent.Get(); }
    // None: stands for itself again.
    virtual void AddAsSubview(View* newParent) = 0;
    // Views of a greater depth cover the others.
    virtual float GetDepth() const = 0;

    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    // With the frame's end.
    virtual void Destroy() { Object().Destroy(); }

    // The controller ends with the view. It must not touch the view's parts any more when it does.
    void SetController(std::unique_ptr<ViewController> newController);

protected:
    Platform::Ref<View> parent;

private:
    std::unique_ptr<ViewController> controller;
};

}  // namespace Marrowvale::UI
