/*
 * Checks that the components of an entity blueprint survive a save, a trip through JSON text and a
 * load, and that bad component text is rejected. A blueprint holds components in two forms: typed
 * objects, and pairs of name and XML text in savedComponents. Save turns the first form into the
 * second, and Parse goes the other way. The first test takes the whole path through
 * ParseDataAsset, while the second fills savedComponents by hand and calls Parse directly.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "ecs/blueprints/EntityBlueprintAsset.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "platform/data/DataAsset.h"

using namespace Gameplay;
using Platform::DataError;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> Names(const EntityBlueprintAsset& blueprint) {
    std::vector<std::string> names;
    for (const auto& pair : blueprint.savedComponents) names.push_back(pair.componentName);
    return names;
}

TEST(EntityBlueprint, BlueprintSurvivesSavingAndLoading) {
    GameEntityBlueprintAsset blueprint;
    blueprint.AddComponent(ECSTeamComponent{Team::B});
    ECSFlightStateComponent flight;
    flight.InitialVelocity = {0.1f, -2.5e-7f, 30};
    flight.NetMeshBounds = {1, 2, 3, 4};
    flight.Constants.Gravity = -9.81f;
    blueprint.AddComponent(flight);
    blueprint.AddComponent(ECSBallComponent{7, 1.5f, 0.033f});
    blueprint.AddComponent(ECSCloseToLineComponent{});
    // This component is missing from the names expected below: Save leaves it out, although it
    // keeps ECSCloseToLine, which is also added with no values.
    blueprint.AddComponent(ECSLocalPlayerComponent{});
    blueprint.Save();
    EXPECT_THAT(Names(blueprint), ElementsAre("ECSBall", "ECSCloseToLine", "ECSFlightState", "ECSTeam"))
        << "components are saved in the context's order";
    EXPECT_THAT(blueprint.savedComponents[0].serializedComponent, HasSubstr("encoding=\"utf-8\""));

    const std::string file = Platform::Json::Write(Platform::Json::ToJson(blueprint));
    const auto loaded = Platform::ParseDataAsset<GameEntityBlueprintAsset>(file);
    EXPECT_EQ(loaded.Component<ECSBallComponent>()->Id, 7);
    EXPECT_EQ(loaded.Component<ECSBallComponent>()->RadiusInFlight, 0.033f);
    EXPECT_EQ(loaded.Component<ECSTeamComponent>()->Team, Team::B);
    EXPECT_EQ(loaded.Component<ECSFlightStateComponent>()->InitialVelocity, flight.InitialVelocity);
    EXPECT_EQ(loaded.Component<ECSFlightStateComponent>()->Constants.Gravity, -9.81f);
    EXPECT_EQ(loaded.Component<ECSFlightStateComponent>()->NetMeshBounds.height, 4.0f);
    EXPECT_NE(loaded.Component<ECSCloseToLineComponent>(), nullptr);
    EXPECT_EQ(loaded.Component<ECSPositionComponent>(), nullptr);
}

TEST(EntityBlueprint, MalformedComponentThrows) {
    TimeoutEntityBlueprintAsset blueprint;
    const auto parse = [&](const char* name, const char* text) {
        // The valid first entry overwrites what an earlier call left behind and gives a known Id
        // of 3, so a failure must come from the second entry.
        blueprint.savedComponents = {{"ECSOwner", "<ECSOwnerComponent><Id>3</Id></ECSOwnerComponent>"}, {name, text}};
        blueprint.Parse();
    };
    // Saved names lack the "Component" suffix that the XML element has, so this name isn't found
    // even though its text is well formed.
    EXPECT_THROW(parse("ECSOwnerComponent", "<ECSOwnerComponent/>"), std::out_of_range);
    EXPECT_THROW(parse("ECSOwner", "<ECSOwnerComponent><Id>x</Id></ECSOwnerComponent>"), DataError);
    EXPECT_THROW(parse("ECSOwner", "<ECSOwnerComponent>"), DataError);
    EXPECT_EQ(blueprint.Component<ECSOwnerComponent>()->Id, 3) << "components before the malformed one are kept";
    parse("ECSOwner", "<ECSOwnerComponent><Id>4</Id></ECSOwnerComponent>");
    EXPECT_EQ(blueprint.Component<ECSOwnerComponent>()->Id, 4) << "the later duplicate wins";
    // An index beyond the known components throws instead of returning false.
    EXPECT_THROW(blueprint.HasComponent(1000), std::out_of_range);
}

}  // namespace
