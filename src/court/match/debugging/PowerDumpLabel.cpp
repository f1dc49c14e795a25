#include "court/match/debugging/PowerDumpLabel.h"

#include "platform/loop/Engine.h"

namespace Gameplay {

void PowerDumpLabel::OnCreated() {
    GetEngine().tweens.Kill(*this);
    Object().SetActive(false);
}

// Shows the text for two seconds. The timer of an earlier text isn't stopped, so the new text might disappear sooner.
void PowerDumpLabel::Show(const std::string& value) {
    constexpr float SecondsShown = 2.0f;
    text->SetText(value);
    Object().SetActive(true);
    GetEngine().tweens.Wait(SecondsShown, [this] { Object().SetActive(false); }).SetObject(*this);
}

}  // namespace Gameplay
