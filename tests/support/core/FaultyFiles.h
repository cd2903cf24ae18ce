#pragma once

#include "core/persistence/files/FileLayer.h"

#include <functional>
#include <map>

namespace tests {

// Files in memory that can fail or lose power like a real device. After a power loss, the changes since the folder's
// last flush are on disk only up to some point, in the order in which they were made; a file that was being written may
// be empty or half as long.
class FaultyFiles final : public kt7::IFileLayer {
public:
    using Disk = std::map<std::string, kt7::Bytes>;
    struct PowerLoss : std::exception {}; // simulates the end of the process: all further operations throw it, too

    explicit FaultyFiles(Disk disk = {}) : flushed_(disk), disk_(std::move(disk)) {}

    // Called before each operation, and by Write once more when half of the file is written. Tests throw faults here.
    std::function<void()> beforeOperation = [] {};
    std::function<void()> beforeFlush = [] {};
    bool PowerIsOff() const { return off_; }

    // All contents that the disk could have if the power failed now.
    std::vector<Disk> Survivors() const {
        std::vector<Disk> survivors{flushed_};
        for (const auto& change : changes_) {
            Disk next = survivors.back();
            change(next);
            survivors.push_back(std::move(next));
        }
        return survivors;
    }

    kt7::Bytes Read(const std::string& path) override;
    bool Exists(const std::string& path) override {
        Ask(beforeOperation);
        return disk_.contains(path);
    }
    void CreateFolders(const std::string&) override { Ask(beforeOperation); }
    void Write(const std::string& path, std::span<const uint8_t> bytes) override;
    void Rename(const std::string& from, const std::string& to) override;
    void Remove(const std::string& path) override;
    void FlushFolder(const std::string&) override;

private:
    void Ask(const std::function<void()>& fault);
    void Change(std::function<void(Disk&)> change) {
        change(disk_);
        changes_.push_back(std::move(change));
    }

    bool off_ = false;
    Disk flushed_;
    Disk disk_;
    std::vector<std::function<void(Disk&)>> changes_;
};

} // namespace tests
