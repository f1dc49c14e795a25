#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// Leads to a character's outfits, and tells of new ones.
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
