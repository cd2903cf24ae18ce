#pragma once

#include <string>

namespace kt7 {

// The name of a file in a folder, with an optional extension. Characters that no file name may have are replaced.
class File {
public:
    static const File None;
    static constexpr const char* ExtensionSeperator = ".";
    static constexpr const char* Wildcard = "*";

    File() = default;
    explicit File(std::string name, std::string extension = {})
        : name_(std::move(name)), extension_(std::move(extension)) {}
    // The name is taken as given and may be a path: for names that no input has a part in. Nothing uses it so far.
    static File OfSafeName(std::string name);

    bool IsNone() const { return name_.empty(); }
    const std::string& Name() const { return name_; }
    const std::string& Extension() const { return extension_; }
    bool AssumeIsSafeFilename() const { return assumeIsSafeFilename_; }

    // As it is called on disk.
    std::string NameWithExtension() const;
    // The same name with a further extension behind it.
    File AppendExtension(std::string extension) const;
    // The pattern of all files with the extension; of all files without one.
    static std::string GetWildcard(const std::string& extension);

    friend bool operator==(const File&, const File&) = default;

private:
    std::string name_;
    std::string extension_;
    bool assumeIsSafeFilename_ = false;
};

inline const File File::None;

} // namespace kt7
