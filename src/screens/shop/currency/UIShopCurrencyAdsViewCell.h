#pragma once

#include "metagame/caches/shop/IPlayerShopCacheReadonly.h"
#include "metagame/clients/shop/ShopClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Utils {
struct StoreCurrencyAds;
}

namespace Marrowvale {

class IUICurrencyAnimator;

// The cell in which the player can watch a video to get coins or gems. The number of videos is limited until a
// countdown ends.
class UIShopCurrencyAdsViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> timeLabel, countLabel, moneyNum;
    Platform::Ref<Platform::Button> watchVideoBtn;
    Platform::Ref<Platform::SceneObject> limitReachedPanel, tip;

    Platform::Event<> Updated;  // called every frame
    void OnFrame() override { Updated(); }

    void Setup(const ScreenServices& services, int32_t count, int32_t limit, int32_t amount, bool adReady);
    void TimePress(const ScreenServices& services, int64_t totalSeconds);

    FIELDS(timeLabel, countLabel, moneyNum, watchVideoBtn, limitReachedPanel, tip)

private:
    int64_t lastTotalSeconds = -1;
};

// Controls the video cell in one section of the shop: shows how many videos are left, plays the video, and gives the
// player the reward. The back-end also counts the videos.
class ShopVideos final : public Platform::Tracked {
public:
    using StoreAds = Metagame::IPlayerShopCacheReadonly::StoreAds;

    // All arguments must outlive this object. onChanged is called when the number of available videos might have
    // changed.
    ShopVideos(UIViewControllerFactory& screens, StoreAds kind, UIShopCurrencyAdsViewCell& cell,
               IUICurrencyAnimator& wallet, std::function<void()> onChanged);

    static bool IsVideoEnable(const ScreenServices& services, StoreAds kind);
    static bool CanWatchVideo(const ScreenServices& services, StoreAds kind);
    bool CanShowTip() const;
    // Returns whether there are videos that the player hasn't noticed yet. When the number of watched videos is reset,
    // the videos count as new again.
    bool HasNews() const;
    void MarkSeen(bool isSeen);
    void UpdateAds();

private:
    const Utils::StoreCurrencyAds& Terms() const;
    void OnFrame();
    void WatchVideo();
    void Claim();

    UIViewControllerFactory& screens;
    const StoreAds kind;
    UIShopCurrencyAdsViewCell& cell;
    IUICurrencyAnimator& wallet;
    const std::function<void()> onChanged;
    const std::unique_ptr<Metagame::ShopClient> shop;
    Platform::Subscription frames, taps, readiness;
};

}  // namespace Marrowvale
