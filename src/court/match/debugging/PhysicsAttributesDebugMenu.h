#pragma once

#include <boost/json/object.hpp>

#include "core/device/Preferences.h"
#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Gameplay {

// A row in which a developer can edit one of the player's attributes.
class PhysicStatDebugMenuController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> name;
    Platform::Ref<Platform::TextField> field;

    // Raised each time the text changes to a valid number.
    Platform::Event<float> OnValueChanged;

    void Setup(const std::string& label, float value);
    void SetValue(float value);

    FIELDS(name, field)

private:
    Platform::Subscription typing;
};

class PhysicsAttributesDebugMenuView final : public Marrowvale::UI::CanvasView {
public:
    const Platform::ViewTemplate* statRow = nullptr;
    Platform::Ref<Platform::RectTransform> statsRoot;
    Platform::Ref<Platform::Button> min, average, max, save, close;

    FIELDS_AFTER(CanvasView, statRow, statsRoot, min, average, max, save, close)
};

// Lets a developer edit the player's attributes. The menu itself only saves the new values. The save callback must
// apply them to the match.
class PhysicsAttributesDebugMenuViewController final
    : public Marrowvale::UI::ViewControllerImplementation<PhysicsAttributesDebugMenuView> {
public:
    PhysicsAttributesDebugMenuViewController(PhysicsAttributesDebugMenuView& view,
                                             Marrowvale::Preferences& preferences);

    // The callback receives a JSON object with all attributes that a developer has ever changed.
    void SetSaveStatsCallback(std::function<void(const std::string& stats)> callback);
    void SetExitCallback(std::function<void()> callback);
    void Back() override;

private:
    struct Row {
        std::string key;
        PhysicStatDebugMenuController& controller;
    };

    void InstantiateStat(const std::string& label, const std::string& key);
    void ShowPreset(const boost::json::object& preset);
    float GetSavedStat(const std::string& key) const;
    void SaveStat(const std::string& key, float value);

    Marrowvale::Preferences& preferences;
    boost::json::object info;
    std::vector<Row> rows;
    std::function<void(const std::string&)> saveStats;
    std::function<void()> exit;
};

}  // namespace Gameplay
