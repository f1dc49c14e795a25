#pragma once

#include <optional>

#include "model/cards/Deck.h"
#include "screens/hub/UIMainHubCamera.h"

namespace Marrowvale {

// The characters from which a new player chooses, side by side on a court. The chosen character steps forward and
// swings the racket, and the others step back.
class CharacterStage final : public Platform::Behaviour {
public:
    static CharacterStage& Create(Platform::Scene& scene);

    // Adds a character to the right of the characters that were added before.
    void Add(const Metagame::Deck& deck);
    void Choose(std::optional<size_t> index);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Platform::Vector3 PlaceOf(size_t index) const;
    Platform::Vector3 PlaceAboveName(float side) const;

    Platform::Ref<UIMainHubCamera> camera;
    std::vector<Platform::Ref<Platform::SceneObject>> characters;  // null while a character is loading
    std::optional<size_t> chosen;
};

}  // namespace Marrowvale
