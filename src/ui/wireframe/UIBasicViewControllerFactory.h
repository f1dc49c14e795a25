/*
 * Creates views by name through the engine's Framework and returns references to them.
 * CreateWindow() returns a bare view, while the other creating methods return a controller. The
 * factory keeps no record of what it has created.
 */
#pragma once

#include "ui/popup/UIGenericPopupViewController.h"
#include "ui/popup/UIShortLivedMessageViewController.h"
#include "ui/views/Framework.h"
#include "ui/wireframe/UILoadingViewController.h"

// Creates the few views that the program needs as soon as it starts.
class UIBasicViewControllerFactory {
public:
    explicit UIBasicViewControllerFactory(Platform::Engine& engine) : engine(engine) {}
    Platform::Engine& GetEngine() const { return engine; }

    Marrowvale::UI::CanvasView& CreateWindow() {
        return Framework().CreateView<Marrowvale::UI::CanvasView>("BaseWindow");
    }
    UILoadingViewController& CreateLoadingViewController() {
        return Framework().Create<UILoadingViewController>("LoadingView");
    }
    UIGenericPopupViewController& CreateGenericPopupViewController() {
        return Framework().Create<UIGenericPopupViewController>("GenericPopupView");
    }
    // Uses the same controller type as the generic popup. Only the name of the view differs.
    UIGenericPopupViewController& CreateConnectionErrorPopupViewController() {
        return Framework().Create<UIGenericPopupViewController>("ConnectionErrorPopupView");
    }
    UIShortLivedMessageViewController& CreateShortLivedMessage() {
        return Framework().Create<UIShortLivedMessageViewController>("ShortLivedMessageView");
    }

private:
    // Looked up on each call, so the factory stores nothing but the engine, which must outlive it.
    Marrowvale::UI::Framework& Framework() const { return Marrowvale::UI::Framework::Of(engine); }

    Platform::Engine& engine;
};
