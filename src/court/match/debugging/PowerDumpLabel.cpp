#include "court/match/debugging/PowerDumpLabel.h"

#include "platform/loop/Engine.h"

namespace Gameplay {

void PowerDumpLabel::OnCreated() {
    GetEngine().tweens.Kill(*this);
    Object().SetActive(false);
}

// Each text starts a time of its own, so that the first one's end hides what came since.
void PowerDumpLabel::Show(const std::string& value) {
    constexpr float SecondsShown = 2.0f;
    text->SetText(value);
    Object().SetActive(true);
    GetEngine().tweens.Wait(SecondsShown, [this] { Object().SetActive(false); }).SetObject(*this);
}

}  // namespace Gameplay
