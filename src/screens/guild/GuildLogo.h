#pragma once

#include "core/tasks/Singleton.h"
#include "core/util/TextUtil.h"
#include "scene/art/PeopleArt.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Picture.h"

namespace Marrowvale {

// Shows a guild's logo, which is an emblem on a coloured shield. The logo's name contains the emblem and the colour,
// for example "tiger@green".
inline void ShowGuildLogo(Platform::Picture& shield, Platform::Picture& sign, const std::string& logo) {
    auto& engine = shield.GetEngine();
    const auto [asset, color] = ServiceOf<PeopleArt>(engine).guildLogos.GetAsset(logo);
    auto& sprites = Platform::Ui::Of(engine).sprites;
    shield.SetSprite(sprites.Load(asset->BgSprite));
    shield.SetColor(Utils::GetColorFromHtmlString(color->Color));
    sign.SetSprite(sprites.Load(asset->Sprite));
}

}  // namespace Marrowvale
