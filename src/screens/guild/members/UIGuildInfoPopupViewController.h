#pragma once

#include "metagame/clients/guild/GuildRecords.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/guild/GuildScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

namespace Guild {
class GuildController;
}

class UIGuildInfoPopupView final : public UI::CanvasView {
public:
    const Platform::ViewTemplate* cellTemplate = nullptr;
    Platform::Ref<Platform::Text> guildName, guildDesc, guildMin, guildMembers;
    Platform::Ref<Platform::Picture> guildLogoBg, guildLogo;
    Platform::Ref<Platform::SceneObject> openOnHolder, openOffHolder, loadingView;
    Platform::Ref<Platform::Button> editButton, translateButton, revertButton, joinButton, unjoinButton, leaveButton;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<Platform::RowList> enhanceScroll;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cellTemplate, guildName, guildDesc, guildMin, guildMembers, guildLogoBg, guildLogo,
                 openOnHolder, openOffHolder, loadingView, editButton, translateButton, revertButton, joinButton,
                 unjoinButton, leaveButton, close, enhanceScroll, transitionEnter)
};

// The popup that shows a guild with its members. Players without a guild can ask to join, members can leave, and
// leaders can manage the guild.
class UIGuildInfoPopupViewController final : public UI::PopupViewController<UIGuildInfoPopupView>,
                                             public Platform::IRowListSource {
public:
    UIGuildInfoPopupViewController(UIGuildInfoPopupView& view, UIViewControllerFactory& screens,
                                   const GuildInfoRequest& request);

    void Present() override;
    void Dismiss() override;

    int RowCount(const Platform::RowList&) override { return static_cast<int>(members.size()); }
    float RowSize(const Platform::RowList&, int row) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

private:
    using Member = Metagame::GuildInfoMemberData;

    bool IsOwn() const;
    void Setup();
    void ShowGuild();
    void ShowDescription(bool isTranslated);
    void UpdateMode();
    Platform::Task<> ReqGuildInfo();
    void ReloadData();
    void OpenRow(int row);

    Platform::Task<> JoinGuildAsync();
    Platform::Task<bool> AskToJoin();
    // Returns what the player should know before leaving the guild or withdrawing a request to join it.
    std::string ConsequencesOfLeaving() const;
    Platform::Task<> LeaveGuildAsync();
    void EditGuild();
    Platform::Task<> TranslateAsync();
    Platform::Task<> KickMember(Member member);
    Platform::Task<> ChangeRank(Platform::Task<bool> request);
    // Runs `change`, which promotes, demotes or kicks a member. Does nothing if another change is still running. Until
    // the change is done, the buttons for such changes are disabled.
    void ChangeMembers(std::function<Platform::Task<>()> change);
    // Asks the player for confirmation, and calls `act` if they agree.
    void Confirm(const std::string& title, const std::string& message, std::function<void()> act);
    void ShowMessage(const std::string& key, const std::vector<std::string>& arguments = {}) const;

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Guild::GuildController& guild;
    const SharedGuild info;
    const std::function<void()> onDismissed;
    std::vector<Member> members;
    int openRow = -1;
    float openness = 0.0f;  // how far the open row has unfolded, from 0 to 1
    Platform::Tween opening;
    bool isChangingMembers = false;
    std::string newGuildDesc;  // the translated description; empty until the player asks for it
    std::vector<Platform::Subscription> taps;
};

}  // namespace Marrowvale
