#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

namespace Marrowvale {

namespace MD5Util {

// A name that does not tell what it stands for: 32 upper-case hexadecimal digits, from the bytes and the salt of the
// settings.
std::string Hash(std::string_view bytes);

}  // namespace MD5Util

// The shipped data files: their hashed names, and the scrambling of language files.
namespace MyBundleStream {

std::string GetHashedName(std::string_view name, std::string_view extension);

// Scrambles, and unscrambles what is scrambled.
std::string EncryptData(std::string_view bytes);
// A file whose content is scrambled: what is read and written through it is plain.
class Stream : public std::fstream {
public:
    explicit Stream(const std::filesystem::path& path, openmode mode = in);
};

// Prepare a folder to be shipped: its files get their hashed names, and those of an earlier run go away. What became
// of each name is written to the given file. With nothing new in the folder, nothing is touched.
void HashDir(const std::filesystem::path& folder, const std::filesystem::path& hashedNames);
// The same for language files, which are scrambled too; other files stay.
void HashLocalization(const std::filesystem::path& folder, const std::filesystem::path& hashedNames);
// Leaves nothing but sound banks.
void HashAudio(const std::filesystem::path& folder);

}  // namespace MyBundleStream

}  // namespace Marrowvale
