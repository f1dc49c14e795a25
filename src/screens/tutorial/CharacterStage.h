#pragma once

#include <optional>

#include "model/cards/Deck.h"
#include "screens/hub/UIMainHubCamera.h"

namespace Marrowvale {

// The court behind a choice of characters, who stand on it side by side. The chosen one comes forward and swings, the
// others step back.
class CharacterStage final : public Platform::Behaviour {
public:
    static CharacterStage& Create(Platform::Scene& scene);

    // Another one, to the right of those who are there.
    void Add(const Metagame::Deck& deck);
    void Choose(std::optional<size_t> index);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Platform::Vector3 PlaceOf(size_t index) const;
    Platform::Vector3 PlaceAboveName(float side) const;

    Platform::Ref<UIMainHubCamera> camera;
    std::vector<Platform::Ref<Platform::SceneObject>> characters;  // empty while one is on his way
    std::optional<size_t> chosen;
};

}  // namespace Marrowvale
