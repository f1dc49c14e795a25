#include "court/hud/practice/TargetLevelCounts.h"

#include "court/presentation/targets/PracticeUtil.h"
#include "ui/views/Framework.h"

using namespace Gameplay;

void TargetLevelCounts::OnCreated() {
    const auto& localize = Marrowvale::UI::Framework::Of(GetEngine()).localize;
    for (size_t i = 0; i < levels.size(); ++i) {
        const auto level = static_cast<int32_t>(i);
        levels[i]->SetText(localize(PracticeUtil::GetPointsMessageKeyByLevel(level)));
        for (const auto& text : {levels[i], counts.at(i)}) text->SetColor(PracticeUtil::GetMessageColorByLevel(level));
    }
}

void TargetLevelCounts::Show(const std::vector<int32_t>& hits, const std::string& none) {
    for (size_t i = 0; i < hits.size(); ++i) counts.at(i)->SetText(hits[i] == 0 ? none : std::to_string(hits[i]));
}
