#pragma once

#include "modules/languages/CompositeFormat.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "ui/data/UIProfileStatsEntry.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

// One statistic of a player's career, with a title. The view template sets which statistic is shown and how the value
// is formatted.
class UIProfileStatsItemView final : public Platform::UiBehaviour {
public:
    Game::UI::Profile::Source::PlayerStatType StatType() const { return statData.statType; }
    void SetValue(const std::string& value) {
        textValue->SetText(FormatComposite(statData.format, {value}).value_or(value));
    }

    void OnCreated() override { textTitle->SetText(UI::Framework::Of(GetEngine()).localize(statData.titleKey)); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("textTitle", self.textTitle);
        visit("textValue", self.textValue);
        visit("key", self.statData.titleKey);
        visit("format", self.statData.format);
        visit("stat", self.statData.statType);
    }

private:
    Platform::Ref<Platform::Text> textTitle, textValue;
    Game::UI::Profile::Source::UIProfileStatsEntry statData;
};

}  // namespace Marrowvale

template <>
struct Platform::Json::EnumNames<Game::UI::Profile::Source::PlayerStatType> {
    using Type = Game::UI::Profile::Source::PlayerStatType;
    static constexpr std::pair<const char*, Type> Names[] = {
        {"TotalGames", Type::TotalGames},   {"GamesWon", Type::GamesWon},   {"WinRatio", Type::WinRatio},
        {"MaxTrophies", Type::MaxTrophies}, {"WinStreak", Type::WinStreak}, {"MaxWinStreak", Type::MaxWinStreak}};
};
