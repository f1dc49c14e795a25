#pragma once

#include "platform/data/JsonRecord.h"
#include "platform/tween/Tween.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/ButtonAudioType.h"

// The game's standard button. It shrinks while it's pressed, and plays a sound when it's clicked.
class UIAnimatedButton final : public Platform::Button, public Platform::IHoverHandler {
public:
    bool scaleAxisX = true, scaleAxisY = true;
    float scaleFactor = 0.95f;
    Platform::Ref<Platform::SceneObject> targetTransformOverride;  // shrinks instead of the button itself
    Audio::ButtonAudioType soundType = Audio::ButtonAudioType::Default;

    Platform::Event<bool> onHeld;  // raised with true when pressed, and with false when released

    void OnPointerDown(Platform::PointerEvent& event) override;
    void OnPointerUp(Platform::PointerEvent& event) override;
    void OnPointerExit(Platform::PointerEvent&) override { Release(); }
    void OnPointerClick(Platform::PointerEvent& event) override;
    void OnDisabled() override;
    void OnDestroyed() override { tween.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        Button::Describe(self, visit);
        visit("scaleX", self.scaleAxisX);
        visit("scaleY", self.scaleAxisY);
        visit("pressedScale", self.scaleFactor);
        visit("scaled", self.targetTransformOverride, Platform::MayBeMissing);
        visit("sound", self.soundType);
    }

private:
    Platform::SceneObject& Target() const { return targetTransformOverride ? *targetTransformOverride : Object(); }
    void Release();
    void ScaleTo(Platform::Vector3 scale);

    Platform::Vector3 originalScale;
    Platform::Tween tween;
    bool isPointerDown = false;
};

template <>
struct Platform::Json::EnumNames<Audio::ButtonAudioType> {
    using Type = Audio::ButtonAudioType;
    static constexpr std::pair<const char*, Type> Names[] = {{"None", Type::None},
                                                             {"Default", Type::Default},
                                                             {"Back", Type::Back},
                                                             {"Cancel", Type::Cancel},
                                                             {"Confirm", Type::Confirm},
                                                             {"Blocked", Type::Blocked},
                                                             {"Play", Type::Play},
                                                             {"Select", Type::Select},
                                                             {"ShopConfirm", Type::ShopConfirm},
                                                             {"ShopSelect", Type::ShopSelect},
                                                             {"Equip", Type::Equip},
                                                             {"EquipString", Type::EquipString}};
};
