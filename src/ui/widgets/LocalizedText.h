#pragma once

#include <string>
#include <vector>

#include "modules/languages/LocalizationManager.h"
#include "platform/data/JsonRecord.h"
#include "platform/scene/Behaviour.h"

// Shows the text of a key in the player's language in place of the one that stands in the template, here or below:
//
//   Text "Winner"
//     + LocalizedText key=end_match_winner case=upper
class LocalizedText final : public Platform::Behaviour {
public:
    std::string key;
    Marrowvale::LocalizationPreprocess preprocess = Marrowvale::LocalizationPreprocess::None;

    // Further ones for the places of the text, behind those that it has.
    void SetParameters(const std::vector<std::string>& more);
    // Without languages, as in a preview, the template's own text stays.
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
