#pragma once

#include <string>
#include <vector>

#include "platform/math/Color.h"

// The names of the pictures that represent players and guilds: avatars, flags and logos. Screens use these names to
// load the pictures. The functions named Get...Asset return a default if the requested name is unknown.
namespace Metagame {

struct AvatarAsset {
    std::string AvatarName;
    std::string Sprite;
    std::string Tile;  // colour behind the player's face

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.AvatarName);
        visit("sprite", self.Sprite);
        visit("tile", self.Tile);
    }
};

struct AvatarsCollection {
    static constexpr const char* DEFAULT_AVATAR = "avatar_default";

    std::vector<AvatarAsset> Avatars;  // in the order in which players choose from them

    // Returns the default avatar if the name is empty, and null if the name is unknown. The search is case-insensitive.
    const AvatarAsset* Get(const std::string& avatarName) const;
    const AvatarAsset* GetAvatarAsset(const std::string& avatarName) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("avatars", self.Avatars);
    }
};

enum class Continent { Europe, NorthAmerica, Asia, LatinAmerica, Oceania, Africa, Other };

struct FlagAsset {
    Metagame::Continent Continent = Metagame::Continent::Other;
    std::string CountryCode;  // in capital letters
    std::string CountryName;
    std::string Sprite;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("continent", self.Continent);
        visit("code", self.CountryCode);
        visit("name", self.CountryName);
        visit("sprite", self.Sprite);
    }
};

struct FlagsCollection {
    static constexpr const char* DEFAULT_FLAG = "DEFAULT";

    std::vector<FlagAsset> Flags;

    const FlagAsset* Get(const std::string& countryCode) const;
    const FlagAsset* GetFlagAsset(const std::string& countryCode) const;
    // Returns the text key for the name of the continent.
    static std::string ContinentName(Continent continent);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("flags", self.Flags);
    }
};

struct GuildLogoAsset {
    std::string Name;
    std::string Sprite;
    std::string BgSprite;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("sprite", self.Sprite);
        visit("background", self.BgSprite);
    }
};

struct GuildColorAsset {
    std::string Name;
    std::string Color;  // written like "#2FD3AE"

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("name", self.Name);
        visit("color", self.Color);
    }
};

// The pictures and colours of guild logos. A guild stores its logo as one string, such as "tiger@green".
struct GuildLogosCollection {
    static constexpr const char* DEFAULT_LOGO = "default";
    static constexpr const char* DEFAULT_COLOR = "green";

    std::vector<GuildLogoAsset> GuildLogos;
    std::vector<GuildColorAsset> GuildColors;

    struct Names {
        std::string logo, color;
        friend bool operator==(const Names&, const Names&) = default;
    };
    static Names GetNames(const std::string& logoText);
    static std::string GetFullName(const GuildLogoAsset& logo, const GuildColorAsset& color) {
        return logo.Name + "@" + color.Name;
    }

    const GuildLogoAsset* GetLogo(const std::string& name) const;
    const GuildColorAsset* GetColor(const std::string& name) const;
    const GuildLogoAsset* GetGuildLogoAsset(const std::string& name) const;
    const GuildColorAsset* GetGuildColorAsset(const std::string& name) const;
    std::pair<const GuildLogoAsset*, const GuildColorAsset*> GetAsset(const std::string& logoText) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("logos", self.GuildLogos);
        visit("colors", self.GuildColors);
    }
};

}  // namespace Metagame
