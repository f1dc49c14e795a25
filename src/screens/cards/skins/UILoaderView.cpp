#include "screens/cards/skins/UILoaderView.h"

#include "model/text/MetagameUtil.h"
#include "scene/art/OutfitDownloads.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

namespace MetagameUtil = Metagame::MetagameUtil;

namespace {

// Formats the progress of a download, such as "1.0/2 MB".
std::string LoadedSize(uint64_t bytes, uint64_t bytesTotal) {
    const auto total = MetagameUtil::FormatBytesWithSuffix(static_cast<int64_t>(bytesTotal));
    return MetagameUtil::FormatBytes(static_cast<int64_t>(bytes), total.format, 1) + "/<color=#7bf5b5>" + total.text +
           "</color>";
}

}  // namespace

UILoaderView* UILoaderView::ShowFor(const std::string& bundle, const std::string& viewTemplate,
                                    Platform::SceneObject& place) {
    if (!ServiceOf<OutfitDownloads>(place.GetEngine()).WillNeedDownload(bundle).needsDownload) return nullptr;
    auto& view = UI::Framework::Of(place.GetEngine()).Views().Get(viewTemplate).Create<UILoaderView>(place);
    view.Setup(bundle);
    return &view;
}

void UILoaderView::Setup(const std::string& newBundle) {
    bundle = newBundle;
    outfits = &ServiceOf<OutfitDownloads>(GetEngine());
    clicks = retryButton->onClick.Add([this] { outfits->TryAgain(); });
    outfits->Load(bundle);
    OnFrame();
}

void UILoaderView::OnFrame() {
    if (!outfits) return;
    const auto need = outfits->WillNeedDownload(bundle);
    if (!need.needsDownload) return Object().Destroy();
    const bool hasFailed = outfits->HasFailed(bundle);
    running->SetActive(!hasFailed);
    error->SetActive(hasFailed);
    const uint64_t bytes = outfits->GetDownloadStats(bundle).bytesDone;
    loadingBar->SetValue(static_cast<float>(bytes) / static_cast<float>(std::max<uint64_t>(need.size, 1)));
    if (loadedSize) loadedSize->SetText(LoadedSize(bytes, need.size));
}

void UILoaderView::OnDestroyed() {
    if (outfits) outfits->CancelOnMobileData(bundle);
}

}  // namespace Marrowvale
