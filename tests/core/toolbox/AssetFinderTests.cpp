#include "core/toolbox/AssetFinder.h"

#include <gtest/gtest.h>

namespace {

struct Racket {};

TEST(AssetFinder, FindsNothingOutsideTheEditor) {
    using namespace Marrowvale::Toolbox::Editor::AssetFinder;
    const std::vector<std::string> folders = {"assets"};
    EXPECT_TRUE(FindAssets<Racket>("racket", folders).empty());
    EXPECT_TRUE(FindAssetPaths<Racket>().empty());
    EXPECT_TRUE(FindAssetRepresentations<Racket>().empty());
    EXPECT_FALSE(FindFirstAsset<Racket>("racket"));
    EXPECT_FALSE(LoadAssetFromGUID<Racket>("racket"));
}

}  // namespace
