#pragma once

#include "core/persistence/files/FileLayer.h"

#include <functional>
#include <map>

namespace tests {

// Files in memory that fail and lose power as a device does: what was written to a folder since its last flush may
// survive in part, in its order, and a file that was being written may hold only its first half.
class FaultyFiles final : public kt7::IFileLayer {
public:
    using Disk = std::map<std::string, kt7::Bytes>;
    struct PowerLoss : std::exception {}; // ends the process: no operation works from then on

    explicit FaultyFiles(Disk disk = {}) : flushed_(disk), disk_(std::move(disk)) {}

    // Asked before each operation, and again when a file was written but not flushed. They throw the faults.
    std::function<void()> beforeOperation = [] {};
    std::function<void()> beforeFlush = [] {};
    bool PowerIsOff() const { return off_; }

    // Every state in which the power could leave the device now.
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
    std::vector<std::function<void(Disk&)>> changes_; // since the last flush
};

} // namespace tests
