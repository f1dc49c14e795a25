#pragma once

#include <map>
#include <memory>
#include <vector>

#include "platform/data/Fields.h"
#include "platform/loop/Observable.h"
#include "screens/guild/home/GuildChatCells.h"
#include "stage/ui/widgets/RowList.h"

namespace Marrowvale {

// What the members of the player's guild have written, the newest at the foot. It stays where he has scrolled it, and
// follows the newest line while he has not.
class GuildChatList final : public Platform::Behaviour, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *joinCell = nullptr, *leftCell = nullptr, *noticeCell = nullptr, *rightCell = nullptr,
                                 *leftEmoticonCell = nullptr, *rightEmoticonCell = nullptr, *energyCell = nullptr,
                                 *energyRequestCell = nullptr;
    // Heights of the rows; of those with a text, what comes to its own height.
    float energyHeight = 168.0f, joinHeight = 168.0f, noticeHeight = 64.0f, leftHeight = 104.0f, rightHeight = 48.0f;
    float leftEmoticonHeight = 206.0f, rightEmoticonHeight = 150.0f;
    float textWidth = 630.0f;                 // of a message, before it is broken
    Platform::Ref<Platform::Text> textStyle;  // what messages look like

    Platform::Observable<bool> IsAtNewest{true};

    void Setup(const UIViewControllerFactory& screens, GuildChatBaseView::ShowProfile showProfile);
    // There are other entries; whether the list shall stay where it is, unless it shows the newest one.
    void Refresh(bool keep);
    // Older entries have come.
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
    // By the entries' keys.
    std::map<std::string, float> textHeights;
    std::map<std::string, GuildChatLeftItemView::Translation> translations;
    Platform::Subscription scrolling;
};

}  // namespace Marrowvale
