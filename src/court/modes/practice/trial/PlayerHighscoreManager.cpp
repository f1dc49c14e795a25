#include "court/modes/practice/trial/PlayerHighscoreManager.h"

#include <algorithm>

#include "court/presentation/targets/PracticeUtil.h"

namespace Metagame {

namespace {

constexpr const char* HighscoreKey = "highscore";
std::string CountKey(size_t level) { return "highcounts_" + std::to_string(level); }

}  // namespace

int32_t PlayerHighscoreManager::GetHighscore() const { return preferences.GetInt(HighscoreKey); }

void PlayerHighscoreManager::SetHighscore(int32_t score) {
    preferences.SetInt(HighscoreKey, std::max(GetHighscore(), score));
    preferences.Save();
}

std::vector<int32_t> PlayerHighscoreManager::GetHighCounts() const {
    std::vector<int32_t> counts;
    for (size_t level = 0; level < Gameplay::PracticeUtil::LevelCount; ++level) {
        counts.push_back(preferences.GetInt(CountKey(level)));
    }
    return counts;
}

bool PlayerHighscoreManager::HasNewHighCount(const std::vector<int32_t>& counts) const {
    return !std::ranges::equal(GetHighCounts(), counts, std::greater_equal());
}

void PlayerHighscoreManager::SetHighCounts(const std::vector<int32_t>& counts) {
    const std::vector<int32_t> old = GetHighCounts();
    for (size_t level = 0; level < old.size(); ++level) {
        preferences.SetInt(CountKey(level), std::max(old[level], counts.at(level)));
    }
    preferences.Save();
}

}  // namespace Metagame
