#include "CourtFixture.h"
#include "platform/data/DataError.h"

using namespace Gameplay;

namespace {

class EveryObjectTest : public CourtFixture {};

// Makes each template below assets/objects once, with all its fields. A new behaviour is named in
// CourtTemplates.
TEST_F(EveryObjectTest, CanBeMade) {
    const auto& templates = CourtTemplates(engine);
    EXPECT_FALSE(templates.Names().empty());
    for (const std::string& name : templates.Names()) {
        try {
            CourtTemplates(engine).Get(name).Create(engine.scenes.Active());
        } catch (const Platform::DataError& error) {
            // Rooms further down test the objects that only they can fill.
            const bool isTheirs = std::string_view(error.what()).find("there is no behaviour") != std::string_view::npos;
            if (!isTheirs) ADD_FAILURE() << error.what();
        }
    }
    const auto errors =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << "while it runs: " << error; });
    for (int i = 0; i < 3; ++i) Frame();
}

}  // namespace
