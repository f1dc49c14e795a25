#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>

#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"

namespace Marrowvale {

// Parses sections of the remote configuration into structs, and caches these structs until the configuration's text
// changes.
class RemoteConfigSections {
public:
    using ReportFailure = std::function<void(const std::string& text)>;

    // If a section can't be converted, reportFailure is called with the configuration's text.
    explicit RemoteConfigSections(ReportFailure reportFailure) : reportFailure(std::move(reportFailure)) {}

    void SetText(std::string newText) {
        text = std::move(newText);
        records.clear();
    }

    // Returns the default if the section is missing or can't be converted.
    template <class T>
    std::shared_ptr<const T> Get(std::string_view section, const T& absent = {}) {
        const auto known = records.find(section);
        if (known != records.end() && known->second.type == typeid(T)) {
            return std::static_pointer_cast<const T>(known->second.record);
        }
        if (text.empty()) return std::make_shared<const T>(absent);
        auto record = std::make_shared<T>();
        try {
            const boost::json::value document = Platform::Json::Parse(text);
            const boost::json::value* json =
                document.is_object() ? document.get_object().if_contains(section) : nullptr;
            *record = json ? Utils::Convert<T>(*json) : absent;
        } catch (const Platform::DataError&) {
            *record = absent;
            if (reportFailure) reportFailure(text);
        }
        records.insert_or_assign(std::string(section), Entry{typeid(T), record});
        return record;
    }

private:
    struct Entry {
        std::type_index type;
        std::shared_ptr<const void> record;
    };

    ReportFailure reportFailure;
    std::string text;
    std::map<std::string, Entry, std::less<>> records;
};

}  // namespace Marrowvale
