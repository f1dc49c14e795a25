#include "core/security/SensitiveWordUtil.h"

#include "core/logging/Logger.h"
#include "core/util/Utf16.h"
#include "platform/data/DataAsset.h"

namespace Utils {

namespace {

// Returns false for digits, the letters A to Z and a to z, and Chinese and Japanese characters. Returns true for
// everything else, even for other letters.
bool IsSymbol(char16_t c) {
    return !((c >= u'0' && c <= u'9') || (c >= u'A' && c <= u'Z') || (c >= u'a' && c <= u'z') ||
             (c >= 0x2E80 && c <= 0x9FFF));
}

}  // namespace

void SensitiveWordUtil::InitSensitiveWordMap(std::span<const std::string> words) {
    root = {};
    for (const std::string& word : words) {
        Node* node = &root;
        for (const char16_t c : ToUtf16(word)) {
            auto& child = node->children[c];
            if (!child) child = std::make_unique<Node>();
            node = child.get();
        }
        if (node != &root) node->isEnd = true;
    }
}

bool SensitiveWordUtil::InitSensitiveWordMap(const std::filesystem::path& shippedList) {
    try {
        cacheWords = Platform::LoadDataAsset<std::vector<std::string>>(shippedList);
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "The list of sensitive words cannot be read");
        return false;
    }
    InitSensitiveWordMap(cacheWords);
    return true;
}

size_t SensitiveWordUtil::SearchSensitiveWord(std::u16string_view text, size_t begin) const {
    const Node* node = &root;
    size_t length = 0;
    for (size_t at = begin; at < text.size(); ++at) {
        if (IsSymbol(text[at])) continue;
        const auto child = node->children.find(text[at]);
        if (child == node->children.end()) break;
        // At a word's last letter, don't move to the child node. The next letter is then compared with the last letter
        // again, so that repetitions also match, as in "baddd".
        if (child->second->isEnd) {
            length = at + 1 - begin;
        } else {
            node = child->second.get();
        }
    }
    return length;
}

std::vector<std::string> SensitiveWordUtil::GetAllSensitiveWords(std::string_view text) const {
    const std::u16string units = ToUtf16(text);
    std::vector<std::string> words;
    for (size_t at = 0; at < units.size();) {
        const size_t length = SearchSensitiveWord(units, at);
        if (length > 0) words.push_back(ToUtf8(std::u16string_view(units).substr(at, length)));
        at += std::max<size_t>(length, 1);
    }
    return words;
}

std::string SensitiveWordUtil::ReplaceSensitiveWords(std::string_view text) const {
    std::u16string units = ToUtf16(text);
    for (size_t at = 0; at < units.size();) {
        const size_t length = SearchSensitiveWord(units, at);
        units.replace(at, length, length, u'*');
        at += std::max<size_t>(length, 1);
    }
    return ToUtf8(units);
}

}  // namespace Utils
