#pragma once

#include "gameplay/court/surroundings/MessageVFX.h"
#include "gameplay/hud/messages/IUIRefereeMessageView.h"
#include "ui/framework/views/Framework.h"

class UIRefereeMessageView final : public Platform::Behaviour, public IUIRefereeMessageView {
public:
    Platform::Ref<Gameplay::RefereeMessageVFX> refereeMessageVfx;

    void PlayInAnimation() override { Call("referee_message_in"); }
    void PlayOutAnimation() override { Call("referee_message_out"); }
    void PlayMissAnimation() override { Call("referee_message_miss"); }
    void PlayFaultAnimation() override { Call("referee_message_fault"); }
    void PlayNetAnimation() override { Call("referee_message_net"); }
    void PlayLetAnimation() override { Call("let_text"); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("refereeMessageVfx", self.refereeMessageVfx);
    }

private:
    void Call(const char* textKey) {
        refereeMessageVfx->ShowMessageAnimated(Marrowvale::UI::Framework::Of(GetEngine()).localize(textKey));
    }
};
