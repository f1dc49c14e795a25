#pragma once

#include "court/hud/messages/IUIRefereeMessageView.h"
#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "ui/views/Framework.h"

class UIRefereeMessageView final : public Platform::Behaviour, public IUIRefereeMessageView {
public:
    Platform::Ref<Gameplay::RefereeMessageVFX> refereeMessageVfx, outCall, reviewedIn, reviewedOut;
    Platform::Ref<Platform::SceneObject> review;  // the official review's view; while visible, "out" appears below it

    void PlayInAnimation() override { Call("referee_message_in", reviewedIn); }
    void PlayOutAnimation() override {
        Call("referee_message_out", review && review->IsActive() ? reviewedOut : outCall);
    }
    void PlayMissAnimation() override { Call("referee_message_miss", refereeMessageVfx); }
    void PlayFaultAnimation() override { Call("referee_message_fault", refereeMessageVfx); }
    void PlayNetAnimation() override { Call("referee_message_net", refereeMessageVfx); }
    void PlayLetAnimation() override { Call("let_text", refereeMessageVfx); }

    FIELDS(refereeMessageVfx, outCall, reviewedIn, reviewedOut)

private:
    // Shows the umpire's call in front of the players' speech bubbles.
    void Call(const char* textKey, const Platform::Ref<Gameplay::RefereeMessageVFX>& word) {
        Object().SetAsLastSibling();
        word->ShowMessageAnimated(Marrowvale::UI::Framework::Of(GetEngine()).localize(textKey));
    }
};
