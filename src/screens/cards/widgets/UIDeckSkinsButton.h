#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// The button that opens a character's outfits, with a badge if there are new ones.
class UIDeckSkinsButton final : public Platform::UiBehaviour {
public:
    void SetupSkinsState(bool hasNewSkin) { newSkinBadge->SetActive(hasNewSkin); }
    void SetupClickCallback(std::function<void()> callback) {
        clicks = Object().Get<Platform::Button>()->onClick.Add(std::move(callback));
    }

    FIELDS(newSkinBadge)

private:
    Platform::Ref<Platform::SceneObject> newSkinBadge;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
