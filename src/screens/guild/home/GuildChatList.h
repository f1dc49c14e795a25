#pragma once

#include <map>
#include <memory>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/loop/Observable.h"
#include "screens/guild/home/GuildChatCells.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// The chat of the player's guild. The newest message is at the bottom, followed only by a few requests that this player
// can answer. While the last entry is visible, the list scrolls down to every new entry. Otherwise it stays where the
// player has scrolled to.
class GuildChatList final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *joinCell = nullptr, *leftCell = nullptr, *noticeCell = nullptr, *rightCell = nullptr,
                                 *leftEmoticonCell = nullptr, *rightEmoticonCell = nullptr, *energyCell = nullptr,
                                 *energyRequestCell = nullptr;
    // The heights of the rows. leftHeight and rightHeight are for text messages, and don't include the height of the
    // text.
    float energyHeight = 168.0f, joinHeight = 168.0f, noticeHeight = 64.0f, leftHeight = 104.0f, rightHeight = 48.0f;
    float leftEmoticonHeight = 206.0f, rightEmoticonHeight = 150.0f;
    float textWidth = 630.0f;                 // the width at which messages wrap
    Platform::Ref<Platform::Text> textStyle;  // a hidden text that measures messages

    Platform::Observable<bool> IsAtNewest{true};

    void Setup(const UIViewControllerFactory& screens, GuildChatBaseView::ShowProfile showProfile);
    // Updates the rows after entries have changed, then scrolls to the newest entry. If `keep` is true, the list keeps
    // its scroll position unless the newest entry was visible before.
    void Refresh(bool keep);
    // Call this when older entries have been loaded. Adds them above the others, without moving the visible rows.
    void AddHistories();
    void ScrollToNewest();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override { IsAtNewest.Set(IsShowLastMessage()); }

    int RowCount(const Platform::RowList&) override { return static_cast<int>(rows.size()); }
    float RowSize(const Platform::RowList&, int row) override;
    Platform::SceneObject& RowView(Platform::RowList& list, int row) override;

    FIELDS(joinCell, leftCell, noticeCell, rightCell, leftEmoticonCell, rightEmoticonCell, energyCell,
           energyRequestCell, energyHeight, joinHeight, noticeHeight, leftHeight, rightHeight, leftEmoticonHeight,
           rightEmoticonHeight, textWidth, textStyle)

private:
    using Entry = std::shared_ptr<Guild::IGuildChatData>;

    Platform::RowList& List() const { return *Object().Get<Platform::RowList>(); }
    bool IsShowLastMessage() const;
    void UpdateRows();
    float TextHeight(const Guild::GuildChatData& message);
    template <class Cell, class... Args>
    Platform::SceneObject& Message(const Platform::ViewTemplate& cell, const Guild::GuildChatData& message,
                                   Args&&... args);
    GuildChatLeftItemView::Translation& TranslationOf(const Guild::GuildChatData& message);

    const UIViewControllerFactory* screens = nullptr;
    GuildChatBaseView::ShowProfile showProfile;
    std::vector<Entry> rows;
    // The height of each message's text, and the translations of messages, by the key of the chat entry.
    std::map<std::string, float> textHeights;
    std::map<std::string, GuildChatLeftItemView::Translation> translations;
    Platform::Subscription scrolling;
};

}  // namespace Marrowvale
