#include "screens/guild/home/GuildChatList.h"

#include <algorithm>
#include <tuple>

#include "screens/guild/SanitizeUserText.h"
#include "social/guild/GuildController.h"

namespace Marrowvale {

using Guild::ChatType;
using Guild::GuildChatData;
using Platform::SceneObject;

namespace {

constexpr int32_t OlderMessages = 60;

bool IsEmoticon(const GuildChatData& message) { return Chat::ChatController::IsEmoticon(message.Chat); }

// Sorts entries by time, but keeps requests that wait for this player below all messages. Otherwise, nobody would see
// them after a few more messages. Requests to join are last, so that they don't move under the player's finger when a
// request for racket strings disappears.
auto PlaceOf(const std::shared_ptr<Guild::IGuildChatData>& entry) {
    const auto* help = dynamic_cast<const Guild::GuildChatEnergyData*>(entry.get());
    const bool mayHelp = help && help->MayHelp();
    return std::tuple(entry->Type == ChatType::JoinRequest, mayHelp, entry->Place());
}

}  // namespace

void GuildChatList::OnCreated() {
    textStyle->Object().SetActive(false);
    List().SetPadding({.left = 36, .right = 36, .top = 36, .bottom = 13});
    List().SetSource(*this);
    scrolling = List().onScrolling.Add([this](bool begins) {
        if (begins || List().ScrollPosition() != 0.0f || rows.empty()) return;
        auto& chat = *Chat::ChatController::Instance(GetEngine());
        StartRoutine(chat.RequestHistory(OlderMessages));
    });
}

// Updates the list when it's shown, because it ignores new messages while it's hidden.
void GuildChatList::OnEnabled() {
    if (!screens) return;
    UpdateRows();
    ScrollToNewest();
}

void GuildChatList::Setup(const UIViewControllerFactory& newScreens, GuildChatBaseView::ShowProfile newShowProfile) {
    screens = &newScreens;
    showProfile = std::move(newShowProfile);
    UpdateRows();
}

void GuildChatList::UpdateRows() {
    rows.clear();
    for (const auto& [key, entry] : Guild::GuildController::Instance(GetEngine())->GuildChatList) {
        // Skip notices about a player whose name isn't known yet.
        const bool isNameless = entry->Type == ChatType::Notice && entry->Sender.empty();
        if (!isNameless) rows.push_back(entry);
    }
    std::ranges::stable_sort(rows, {}, PlaceOf);
    // Keep only the last few requests below the messages. Otherwise, many requests would hide the whole chat, even a
    // message that the player has just written.
    constexpr std::ptrdiff_t MostBelow = 3;
    const auto rest = rows.end() - std::min(std::ssize(rows), MostBelow);
    std::ranges::stable_sort(rows.begin(), rest, {}, &Guild::IGuildChatData::Place);
    List().ReloadInPlace();
}

bool GuildChatList::IsShowLastMessage() const { return List().ScrollPosition() >= List().ScrollSize() - 1.0f; }

void GuildChatList::ScrollToNewest() {
    List().JumpTo({.index = List().Count() - 1, .listShare = 1.0f, .rowShare = 1.0f});
}

void GuildChatList::Refresh(bool keep) {
    if (!Object().IsActiveInHierarchy()) return;
    const bool wasAtNewest = IsShowLastMessage();
    UpdateRows();
    if (!keep || wasAtNewest) ScrollToNewest();
}

// Called after older entries have been added at the top. Scrolls so that the visible rows stay in place.
void GuildChatList::AddHistories() {
    if (!Object().IsActiveInHierarchy()) return;
    const bool wasAtNewest = IsShowLastMessage();
    const float size = List().ScrollSize(), position = List().ScrollPosition();
    UpdateRows();
    if (wasAtNewest) return ScrollToNewest();
    List().SetScrollPosition(std::clamp(position + List().ScrollSize() - size, 0.0f, List().ScrollSize()));
}

GuildChatLeftItemView::Translation& GuildChatList::TranslationOf(const GuildChatData& message) {
    auto& translation = translations[message.Key];
    if (!translation.onChanged) {
        translation.onChanged = [this, key = message.Key] {
            textHeights.erase(key);
            List().ReloadInPlace();
        };
    }
    return translation;
}

float GuildChatList::TextHeight(const GuildChatData& message) {
    const auto [height, isNew] = textHeights.try_emplace(message.Key);
    if (isNew) {
        const auto translation = translations.find(message.Key);
        const bool isTranslated = translation != translations.end() && translation->second.isShown;
        const std::string text = SanitizeUserText(GetEngine(), isTranslated ? translation->second.text : message.Chat);
        height->second = textStyle->Measure(text, textWidth).y;
    }
    return height->second;
}

float GuildChatList::RowSize(const Platform::RowList&, int row) {
    const Guild::IGuildChatData& entry = *rows.at(static_cast<size_t>(row));
    if (entry.Type == ChatType::Notice) return noticeHeight;
    if (entry.Type == ChatType::Energy || entry.Type == ChatType::EnergyRequest) return energyHeight;
    const auto* message = dynamic_cast<const GuildChatData*>(&entry);
    if (!message) return joinHeight;
    const bool isOwn = entry.Type == ChatType::Right;
    if (IsEmoticon(*message)) return isOwn ? rightEmoticonHeight : leftEmoticonHeight;
    return (isOwn ? rightHeight : leftHeight) + TextHeight(*message);
}

template <class Cell, class... Args>
SceneObject& GuildChatList::Message(const Platform::ViewTemplate& cell, const GuildChatData& message, Args&&... args) {
    SceneObject& view = List().Take(cell);
    view.Get<Cell>()->SetView(*screens, message, std::forward<Args>(args)...);
    return view;
}

SceneObject& GuildChatList::RowView(Platform::RowList& list, int row) {
    const Guild::IGuildChatData& entry = *rows.at(static_cast<size_t>(row));
    if (const auto request = std::dynamic_pointer_cast<Guild::GuildChatEnergyData>(rows[static_cast<size_t>(row)])) {
        const bool isOwn = entry.Type == ChatType::Energy;
        SceneObject& view = list.Take(isOwn ? *energyCell : *energyRequestCell);
        if (isOwn) {
            view.Get<GuildChatEnergyItemView>()->SetView(*request);
        } else {
            view.Get<GuildChatReqEnergyItemView>()->SetView(request);
        }
        return view;
    }
    if (const auto* notice = dynamic_cast<const Guild::GuildChatNoticeData*>(&entry)) {
        SceneObject& view = list.Take(*noticeCell);
        view.Get<GuildChatNoticeItemView>()->SetView(*screens, *notice);
        return view;
    }
    if (const auto* message = dynamic_cast<const GuildChatData*>(&entry)) {
        if (entry.Type == ChatType::Right) {
            const GuildChatBaseView::ShowProfile none;
            return IsEmoticon(*message) ? Message<GuildChatEmoticonItemView>(*rightEmoticonCell, *message, none)
                                        : Message<GuildChatRightItemView>(*rightCell, *message, none);
        }
        return IsEmoticon(*message)
                   ? Message<GuildChatEmoticonItemView>(*leftEmoticonCell, *message, showProfile)
                   : Message<GuildChatLeftItemView>(*leftCell, *message, showProfile, TranslationOf(*message));
    }
    SceneObject& view = list.Take(*joinCell);
    const auto request = std::dynamic_pointer_cast<Guild::GuildChatJoinRequestData>(rows[static_cast<size_t>(row)]);
    view.Get<GuildChatJoinItemView>()->SetView(request);
    return view;
}

}  // namespace Marrowvale
