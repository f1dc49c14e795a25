#pragma once

#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"

namespace Marrowvale {

class OutfitDownloads;

// How far an outfit or the pictures of outfits have come, in place of what they will show. One that has failed can be
// tried again; once it is there the view goes by itself. Whoever waits no longer destroys it.
class UILoaderView final : public Platform::UiBehaviour {
public:
    // Fills the place. Nothing for a bundle that needs no download.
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
    Platform::Ref<Platform::SceneObject> running, error;  // one of them is seen
    Platform::Ref<Platform::Button> retryButton;
    Platform::Ref<OutfitDownloads> outfits;
    std::string bundle;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
