#pragma once

#include "core/persistence/storages/SimpleFileSystemStorage.h"

#include <mutex>

namespace kt7 {

// For the files whose loss would hurt the player: keeps the two saves before the last one beside it, as "bak" and
// "bak2", and loads the first of the three that can be read. Whatever happens during a save, the newest completed one
// can be loaded afterwards.
class SafeFileSystemStorage final : public SimpleFileSystemStorage {
public:
    static constexpr const char* EXTENSION_BACKUP = "bak";
    static constexpr const char* EXTENSION_BACKUP2 = "bak2";

    using SimpleFileSystemStorage::SimpleFileSystemStorage;

    // All three.
    Result<> DeleteNoThrow(const File& file, ErrorUseCases useCase) override;

protected:
    Result<SaveResults> SaveFramedBlocking(const Bytes& framed, const RecordType& type, const File& file) override;
    LoadedRecord LoadBlocking(const RecordType& type, const File& file) override;

private:
    struct Paths;
    Paths PathsOf(const File& file) const;
    bool IsWorthKeeping(const std::string& path) const;

    mutable std::mutex mutex_; // one save or load at a time, on whatever thread
    std::string soundMain_;    // the path of the main file that this storage wrote and read back last
};

} // namespace kt7
