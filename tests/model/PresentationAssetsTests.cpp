#include "model/people/PresentationAssets.h"

#include <gmock/gmock.h>

#include "core/util/Ascii.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"

using namespace Metagame;

namespace {

template <class Asset>
Asset Load(const char* name) {
    return Platform::LoadDataAsset<Asset>(Platform::AssetsFolder() / "metagame/art" / name);
}

TEST(PresentationAssetsTest, UnknownNamesGetTheDefaultAsset) {
    const auto avatars = Load<AvatarsCollection>("Avatars.json");
    EXPECT_EQ(avatars.GetAvatarAsset("PANDA")->AvatarName, "panda");
    EXPECT_EQ(avatars.GetAvatarAsset("")->AvatarName, "avatar_default");
    EXPECT_EQ(avatars.GetAvatarAsset("nobody")->AvatarName, "avatar_default");
    EXPECT_EQ(avatars.Get("nobody"), nullptr);

    const auto flags = Load<FlagsCollection>("Flags.json");
    EXPECT_EQ(flags.GetFlagAsset("ee")->CountryName, "Estonia");
    EXPECT_EQ(flags.GetFlagAsset("")->CountryCode, "DEFAULT");
    EXPECT_EQ(flags.GetFlagAsset("??")->CountryCode, "DEFAULT");
    for (const FlagAsset& flag : flags.Flags) {
        if (flag.CountryCode != FlagsCollection::DEFAULT_FLAG)
            EXPECT_EQ(flag.Sprite, "flags/" + Utils::ToLowerAscii(flag.CountryCode)) << "scoreboards expect this name";
    }
    EXPECT_EQ(FlagsCollection::ContinentName(Continent::Africa), "flag_africa");
    EXPECT_EQ(FlagsCollection::ContinentName(static_cast<Continent>(7)), "");

    const auto logos = Load<GuildLogosCollection>("GuildLogos.json");
    using Names = GuildLogosCollection::Names;
    EXPECT_EQ(logos.GetNames("tiger@coral@more"), (Names{"tiger", "coral"}));
    EXPECT_EQ(logos.GetNames("tiger"), (Names{"tiger", "green"}));
    EXPECT_EQ(logos.GetNames("@coral"), (Names{"default", "coral"}));
    EXPECT_EQ(logos.GetNames(""), (Names{"default", "green"}));
    const auto [logo, color] = logos.GetAsset("nothing@nothing");
    EXPECT_EQ(logos.GetFullName(*logo, *color), "default@green");
}

}  // namespace
