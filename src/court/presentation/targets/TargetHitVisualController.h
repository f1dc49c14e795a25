#pragma once

#include <array>

#include "platform/tween/Tween.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// Texts that rate a stroke, such as "Great" or "OUT!". They rise from the place where the ball has landed, and fade
// out.
class TargetHitVisualController final : public Platform::Behaviour {
public:
    void PlayStrokeSpeedTextOnly(Platform::Vector3 worldPosition, const std::string& message);
    void PlayHitAnimationText(Platform::Vector3 worldPosition, const std::string& text, float fontSize);
    // Shows only `message`, and ignores the points and the multiplier.
    void PlayHitAnimation(Platform::Vector3 worldPosition, int32_t basePoints, int32_t multiplier,
                          const std::string& message, Platform::Color messageColor);
    void PlayHitAnimationScoreOnly(Platform::Vector3, int32_t) {}

    void OnDestroyed() override { StopAnimations(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        constexpr const char* Names[] = {"points", "multiplier", "shotSpeed", "shot"};
        constexpr const char* Backs[] = {"pointsBg", "multiplierBg", "shotSpeedBg", "shotBg"};
        for (size_t i = 0; i < self.lines.size(); ++i) {
            visit(Names[i], self.lines[i].text);
            visit(Backs[i], self.lines[i].back);
        }
    }

private:
    enum Line { Points, Multiplier, ShotSpeed, Shot };
    struct TextLine {
        Platform::Ref<Platform::Text> text, back;  // `text` is a child of `back`
    };

    void Write(Line line, const std::string& text, Platform::Color color);
    void ZeroChildrenLocalPosition();
    void Show(std::initializer_list<Line> shown);
    // Makes all visible texts rise from this position, and fades the given lines of text.
    void Animate(Platform::Vector3 from, std::initializer_list<Line> fading);
    void StopAnimations();

    std::array<TextLine, 4> lines;
    std::vector<Platform::Tween> anims;
};

}  // namespace Gameplay
