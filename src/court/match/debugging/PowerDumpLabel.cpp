#include "court/match/debugging/PowerDumpLabel.h"

#include "platform/loop/Engine.h"

namespace Gameplay {

void PowerDumpLabel::OnCreated() {
    GetEngine().tweens.Kill(*this);
    Object().SetActive(false);
}

// Each call starts another timer without stopping the previous one, so a new text might disappear after less than two
// seconds.
void PowerDumpLabel::Show(const std::string& value) {
    constexpr float SecondsShown = 2.0f;
    text->SetText(value);
    Object().SetActive(true);
    GetEngine().tweens.Wait(SecondsShown, [this] { Object().SetActive(false); }).SetObject(*this);
}

}  // namespace Gameplay
