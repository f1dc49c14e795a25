#pragma once

#include <filesystem>

#include "core/save/SaveDocument.h"

// Stores documents in files. A crash while writing doesn't destroy a file, and a damaged file is replaced by its
// backup.
//
// The encryption only stops curious players: the checksum reveals a part of the key, and files with the same key can be
// compared. Don't use it for secrets.
namespace Marrowvale::SaveFiles {

// Writes to path + ".bin", and keeps the previous file with ".bkp" appended to its name. If that fails, logs the error
// to the console, returns false and keeps the old file. A key must have at least four bytes.
bool Save(const std::filesystem::path& savePath, const SaveDocument& document, std::string_view encryptionKey = {});
// Returns the document, or its backup if the file is missing or damaged. Unencrypted files need no key.
std::optional<SaveDocument> Load(const std::filesystem::path& savePath, std::string_view encryptionKey = {});
// Returns the default if the file doesn't exist.
DateTime GetCreationDateUtc(const std::filesystem::path& savePath, DateTime defaultDate);

std::string ToBinary(const SaveDocument& document, std::string_view encryptionKey);
// Returns nothing if the bytes aren't such a file, are damaged, or need a different key.
std::optional<SaveDocument> FromBinary(std::string bytes, std::string_view encryptionKey);

// Encrypt and decrypt a text with AES. Don't use this for secrets, either, because all files with the same secret use
// the same key. Both functions throw a DataError if they fail.
void WriteText(const std::filesystem::path& path, std::string_view secret, std::string_view content);
std::string ReadText(const std::filesystem::path& path, std::string_view secret);

}  // namespace Marrowvale::SaveFiles
