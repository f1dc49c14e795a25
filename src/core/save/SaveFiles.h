#pragma once

#include <filesystem>

#include "core/save/SaveDocument.h"

// Documents in files that survive a crash while they are written, and a damaged file through its predecessor.
//
// Their encryption keeps curious players out and no more: the checksum tells a part of the key, and files of
// one key can be compared. It is not for secrets.
namespace Marrowvale::SaveFiles {

// Replaces the file path + ".bin", whose predecessor stays beside it with ".bkp" at its end. False after a
// failure, which the console tells; the old file is still there then. A key has at least four bytes.
bool Save(const std::filesystem::path& savePath, const SaveDocument& document, std::string_view encryptionKey = {});
// The file, or its predecessor where it is missing or not as it was written. A file that is not encrypted
// needs no key.
std::optional<SaveDocument> Load(const std::filesystem::path& savePath, std::string_view encryptionKey = {});
// The default for a file that there is none of.
DateTime GetCreationDateUtc(const std::filesystem::path& savePath, DateTime defaultDate);

std::string ToBinary(const SaveDocument& document, std::string_view encryptionKey);
// Nothing for what is no such file, or not with this key.
std::optional<SaveDocument> FromBinary(std::string bytes, std::string_view encryptionKey);

// A text under a pass phrase, with AES. Each file of one secret has the same key, so this is not for secrets
// either. Both throw a DataError.
void WriteText(const std::filesystem::path& path, std::string_view secret, std::string_view content);
std::string ReadText(const std::filesystem::path& path, std::string_view secret);

}  // namespace Marrowvale::SaveFiles
