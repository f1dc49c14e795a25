#include "screens/cards/skins/UILoaderView.h"

#include "model/text/MetagameUtil.h"
#include "scene/art/OutfitDownloads.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

namespace MetagameUtil = Metagame::MetagameUtil;

namespace {

// "1.0/2 MB"
std::string LoadedSize(const OutfitDownloads::Bundles::Stats& stats) {
    const auto total = MetagameUtil::FormatBytesWithSuffix(static_cast<int64_t>(stats.bytesTotal));
    return MetagameUtil::FormatBytes(static_cast<int64_t>(stats.bytesDone), total.format, 1) + "/<color=#7bf5b5>" +
           total.text + "</color>";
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
    if (!outfits->WillNeedDownload(bundle).needsDownload) return Object().Destroy();
    const bool hasFailed = outfits->HasFailed(bundle);
    running->SetActive(!hasFailed);
    error->SetActive(hasFailed);
    const auto stats = outfits->GetDownloadStats(bundle);
    if (!stats.isInProgress) return;
    loadingBar->SetValue(static_cast<float>(stats.bytesDone) /
                         static_cast<float>(std::max<uint64_t>(stats.bytesTotal, 1)));
    if (loadedSize) loadedSize->SetText(LoadedSize(stats));
}

void UILoaderView::OnDestroyed() {
    if (outfits) outfits->StopWaiting(bundle);
}

}  // namespace Marrowvale
