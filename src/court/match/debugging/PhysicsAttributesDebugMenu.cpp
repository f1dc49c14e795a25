/*
 * Connects the rows and buttons of the attribute menu to the preferences and to a JSON object.
 * Typing a valid number or choosing a preset stores the values in the preferences at once and also
 * updates info. Only the save button passes info on, through the save callback. The constructor
 * loads info before it creates the rows, because their handlers write to it.
 */
#include "court/match/debugging/PhysicsAttributesDebugMenu.h"

#include <cmath>

#include "court/match/debugging/PhysicsStatsOverrideUtil.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"
#include "platform/data/ParseNumber.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Gameplay {

namespace {

// Pairs each label with its key. The keys must match those in PhysicsStatsOverrideUtil::Stats,
// because ShowPreset looks up each row's key in a preset and at() throws if it's missing.
constexpr std::pair<const char*, const char*> Labels[] = {
    {"Serve Power", "servePower"},
    {"Serve Accuracy", "serveAccuracy"},
    {"Forehand Power", "fronthandPower"},
    {"Forehand Accuracy", "fronthandAccuracy"},
    {"Backhand Power", "backhandPower"},
    {"Backhand Accuracy", "backhandAccuracy"},
    {"Volley Power", "volleyPower"},
    {"Volley Accuracy", "volleyAccuracy"},
    {"Speed", "speed"},
    {"Stamina", "stamina"},
};

// Infinity and NaN are rejected like text that isn't a number, so they never reach OnValueChanged.
std::optional<float> ParseFloat(const std::string& text) {
    const auto value = Platform::ParseNumber<float>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

// Returns an empty object if nothing is saved, or if the saved text is invalid or isn't a JSON
// object.
boost::json::object GetSavedStatsOverride(const Marrowvale::Preferences& preferences) {
    try {
        const auto saved =
            Platform::Json::Parse(preferences.GetString(PhysicsStatsOverrideUtil::StatsOverrideKey, "{}"));
        if (saved.is_object()) return saved.get_object();
    } catch (const Platform::DataError&) {
        // Ignore invalid JSON in the preferences. It's overwritten the next time the developer saves.
    }
    return {};
}

}  // namespace

void PhysicStatDebugMenuController::Setup(const std::string& label, float value) {
    name->SetText(label);
    // The value is set before the subscription exists, so filling the field for the first time
    // can't raise OnValueChanged.
    SetValue(value);
    typing = field->onChanged.Add([this](const std::string& text) {
        if (const auto typed = ParseFloat(text)) OnValueChanged(*typed);
    });
}

void PhysicStatDebugMenuController::SetValue(float value) {
    char text[32];
    // to_chars writes the shortest text that reads back as the same float, such as 0.1, and 32
    // characters are enough for that.
    field->SetText({text, std::to_chars(text, text + sizeof text, value).ptr});
}

PhysicsAttributesDebugMenuViewController::PhysicsAttributesDebugMenuViewController(PhysicsAttributesDebugMenuView& view,
                                                                                   Marrowvale::Preferences& preferences)
    : ViewControllerImplementation(view), preferences(preferences), info(GetSavedStatsOverride(preferences)) {
    for (const auto& [label, key] : Labels) InstantiateStat(label, key);
    Subscribe(view.min->onClick, [this] { ShowPreset(PhysicsStatsOverrideUtil::GetAllMinStatsPreset()); });
    Subscribe(view.average->onClick, [this] { ShowPreset(PhysicsStatsOverrideUtil::GetAllAverageStatsPreset()); });
    Subscribe(view.max->onClick, [this] { ShowPreset(PhysicsStatsOverrideUtil::GetAllMaxStatsPreset()); });
    Subscribe(view.save->onClick, [this] {
        // Sends all of info, including attributes loaded from an earlier override, and not just
        // the latest change. Without a callback the button does nothing.
        if (saveStats) saveStats(Platform::Json::Write(info));
    });
    Subscribe(view.close->onClick, [this] { Back(); });
}

void PhysicsAttributesDebugMenuViewController::SetSaveStatsCallback(std::function<void(const std::string&)> callback) {
    saveStats = std::move(callback);
}

void PhysicsAttributesDebugMenuViewController::SetExitCallback(std::function<void()> callback) {
    exit = std::move(callback);
}

void PhysicsAttributesDebugMenuViewController::Back() {
    if (exit) exit();
}

void PhysicsAttributesDebugMenuViewController::InstantiateStat(const std::string& label, const std::string& key) {
    auto& row = TView().statRow->Create<PhysicStatDebugMenuController>(TView().statsRoot->Object());
    // The key is captured by value because the handler runs long after this method's arguments are
    // gone.
    Subscribe(row.OnValueChanged, [this, key](float value) {
        SaveStat(key, value);
        info[key] = value;
    });
    row.Setup(label, GetSavedStat(key));
    rows.push_back({key, row});
}

// The preset must be saved first, because the rows then read their new values back with
// GetSavedStat. Presets replace only the members of info that have a row, so others are kept.
void PhysicsAttributesDebugMenuViewController::ShowPreset(const boost::json::object& preset) {
    PhysicsStatsOverrideUtil::SaveOverride(preferences, preset);
    for (const Row& row : rows) {
        info[row.key] = preset.at(row.key);
        row.controller.SetValue(GetSavedStat(row.key));
    }
}

float PhysicsAttributesDebugMenuViewController::GetSavedStat(const std::string& key) const {
    // An attribute that was never saved shows 1.
    return preferences.GetFloat(PhysicsStatsOverrideUtil::SavedStatKey(key), 1.0f);
}

void PhysicsAttributesDebugMenuViewController::SaveStat(const std::string& key, float value) {
    preferences.SetFloat(PhysicsStatsOverrideUtil::SavedStatKey(key), value);
    preferences.Save();
}

}  // namespace Gameplay
