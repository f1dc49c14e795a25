#pragma once

#include "platform/data/Fields.h"
#include "screens/guild/list/UIGuildListViewCell.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/RowList.h"
#include "stage/ui/widgets/TextField.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

class UIGuildListView final : public UI::RegularView {
public:
    const Platform::ViewTemplate *cellTemplate = nullptr, *firstCell = nullptr;  // the first suggestion is larger
    Platform::Ref<Platform::TextField> nameInputField;
    Platform::Ref<Platform::Button> searchButton, createButton;
    Platform::Ref<Platform::RowList> enhanceScroll;
    Platform::Ref<Platform::SceneObject> nothingFound;
    Platform::Ref<Platform::Text> whyNothing;

    FIELDS(cellTemplate, firstCell, nameInputField, searchButton, createButton, enhanceScroll, nothingFound, whyNothing)
};

// Lists guilds that the player can join, or the results of a search. Players without a guild can create one.
class UIGuildListViewController final : public UI::ViewControllerImplementation<UIGuildListView>,
                                        public Platform::IRowListSource {
public:
    UIGuildListViewController(UIGuildListView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub);

    void Present() override;

    int RowCount(const Platform::RowList&) override { return static_cast<int>(guilds.size()); }
    float RowSize(const Platform::RowList&, int row) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

private:
    using Guilds = std::vector<std::shared_ptr<Metagame::GuildData>>;

    Platform::Task<> ReqGuildList();
    Platform::Task<> SearchGuildAsync();
    // Sets the text that is shown if the list is empty.
    void Explain(const char* key);
    void SetupCells(const std::vector<Metagame::GuildData>& found, bool areSuggestions);
    bool IsLarge(int row) const { return row == 0 && hasSuggestion; }
    void ShowGuild(const std::shared_ptr<Metagame::GuildData>& guild);
    void CreateGuildCreatePopupView();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::shared_ptr<Metagame::GuildData> founding;  // the player's input for a new guild
    Guilds guilds;
    bool hasSuggestion = false;
    Platform::Subscription searches[2];
};

}  // namespace Marrowvale
