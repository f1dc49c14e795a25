#pragma once

#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Utils {

// Finds and masks words of a blacklist in what players write. Signs between the letters do not hide a word: "b.a.d" is
// found as "bad". Capitals are other letters.
class SensitiveWordUtil {
public:
    // Replaces the list.
    void InitSensitiveWordMap(std::span<const std::string> words);
    // Takes the shipped list, a JSON array. False when there is none or it cannot be read: the list stays as it is.
    bool InitSensitiveWordMap(const std::filesystem::path& shippedList);

    // Of the shipped list, for those who add to it.
    const std::vector<std::string>& CacheWords() const { return cacheWords; }

    std::vector<std::string> GetAllSensitiveWords(std::string_view text) const;
    bool ContainsSensitiveWords(std::string_view text) const { return !GetAllSensitiveWords(text).empty(); }
    // With a star for every character of every word.
    std::string ReplaceSensitiveWords(std::string_view text) const;

private:
    struct Node {
        std::unordered_map<char16_t, std::unique_ptr<Node>> children;
        bool isEnd = false;
    };
    // How long the word is that begins there, with the signs before and in it; 0: there is none.
    size_t SearchSensitiveWord(std::u16string_view text, size_t begin) const;

    Node root;
    std::vector<std::string> cacheWords;
};

}  // namespace Utils
