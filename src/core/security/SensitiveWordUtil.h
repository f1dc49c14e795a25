#pragma once

#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Utils {

// Finds and masks blacklisted words in texts that players write. Special characters between letters are ignored, so
// "b.a.d" is found as "bad". Case-sensitive.
class SensitiveWordUtil {
public:
    // Replaces the blacklist.
    void InitSensitiveWordMap(std::span<const std::string> words);
    // Loads the shipped blacklist, which is a JSON array. If that fails, returns false and keeps the current blacklist.
    bool InitSensitiveWordMap(const std::filesystem::path& shippedList);

    // Returns the shipped blacklist, so that callers can extend it.
    const std::vector<std::string>& CacheWords() const { return cacheWords; }

    std::vector<std::string> GetAllSensitiveWords(std::string_view text) const;
    bool ContainsSensitiveWords(std::string_view text) const { return !GetAllSensitiveWords(text).empty(); }
    // Replaces each character of a blacklisted word with an asterisk.
    std::string ReplaceSensitiveWords(std::string_view text) const;

private:
    struct Node {
        std::unordered_map<char16_t, std::unique_ptr<Node>> children;
        bool isEnd = false;
    };
    // Returns the length of the blacklisted word that starts at this index, or 0 if there is none. The length includes
    // special characters.
    size_t SearchSensitiveWord(std::u16string_view text, size_t begin) const;

    Node root;
    std::vector<std::string> cacheWords;
};

}  // namespace Utils
