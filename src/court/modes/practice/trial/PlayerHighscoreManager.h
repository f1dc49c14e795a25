#pragma once

#include <vector>

#include "core/device/Preferences.h"

namespace Metagame {

// The player's best results in practice, which this device keeps. Hits are counted for each level of the targets.
class PlayerHighscoreManager {
public:
    explicit PlayerHighscoreManager(Marrowvale::Preferences& preferences) : preferences(preferences) {}

    static constexpr int32_t GetNeededOnlineHighscore() { return 600; }
    bool CanPlayOnline() const { return GetHighscore() >= GetNeededOnlineHighscore(); }
    int32_t GetHighscore() const;
    bool HasNewHighscore(int32_t score) const { return GetHighscore() < score; }
    void SetHighscore(int32_t score);  // unless the old one is better

    std::vector<int32_t> GetHighCounts() const;
    // Whether any of them is.
    bool HasNewHighCount(const std::vector<int32_t>& counts) const;
    // Each unless the old one is better.
    void SetHighCounts(const std::vector<int32_t>& counts);

private:
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
