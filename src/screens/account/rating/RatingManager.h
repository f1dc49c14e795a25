#pragma once

#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// Asks the player to rate the game: after his second win or so, and once more after ten or a multiple of it, unless he
// has given five stars. The device remembers it.
class RatingManager {
public:
    // The services must outlive it.
    explicit RatingManager(const Marrowvale::ScreenServices& services);

    bool ShouldPresentRating() const;
    // The question counts as asked from now on.
    void PresentedRating();
    // In the store, instead of the game's own question.
    void ShowNativeRatingPopup();

    // What has come of the question.
    void Rate();  // five stars, which belong into the store
    void SaveFeedback(const std::string& content);

private:
    void GoToRealRating() const;
    void Mark(const char* key);

    const Marrowvale::ScreenServices& services;
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
