#include "gameplay/sync/state/FieldText.h"

#include <charconv>
#include <cstdio>
#include <utility>

namespace Gameplay {

namespace {

template <class... Values>
std::string Format(const char* format, Values... values) {
    char text[320];
    std::snprintf(text, sizeof text, format, values...);
    return text;
}

constexpr std::pair<StrokeType, const char*> StrokeTypeNames[] = {
    {StrokeType::Forehand, "Forehand"},
    {StrokeType::Backhand, "Backhand"},
    {StrokeType::Stepback, "Stepback"},
    {StrokeType::Service, "Service"},
    {StrokeType::Smash, "Smash"},
    {StrokeType::Ground, "Ground"},
    {StrokeType::Forward, "Forward"},
    {StrokeType::Body, "Body"},
    {StrokeType::Close, "Close"},
    {StrokeType::Optimal, "Optimal"},
    {StrokeType::Far, "Far"},
    {StrokeType::SuperFar, "SuperFar"},
    {StrokeType::Weak, "Weak"},
    {StrokeType::Medium, "Medium"},
    {StrokeType::Strong, "Strong"},
    {StrokeType::SuperStrong, "SuperStrong"},
    {StrokeType::Volley, "Volley"},
    {StrokeType::Low, "Low"},
    {StrokeType::Fast, "Fast"},
    {StrokeType::Running, "Running"},
    {StrokeType::LeftHanded, "LeftHanded"},
};

}  // namespace

std::string FieldText(bool value) { return value ? "True" : "False"; }
std::string FieldText(int32_t value) { return std::to_string(value); }
std::string FieldText(float value) { return Format("%.4f", value); }
std::string FieldText(Platform::Vector3 value) { return Format("(%.4f, %.4f, %.4f)", value.x, value.y, value.z); }
std::string FieldText(const Platform::Rect& value) {
    return Format("(x:%.2f, y:%.2f, width:%.2f, height:%.2f)", value.x, value.y, value.width, value.height);
}

std::string FieldText(Team value) {
    switch (value) {
        case Team::None: return "None";
        case Team::A: return "A";
        case Team::B: return "B";
    }
    return FieldText(static_cast<int32_t>(value));
}

std::string FieldText(StrokeType value) {
    std::string text;
    StrokeType unnamed = value;
    for (const auto& [bit, name] : StrokeTypeNames) {
        if ((value & bit) == StrokeType::None) continue;
        if (!text.empty()) text += ", ";
        text += name;
        unnamed &= ~bit;
    }
    if (unnamed != StrokeType::None) return FieldText(static_cast<int32_t>(value));
    return text.empty() ? "None" : text;
}

std::string FieldText(const TrajectoryMath::WorldConstants& value) { return value.ToString(); }

std::string FieldText(const BallScoreCalculatorUtil::ScoreVariables& value) {
    return Format(
        "[ScoreVariables] StrokeDistance %.4f, BallSpeedAtStrokePosition %.4f, BallHeight %.4f, "
        "BallRelativeHeight %.4f, HandicapTime %.4f, Accuracy %.2f",
        value.StrokeDistance, value.BallSpeedAtStrokePosition, value.BallHeight, value.BallRelativeHeight,
        value.HandicapTime, value.Accuracy);
}

std::string ExactText(float value) {
    char text[32];
    return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}

std::string HexText(int32_t value) { return Format("%X", static_cast<unsigned>(value)); }

}  // namespace Gameplay
