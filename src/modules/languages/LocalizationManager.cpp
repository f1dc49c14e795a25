#include "modules/languages/LocalizationManager.h"

#include <charconv>

#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Marrowvale {

namespace {

// Puts the arguments into the places {0}, {1} and so on; {{ and }} are the signs themselves. A place without an argument, or
// one that is no number, stays as it is written.
std::string Format(std::string_view text, const std::vector<std::string>& arguments) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const char sign = text[i];
        if ((sign == '{' || sign == '}') && text.substr(i + 1, 1) == std::string_view(&sign, 1)) {
            result += text[i++];
            continue;
        }
        const size_t end = sign == '{' ? text.find('}', i) : text.npos;
        size_t index = 0;
        if (end != text.npos && std::from_chars(&text[i + 1], &text[end], index).ptr != &text[i + 1] &&
            index < arguments.size()) {
            result += arguments[index];
            i = end;
        } else {
            result += sign;
        }
    }
    return result;
}

}  // namespace

LocalizationManager::Table LocalizationManager::ReadTable(std::string_view json) {
    const boost::json::value texts = Platform::Json::ParseDataFile(json);
    if (!texts.is_object()) throw Platform::DataError("A table of texts must be an object");
    Table table;
    for (const auto& [key, text] : texts.get_object()) {
        if (!text.is_string()) throw Platform::DataError("The text of " + std::string(key) + " must be a string");
        table.emplace(key, text.get_string());
    }
    return table;
}

void LocalizationManager::Select(Language newLanguage, std::string newCulture, Table texts) {
    language = newLanguage;
    culture = std::move(newCulture);
    selected = std::move(texts);
}

const std::string* LocalizationManager::Find(const std::string& key) const {
    for (const Table* table : {&selected, &english}) {
        if (const auto text = table->find(key); text != table->end() && !text->second.empty()) return &text->second;
    }
    return nullptr;
}

std::string LocalizationManager::GetLocalizedString(const std::string& key,
                                                    const std::vector<std::string>& arguments) const {
    const std::string* text = Find(key);
    return text ? Format(*text, arguments) : key;
}

}  // namespace Marrowvale
