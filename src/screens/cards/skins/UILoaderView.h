#pragma once

#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"

namespace Marrowvale {

class OutfitDownloads;

// A placeholder for an outfit, or for pictures of outfits, while they are being downloaded. It shows the progress, and
// lets the player retry after an error. It destroys itself once the download is complete.
class UILoaderView final : public Platform::UiBehaviour {
public:
    // Starts to download the bundle, and creates a view that fills `place`. Returns null if the bundle needn't be
    // downloaded.
    static UILoaderView* ShowFor(const std::string& bundle, const std::string& viewTemplate,
                                 Platform::SceneObject& place);

    void OnFrame() override;
    void OnDestroyed() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("loadingBar", self.loadingBar);
        visit("loadedSize", self.loadedSize, Platform::MayBeMissing);
        visit("running", self.running);
        visit("error", self.error);
        visit("retryButton", self.retryButton);
    }

private:
    void Setup(const std::string& newBundle);

    Platform::Ref<Platform::Slider> loadingBar;
    Platform::Ref<Platform::Text> loadedSize;
    Platform::Ref<Platform::SceneObject> running, error;  // only one of them is visible
    Platform::Ref<Platform::Button> retryButton;
    Platform::Ref<OutfitDownloads> outfits;
    std::string bundle;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
