#include <gtest/gtest.h>

#include "flight/NewTennisBallTrajectory.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeHintUtil.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Mathf.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using Platform::Vector3;
using enum StrokeType;

namespace {

constexpr float Reach = 1.0f;

// A test case: where a player on the near half meets the ball, and the types that the stroke must have.
struct Contact {
    const char* name;
    Vector3 fromReachCenter;
    bool volley;
    StrokeType rightHanded;
    StrokeType leftHanded;
};

TEST(StrokeClassification, BallIsInFrontUpTo75DegreesFromTheNet) {
    for (const float side : {-1.0f, 1.0f}) {
        const Vector3 player{2, 0, 10 * side};
        const auto at = [&](float degrees) {
            const float angle = degrees * Platform::Mathf::Deg2Rad;
            return player + Vector3{std::sin(angle), 1, -side * std::cos(angle)};
        };
        for (const float degrees : {0.0f, 74.0f, -74.0f}) EXPECT_TRUE(StrokeUtil::IsForward(player, at(degrees)));
        for (const float degrees : {76.0f, -76.0f, 180.0f}) EXPECT_FALSE(StrokeUtil::IsForward(player, at(degrees)));
    }
}

TEST(StrokeClassification, StrokeTypeContainsHandKindAndDistance) {
    const Vector3 center{1, 1.35f, -12};
    const std::vector<Contact> contacts = {
        {"next to the player", {0.9f, -0.4f, 0}, false, Forehand | Optimal | Ground, Backhand | Optimal | Ground},
        {"on the other side", {-0.9f, -0.4f, 0}, false, Backhand | Optimal | Ground, Forehand | Optimal | Ground},
        {"close", {0.7f, 0, 0}, false, Forehand | Close | Ground, Backhand | Close | Ground},
        {"at the body", {0.3f, -0.4f, 0}, false, Backhand | Body | Ground, Backhand | Body | Ground},
        {"straight ahead", {0, 0, 0.9f}, false, Backhand | Optimal | Ground, Backhand | Optimal | Ground},
        {"low", {0.9f, -1, 0}, false, Forehand | Optimal | Low | Ground, Backhand | Optimal | Low | Ground},
        {"far to the side", {1.2f, 0, 0}, false, Forehand | Far | Ground, Backhand | Far | Ground},
        {"far in front", {0.8f, 0, 0.9f}, false, Forehand | Far | Forward, Backhand | Far | Forward},
        {"farther", {1.5f, 0, -0.1f}, false, Forehand | SuperFar | Ground, Backhand | SuperFar | Ground},
        {"out of the air", {0.9f, 0.1f, 0}, true, Forehand | Optimal | Volley, Backhand | Optimal | Volley},
        {"above", {0.4f, 1, 0}, false, Smash | Forehand, Smash | Backhand},
        {"high above", {0, 1.4f, 0}, true, Smash | Stepback | Forehand | Volley, Smash | Stepback | Forehand | Volley},
    };
    for (const Contact& contact : contacts) {
        // Whether a smash is a forehand or a backhand depends on the direction of the ball.
        const Vector3 incoming = contact.fromReachCenter.y > 0.5f ? Vector3{1, -3, -8} : Vector3{0, -1, -8};
        const auto classify = [&](bool leftHanded) {
            return static_cast<int>(StrokeUtil::GetStrokeContactStrokeType(
                leftHanded, false, contact.volley, Reach, center, center + contact.fromReachCenter, incoming));
        };
        EXPECT_EQ(classify(false), static_cast<int>(contact.rightHanded)) << contact.name;
        EXPECT_EQ(classify(true), static_cast<int>(contact.leftHanded)) << contact.name;
    }
    EXPECT_EQ(StrokeUtil::GetStrokeContactStrokeType(true, true, true, Reach, center, center, {}), Service | Body);
}

TEST(StrokeClassification, StrengthDependsOnShareOfMaximumSpeed) {
    const StrokeType contact = Forehand | Optimal | Ground;
    for (const auto& [speed, strength] : std::vector<std::pair<float, StrokeType>>{{0, Weak},
                                                                                   {0.3f, Weak},
                                                                                   {0.31f, Medium},
                                                                                   {0.7f, Medium},
                                                                                   {0.9f, Strong},
                                                                                   {0.91f, SuperStrong},
                                                                                   {9, SuperStrong}}) {
        EXPECT_EQ(StrokeUtil::AddStrokeTypeStrenght(contact | Strong, speed), contact | strength) << speed;
        EXPECT_EQ(StrokeUtil::GetStrokeStrength(speed * 40, 40), strength) << speed;
    }
    EXPECT_EQ(StrokeUtil::AddStrokeTypeStrenght(contact | Strong, std::nanf("")), contact);
}

TEST(Character, CharacterRunsFasterTowardsTheNet) {
    Metagame::AttributesUtil attributes;
    attributes.Physics.ForwardSpeedMultiplier = 1.2f;
    attributes.Physics.BackwardSpeedMultiplier = 0.5f;
    const Metagame::GameplayAttributes character(attributes, {});
    const auto speed = [&](Vector3 direction, HalfCourtSide half) {
        return CharacterUtil::GetCharacterSpeedByMovementDirection(character, direction, 4, half);
    };
    using enum HalfCourtSide;
    EXPECT_FLOAT_EQ(speed({0, 0, 1}, Negative), 4.8f);
    EXPECT_FLOAT_EQ(speed({0, 0, 1}, Positive), 2.0f);
    EXPECT_FLOAT_EQ(speed({0, 0, -3}, Positive), 4.8f);
    EXPECT_FLOAT_EQ(speed({1, 0, 0}, Negative), 4.0f);
    EXPECT_NEAR(speed({1, 0, 1}, Negative), 4.418f, 0.001f);
    EXPECT_FLOAT_EQ(speed({}, Negative), 2.0f);
}

// The player is on the near half, and the ball must land in the left service box of the far half.
TEST(StrokeHints, HintTellsHowToCorrectTheSwipe) {
    const Platform::Rect box{-4, 0, 4, 6.4f};
    const auto hint = [&](Vector3 velocity) {
        const NewTennisBallTrajectory flight(0, {0, 1, -12}, velocity, {0.7f, 0.7f, 0.7f}, {0.033f, 1}, {0.2f, 0.5f},
                                             {1, -9.8f, {0, -22, 0}}, {});
        return StrokeHintUtil::GetHint(flight, box);
    };
    EXPECT_EQ(hint({0, 5, -10}), StrokeHint::SwipeUpwards);
    EXPECT_EQ(hint({-1, 2, 8}), StrokeHint::SwipeFarther);
    EXPECT_EQ(hint({-2, 7, 25}), StrokeHint::SwipeShorter);
    EXPECT_EQ(hint({3, 5, 15}), StrokeHint::SwipeLeft);
    EXPECT_EQ(hint({-9, 5, 15}), StrokeHint::SwipeRight);

    EXPECT_EQ(StrokeHintUtil::GetHint({2, 0, 1}, {0, 0, 0}), StrokeHint::SwipeLeft);
    EXPECT_EQ(StrokeHintUtil::GetHint({-1, 0, 1}, {0, 0, 0}), StrokeHint::SwipeRight);
    EXPECT_EQ(StrokeHintUtil::GetHint({0, 0, 9}, {0, 0, 5}), StrokeHint::SwipeShorter);
    EXPECT_EQ(StrokeHintUtil::GetHint({0, 0, 1}, {0, 0, 5}), StrokeHint::SwipeFarther);
}

TEST(AnimationNames, AnimationNamesAreParsedIntoFlags) {
    for (const auto& [name, type] : std::vector<std::pair<const char*, StrokeType>>{
             {"Forehand_NotVolley_Far", Forehand | Far},
             {"Backhand_SuperFar_SuperStrong", Backhand | SuperFar | SuperStrong},
             {"NotLeftHanded_AboveRunSpeed", Running},
             {"LeftHanded_NotForehandVolley", LeftHanded | Forehand},
             {"Smash_Stepback_Volley_NotLow_Fast", Smash | Stepback | Volley | Fast},
             {"", None}}) {
        EXPECT_EQ(ParseStrokeType(name), type) << name;
    }
}

AnimationMetadata Animations(const char* swingStates) {
    auto metadata = Platform::Json::ReadAs<AnimationMetadata>(Platform::Json::ParseDataFile(
        std::string(R"({"prepares": [{"name": "P", "prepareDuration": 0.125}], "prepareStates": [],
            "swings": [{"name": "One", "strokeAnimationDuration": 0.125, "strokeContactTime": 0.1, "rootMotion": []},
                       {"name": "Two", "strokeAnimationDuration": 0.175, "strokeContactTime": 0.1,
                        "rootMotion": [[0, 0], [0.1, -40]]}], "swingStates": )") +
        swingStates + "}"));
    metadata.OnLoaded();
    return metadata;
}

TEST(AnimationMetadata, FirstMatchingAnimationIsUsed) {
    const AnimationMetadata metadata = Animations(R"([
        {"name": "Swing_Forehand_NotVolley_Strong", "animationName": "One"},
        {"name": "Swing_*Forehand_Volley", "animationName": "Two"},
    ])");
    const auto found = [&](StrokeType type) {
        const SwingAnimationInfo* swing = metadata.FindSwing(type);
        return swing ? swing->Name : "";
    };
    EXPECT_EQ(found(Forehand | Ground | Optimal | Strong), "One");
    EXPECT_EQ(found(Forehand | Volley | Strong), "Two");
    EXPECT_EQ(found(Forehand | Weak), "") << "no animation matches";
    EXPECT_EQ(found(Backhand), "");
    EXPECT_THROW(Animations(R"([{"name": "Swing", "animationName": "Three"}])"), Platform::DataError);
}

TEST(AnimationMetadata, HalfTicksAreRoundedToEven) {
    const AnimationMetadata metadata = Animations(R"([{"name": "Forehand", "animationName": "One"},
                                                      {"name": "Backhand", "animationName": "Two"}])");
    EXPECT_EQ(StrokeMetadataUtil::GetStrokeTickDuration(Forehand, 0.05f, metadata), 2);
    EXPECT_EQ(StrokeMetadataUtil::GetStrokeTickDuration(Backhand, 0.05f, metadata), 4);
    EXPECT_FLOAT_EQ(StrokeMetadataUtil::GetStrokeRecoverDistance(Backhand, metadata), 0.4f);
    EXPECT_EQ(StrokeMetadataUtil::GetStrokeRecoverDistance(Forehand, metadata), 0);

    std::vector<std::string> errors;
    const LogListener listener(errors);
    EXPECT_EQ(StrokeMetadataUtil::GetStrokeContactTimeTickDuration(Service, 0.05f, metadata), 2);
    EXPECT_EQ(StrokeMetadataUtil::GetPrepareAnimationTickDuration(Service, 0.05f, metadata), 4);
    EXPECT_EQ(errors,
              (std::vector<std::string>{"Swing animation not found for type {swingGraphType} ({strokeType})",
                                        "Prepare animation not found for type {prepareGraphType} ({strokeType})"}));
}

}  // namespace
