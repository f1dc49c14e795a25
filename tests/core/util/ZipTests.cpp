#include "core/util/ZipUtil.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <minizip/unzip.h>

#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"

using namespace Utils;
using Platform::DataError;
using testing::ElementsAre;

namespace {

TEST(Gzip, RoundTripsTextsAndRejectsDamagedData) {
    for (const std::string& text : {std::string(), std::string("Zoë"), std::string(1000000, 'x')}) {
        EXPECT_EQ(ZipUtil::UncompressGZip(ZipUtil::CompressGzip(text)), text);
    }
    const std::string compressed = ZipUtil::CompressGzip("text");
    EXPECT_THROW(ZipUtil::UncompressGZip("no gzip"), DataError);
    EXPECT_THROW(ZipUtil::UncompressGZip(compressed.substr(0, compressed.size() - 1)), DataError);
    EXPECT_THROW(ZipUtil::UncompressGZip(""), DataError);
}

std::vector<std::string> Entries(const std::filesystem::path& archive) {
    std::vector<std::string> names;
    const unzFile zip = unzOpen64(archive.c_str());
    for (int result = unzGoToFirstFile(zip); result == UNZ_OK; result = unzGoToNextFile(zip)) {
        char name[256];
        unzGetCurrentFileInfo64(zip, nullptr, name, sizeof name, nullptr, 0, nullptr, 0);
        names.emplace_back(name);
    }
    unzClose(zip);
    return names;
}

TEST(Zip, PacksFoldersUpToASizeLimit) {
    const TemporaryFolder folder;
    for (const char* name : {"in/a", "in/b", "in/b.meta", "in/c/d", "in/e"})
        Platform::WriteFile(folder / name, "content");
    const auto archive = folder / "out.zip";
    const std::string base = folder.path.string() + "/";
    ZipUtil::CreateZip({folder / "in", folder / "in/b.meta"}, base, archive);
    EXPECT_THAT(Entries(archive), ElementsAre("in/e", "in/c/d", "in/b", "in/a", "in/b.meta"));
    ZipUtil::CreateZip({folder / "in"}, base, archive, 1);
    EXPECT_THAT(Entries(archive), ElementsAre("in/e"));
    EXPECT_THROW(ZipUtil::CreateZip({folder / "none"}, base, archive), DataError);
    EXPECT_THAT(Entries(archive), ElementsAre("in/e"));
}

}  // namespace
