#pragma once

#include "screens/hub/HubTabs.h"
#include "screens/passes/LoginPassOffer.h"
#include "screens/passes/PassScreens.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UILoginPassView final : public UI::CanvasView {
public:
    LoginPassOfferParts offer;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        LoginPassOfferParts::Describe(self.offer, visit);
        visit("close", self.close);
        visit("transitionEnter", self.transitionEnter);
    }
};

class UILoginPassViewController final : public UI::PopupViewController<UILoginPassView> {
public:
    UILoginPassViewController(UILoginPassView& view, UIViewControllerFactory& screens,
                              const LoginPassOfferRequest& request);

private:
    LoginPassOffer offer;
};

class UILoginPassShopView final : public UI::RegularView {
public:
    LoginPassOfferParts offer;
    Platform::Ref<Platform::Button> panel;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        LoginPassOfferParts::Describe(self.offer, visit);
        visit("panel", self.panel);
    }
};

// The panel in the shop that sells the login pass. A tap on the panel, except on its price button, opens a popup with
// the same offer.
class UILoginPassShopViewController final : public UI::ViewControllerImplementation<UILoginPassShopView> {
public:
    UILoginPassShopViewController(UILoginPassShopView& view, UIViewControllerFactory& screens,
                                  const LoginPassShopRequest& request);

private:
    LoginPassOffer offer;
};

}  // namespace Marrowvale
