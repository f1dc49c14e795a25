#pragma once

#include "gameplay/hud/messages/IUIRefereeMessageView.h"
#include "gameplay/presentation/surroundings/MessageVFX.h"
#include "ui/framework/views/Framework.h"

class UIRefereeMessageView final : public Platform::Behaviour, public IUIRefereeMessageView {
public:
    Platform::Ref<Gameplay::RefereeMessageVFX> refereeMessageVfx, inCall, outCall;

    void PlayInAnimation() override { Call("referee_message_in", inCall); }
    void PlayOutAnimation() override { Call("referee_message_out", outCall); }
    void PlayMissAnimation() override { Call("referee_message_miss", refereeMessageVfx); }
    void PlayFaultAnimation() override { Call("referee_message_fault", refereeMessageVfx); }
    void PlayNetAnimation() override { Call("referee_message_net", refereeMessageVfx); }
    void PlayLetAnimation() override { Call("let_text", refereeMessageVfx); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("refereeMessageVfx", self.refereeMessageVfx);
        visit("inCall", self.inCall);
        visit("outCall", self.outCall);
    }

private:
    void Call(const char* textKey, const Platform::Ref<Gameplay::RefereeMessageVFX>& word) {
        word->ShowMessageAnimated(Marrowvale::UI::Framework::Of(GetEngine()).localize(textKey));
    }
};
