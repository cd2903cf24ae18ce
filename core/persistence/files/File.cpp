#include "core/persistence/files/File.h"

#include "core/persistence/files/FileSystemHelper.h"

namespace kt7 {

File File::OfSafeName(std::string name) {
    File file(std::move(name));
    file.assumeIsSafeFilename_ = true;
    return file;
}

std::string File::NameWithExtension() const {
    std::string name = extension_.empty() ? name_ : name_ + ExtensionSeperator + extension_;
    return assumeIsSafeFilename_ ? name : FileSystemHelper::MakeSafeFileName(std::move(name));
}

File File::AppendExtension(std::string extension) const { return File(NameWithExtension(), std::move(extension)); }

std::string File::GetWildcard(const std::string& extension) {
    return std::string(Wildcard) + ExtensionSeperator + (extension.empty() ? Wildcard : extension);
}

} // namespace kt7
