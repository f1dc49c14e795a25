#include "court/hud/emoji/UIGameplayEmojiPanelView.h"

#include "stage/Stage.h"
#include "stage/ui/Ui.h"

using namespace Platform;

void UIGameplayEmojiPanelView::OnCreated() {
    CanvasView::OnCreated();
    clicks.push_back(chatButton->onClick.Add([this] { OnChatButtonClick(); }));
    clicks.push_back(emojiTab->onClick.Add([this] { SelectPage(true); }));
    clicks.push_back(messageTab->onClick.Add([this] { SelectPage(false); }));
    clicks.push_back(blockButton->onClick.Add([this] {
        muteCallback();
        SetupMute(!chatBlocked);
    }));
}

void UIGameplayEmojiPanelView::SetContent(const Content& content, UIEmojiPanelButton::Callback say, bool isMuted,
                                          std::function<void()> onMute) {
    const auto sayOnce = [this, say = std::move(say)](const std::string& id) {
        say(id);
        DisablePanel();
    };
    for (const Content::Emoji& emoji : content.emojis) {
        auto& button = emojiPrefab->Create<UIEmojiButtonView>(*panelEmojiHolder);
        button.Setup(emoji.id, emoji.sprite, sayOnce);
        buttons.push_back(&button);
    }
    for (const Content::Message& message : content.messages) {
        auto& button = speechBubblePrefab->Create<UISpeechBubbleButtonView>(*panelSpeechBubbleHolder);
        button.Setup(message.id, message.text, sayOnce);
        buttons.push_back(&button);
    }
    PlacePages(0.0f, PageDistance());
    muteCallback = std::move(onMute);
    SetupMute(isMuted);
    panel->SetActive(false);
}

void UIGameplayEmojiPanelView::SetupMute(bool muted) {
    chatBlocked = muted;
    btOn->SetActive(!muted);
    btOff->SetActive(muted);
    for (const auto& button : buttons) button->SetIsEnabled(!muted);
    chatBlockedIcon->SetActive(muted);
    closeblack->SetActive(muted);
}

void UIGameplayEmojiPanelView::OnChatButtonClick() {
    if (panelIsActive) {
        DisablePanel();
    } else {
        EnablePanel();
    }
}

void UIGameplayEmojiPanelView::SetButtonOpen(bool open) {
    chatButtonOpen->SetActive(open);
    chatButtonClosed->SetActive(!open);
}

void UIGameplayEmojiPanelView::EnablePanel() {
    touchTime = 0.0f;
    outside->SetActive(true);
    panel->SetActive(true);
    panelAnimation->Play(0.0, [this] { panelIsActive = true; });
    SetButtonOpen(true);
}

void UIGameplayEmojiPanelView::DisablePanel() {
    touchTime = 0.0f;
    panelIsActive = false;
    outside->SetActive(false);
    if (panelAnimation->IsPlaying()) panelAnimation->Complete();
    panelAnimation->PlayReverse(0.0, [this] { panel->SetActive(false); });
    SetButtonOpen(false);
}

void UIGameplayEmojiPanelView::OnBackPressed() {
    if (panelIsActive) DisablePanel();
}

void UIGameplayEmojiPanelView::HideEmojiPanelView() {
    chatButtonAnimation->PlayReverse();
    OnBackPressed();
}

void UIGameplayEmojiPanelView::UpdateEmojiButtonPosition() {
    RectTransform& place = chatButton->GetRect();
    place.SetAnchoredPosition(place.AnchoredPosition() + endMatchMove);
    SetDepth(GetDepth() + 0.5f);  // in front of the end screen, but behind its popups
}

void UIGameplayEmojiPanelView::SelectPage(bool emojis) {
    isEmojiSelected = emojis;
    emojiEnableBtn->SetActive(emojis);
    speechDisableBtn->SetActive(emojis);
    emojiDisableBtn->SetActive(!emojis);
    speechEnableBtn->SetActive(!emojis);
    isSliding = true;
}

void UIGameplayEmojiPanelView::OnFrame() {
    if (panelIsActive) CloseOnTouchOutside();
    if (isSliding) Slide();
}

void UIGameplayEmojiPanelView::CloseOnTouchOutside() {
    for (const Touch& touch : Stage::Of(GetEngine())->input.Touches()) {
        if (!panelIsActive || UIClick(touch.position)) continue;
        touchTime += GetEngine().time.deltaTime;
        if (touchTime > 0.025f) DisablePanel();
    }
}

bool UIGameplayEmojiPanelView::UIClick(Vector2 point) const {
    std::vector<UiHit> hits;
    Ui::Of(GetEngine()).RayCast(point, hits);
    return std::ranges::any_of(hits, [this](const UiHit& hit) {
        const SceneObject* object = hit.object;
        if (object == outside.Get()) return false;
        while (object && object != &Object()) object = object->Parent();
        return object != nullptr;
    });
}

float UIGameplayEmojiPanelView::PageDistance() const {
    return chatPanel->Size().x * 0.5f + 40.0f + pnSpeech->Size().x * 0.5f;
}

void UIGameplayEmojiPanelView::PlacePages(float emojiX, float speechX) {
    pnEmoji->SetAnchoredPosition({emojiX, pnEmoji->AnchoredPosition().y});
    pnSpeech->SetAnchoredPosition({speechX, pnSpeech->AnchoredPosition().y});
}

// Slides both pages of the panel towards their positions. In each frame, a page covers a fraction of the remaining
// distance, plus one unit. Without this unit, it would never quite arrive.
void UIGameplayEmojiPanelView::Slide() {
    const float emojiX = pnEmoji->AnchoredPosition().x, speechX = pnSpeech->AnchoredPosition().x;
    const float left = isEmojiSelected ? -emojiX : speechX;
    if (left <= 0.0f) {
        isSliding = false;
        if (left < 0.0f) PlacePages(isEmojiSelected ? 0.0f : -PageDistance(), isEmojiSelected ? PageDistance() : 0.0f);
        return;
    }
    const float step = GetEngine().time.deltaTime * animationSpeed * left * 0.5f + 1.0f;
    const float way = isEmojiSelected ? step : -step;
    PlacePages(emojiX + way, speechX + way);
}
