#pragma once

#include <filesystem>

#include "core/save/SaveDocument.h"

// Stores documents in files. A crash while writing doesn't damage the previous file. If a file is damaged anyway, its
// backup is loaded instead.
//
// The encryption only stops curious players. It is too weak for secrets: the checksum reveals a part of the key, and
// comparing two files with the same key reveals parts of their content.
namespace Marrowvale::SaveFiles {

// Writes to path + ".bin", and keeps the previous file as a backup with ".bkp" appended to its name. On failure, logs
// an error to the console, returns false and keeps the old file. An encryption key must have at least four bytes.
bool Save(const std::filesystem::path& savePath, const SaveDocument& document, std::string_view encryptionKey = {});
// Returns the document in the file. If the file is missing or damaged, returns the document in its backup. Unencrypted
// files need no key.
std::optional<SaveDocument> Load(const std::filesystem::path& savePath, std::string_view encryptionKey = {});
// Returns the default if the file doesn't exist, or if the file system doesn't store creation dates.
DateTime GetCreationDateUtc(const std::filesystem::path& savePath, DateTime defaultDate);

std::string ToBinary(const SaveDocument& document, std::string_view encryptionKey);
// Returns nothing if the bytes don't come from ToBinary, are damaged, or need a different key.
std::optional<SaveDocument> FromBinary(std::string bytes, std::string_view encryptionKey);

// The next two functions write and read a text that is encrypted with AES. Don't use them for passwords and the like,
// because the encryption is weak: its salt is fixed. Both functions throw a DataError on failure.
void WriteText(const std::filesystem::path& path, std::string_view secret, std::string_view content);
std::string ReadText(const std::filesystem::path& path, std::string_view secret);

}  // namespace Marrowvale::SaveFiles
