#pragma once

#include "core/persistence/files/FileLayer.h"

namespace tests {

// The system's files. Tests derive from it and override single operations.
class SystemFilesBase : public kt7::IFileLayer {
public:
    kt7::Bytes Read(const std::string& path) override { return system_.Read(path); }
    bool Exists(const std::string& path) override { return system_.Exists(path); }
    void CreateFolders(const std::string& path) override { system_.CreateFolders(path); }
    void Write(const std::string& path, std::span<const uint8_t> bytes) override { system_.Write(path, bytes); }
    void Rename(const std::string& from, const std::string& to) override { system_.Rename(from, to); }
    void Remove(const std::string& path) override { system_.Remove(path); }
    void FlushFolder(const std::string& path) override { system_.FlushFolder(path); }

private:
    kt7::IFileLayer& system_ = kt7::SystemFiles();
};

} // namespace tests
