#include "support/core/FaultyFiles.h"

#include "core/results/Failures.h"

namespace tests {

using kt7::Bytes;

void FaultyFiles::Ask(const std::function<void()>& fault) {
    if (off_) throw PowerLoss();
    try {
        fault();
    } catch (const PowerLoss&) {
        off_ = true;
        throw;
    }
}

Bytes FaultyFiles::Read(const std::string& path) {
    Ask(beforeOperation);
    const auto found = disk_.find(path);
    if (found == disk_.end()) throw kt7::FileNotFoundException(path);
    return found->second;
}

void FaultyFiles::Write(const std::string& path, std::span<const uint8_t> bytes) {
    Ask(beforeOperation);
    Change([path](Disk& disk) { disk[path].clear(); });
    const Bytes half(bytes.begin(), bytes.begin() + static_cast<std::ptrdiff_t>(bytes.size() / 2));
    Change([path, half](Disk& disk) { disk[path] = half; });
    Ask(beforeFlush);
    const Bytes whole(bytes.begin(), bytes.end());
    Change([path, whole](Disk& disk) { disk[path] = whole; });
}

void FaultyFiles::Rename(const std::string& from, const std::string& to) {
    Ask(beforeOperation);
    if (!disk_.contains(from)) throw kt7::FileNotFoundException(from);
    Change([from, to](Disk& disk) {
        disk[to] = disk[from];
        disk.erase(from);
    });
}

void FaultyFiles::Remove(const std::string& path) {
    Ask(beforeOperation);
    Change([path](Disk& disk) { disk.erase(path); });
}

void FaultyFiles::FlushFolder(const std::string&) {
    Ask(beforeOperation);
    flushed_ = disk_;
    changes_.clear();
}

} // namespace tests
