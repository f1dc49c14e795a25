#include "CourtFixture.h"
#include "platform/data/DataError.h"
#include "scene/quality/ShaderVariantsWarmerUtil.h"
#include "stage/rendering/Renderer.h"

using namespace Gameplay;

namespace {

class EveryObjectTest : public CourtFixture {};

// Creates an object from each template in assets/objects, with all its fields.
TEST_F(EveryObjectTest, EveryTemplateCanBeCreated) {
    const auto& templates = CourtTemplates(engine);
    EXPECT_FALSE(templates.Names().empty());
    for (const std::string& name : templates.Names()) {
        try {
            CourtTemplates(engine).Get(name).Create(engine.scenes.Active());
        } catch (const Platform::DataError& error) {
            // Ignore behaviours that CourtTemplates doesn't know. They belong to packages that depend on this one and
            // have their own tests.
            const bool isTheirs =
                std::string_view(error.what()).find("there is no behaviour") != std::string_view::npos;
            if (!isTheirs) ADD_FAILURE() << error.what();
        }
    }
    const auto errors =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << "while it runs: " << error; });
    for (int i = 0; i < 3; ++i) Frame();
}

TEST_F(EveryObjectTest, ShadersAreLoadedBeforeAMatch) {
    std::set<std::string> ready;
    for (const std::string& variant : Utils::ShaderVariantsWarmerUtil::Load(stage).usual.High) {
        ready.insert(variant.substr(0, variant.find(' ')));
    }
    for (const char* name : {"Ball", "BallShade", "RandomPolarNetVisual", "TrajectoryVisual", "InputSpeedMeter",
                             "MoveInputFeedback", "MovementLineVisual", "OfficialReviewCamera", "PlayerServingMain",
                             "SwipeLineTrail", "TapToMoveMarker", "GroundTarget"}) {
        std::vector<Platform::Renderer*> renderers;
        CourtTemplates(engine).Get(name).Create(engine.scenes.Active()).CollectInChildren(renderers, true);
        for (const Platform::Renderer* renderer : renderers) {
            for (const auto& material : renderer->materials) {
                EXPECT_TRUE(ready.contains(material->shader->name)) << name << " needs " << material->shader->name;
            }
        }
    }
}

}  // namespace
