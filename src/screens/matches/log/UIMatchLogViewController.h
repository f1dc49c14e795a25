#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/matches/BattleLogClient.h"
#include "screens/matches/ReplayPlayerUtil.h"
#include "screens/matches/log/UIMatchLogViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/RowList.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

class UIProfileHubViewController;

class UIMatchLogView final : public UI::RegularView {
public:
    Platform::Ref<Platform::RowList> scroller;
    Platform::Ref<Platform::SceneObject> loadingView, messageLabel;
    const Platform::ViewTemplate* match = nullptr;

    FIELDS(scroller, loadingView, messageLabel, match)
};

// The list of the player's last matches. The player can watch their replays, share them, and compare the two players.
class UIMatchLogViewController final : public UI::UITabBarItemViewController<UIMatchLogView>,
                                       public Platform::IRowListSource {
public:
    UIMatchLogViewController(UIMatchLogView& view, UIViewControllerFactory& screens, UIProfileHubViewController& hub);

    // Requests the list of matches from the back-end if it hasn't been loaded yet.
    void Present() override;
    void Dismiss() override { requests.CancelRequests(); }

    int RowCount(const Platform::RowList&) override { return static_cast<int>(entries.size()); }
    float RowSize(const Platform::RowList&, int) override { return 456.0f; }
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

private:
    void PopulateUI(const std::vector<Metagame::BattleLogEntry>& history);
    void ShareClicked(const std::string& replayUrl) const;
    void OpponentClicked(const std::string& publicId);
    void CompareClicked(const Metagame::BattleLogEntry& match);

    UIViewControllerFactory& screens;
    UIProfileHubViewController& hub;  // the screen that presents the popups of this page
    const std::unique_ptr<Metagame::BattleLogClient> client;
    ReplayPlayerUtil replays;
    Utils::RequestCancelerUtil requests;
    std::vector<Metagame::BattleLogEntry> entries;
    bool isLoaded = false;
};

}  // namespace Marrowvale
