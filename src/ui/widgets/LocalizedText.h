#pragma once

#include <string>
#include <vector>

#include "modules/languages/LocalizationManager.h"
#include "platform/data/JsonRecord.h"
#include "platform/scene/Behaviour.h"

// Translates a text into the player's language. Replaces the text on this object or, if there is none, the first text
// among its descendants:
//
//   Text "Winner"
//     + LocalizedText key=end_match_winner case=upper
class LocalizedText final : public Platform::Behaviour {
public:
    std::string key;
    Marrowvale::LocalizationPreprocess preprocess = Marrowvale::LocalizationPreprocess::None;

    // Appends values for the placeholders {0}, {1} and so on in the text. Values from earlier calls are kept.
    void SetParameters(const std::vector<std::string>& more);
    // Shows the text in the current language. If no translations are available, as in a preview, keeps the template's
    // text.
    void UpdateTextContent();

    void OnEnabled() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("key", self.key);
        visit("case", self.preprocess);
    }

private:
    std::vector<std::string> parameters;
    std::vector<Platform::Subscription> subscriptions;
};

template <>
struct Platform::Json::EnumNames<Marrowvale::LocalizationPreprocess> {
    using Case = Marrowvale::LocalizationPreprocess;
    static constexpr std::pair<const char*, Case> Names[] = {{"as-is", Case::None},
                                                             {"upper", Case::AllUpperCase},
                                                             {"lower", Case::AllLowerCase},
                                                             {"first", Case::FirstUpperCase},
                                                             {"words", Case::CamelCase}};
};
