#include <gmock/gmock.h>

#include "screens/download/UIRemoteDownloadPopupViewController.h"

using Marrowvale::DownloadSize;

namespace {

TEST(DownloadSizeTest, ProgressAndTotalUseTheSameUnit) {
    EXPECT_EQ(DownloadSize(5 << 20).ProgressText(2 << 20), "2/5 MB");
    EXPECT_EQ(DownloadSize(5 << 20).ProgressText(0), "0/5 MB");
    EXPECT_EQ(DownloadSize(1023).ProgressText(1000), "1,000/1,023 B");
    EXPECT_EQ(DownloadSize(1024).ProgressText(1024), "1/1 KB");
    EXPECT_FLOAT_EQ(DownloadSize(200).ShareOf(50), 0.25f);
    EXPECT_FLOAT_EQ(DownloadSize(200).ShareOf(300), 1.0f) << "the download is larger than announced";
}

}  // namespace
