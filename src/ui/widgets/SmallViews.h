#pragma once

#include "platform/data/Fields.h"
#include "stage/StageAssets.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Picture.h"

// Shows a region's flag, or a globe if there is no flag for the region.
class UIRegionView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> image;

    // `region` is a code with two letters, such as "EE".
    void SetupRegion(std::string region) {
        for (char& letter : region) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        Platform::Ui& ui = Platform::Ui::Of(GetEngine());
        const std::string flag = "flags/" + region;
        image->SetSprite(
            ui.sprites.Load(region.size() == 2 && ui.sprites.Assets().Contains(flag + ".png") ? flag : "world"));
    }

    FIELDS(image)
};

// A placeholder for content that is still loading.
class UILoadingContentView final : public Platform::UiBehaviour {
public:
    void SetActive(bool active) { Object().SetActive(active); }
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
};

// Icons of the services with which players can sign in.
class ProviderAssetsManager {
public:
    explicit ProviderAssetsManager(Platform::Sprites& sprites) : sprites(sprites) {}
    std::shared_ptr<const Platform::Sprite> GetProviderSprite(const std::string& provider) const {
        return sprites.Load(provider);
    }

private:
    Platform::Sprites& sprites;
};
