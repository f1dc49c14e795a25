/*
 * Shows the calls of a referee as localized words with an animation. Each Play method passes a
 * text key and an effect to Call; in and out have effects of their own, while miss, fault, net and
 * let share one.
 */
#pragma once

#include "gameplay/hud/messages/IUIRefereeMessageView.h"
#include "gameplay/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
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

    FIELDS(refereeMessageVfx, inCall, outCall)

private:
    /* Looks the text up at each call instead of keeping it. The effect must have been filled in
       from the fields by then. */
    void Call(const char* textKey, const Platform::Ref<Gameplay::RefereeMessageVFX>& word) {
        word->ShowMessageAnimated(Marrowvale::UI::Framework::Of(GetEngine()).localize(textKey));
    }
};
