#include "core/persistence/storages/SafeFileSystemStorage.h"

#include "core/persistence/Framing.h"
#include "core/persistence/storages/StorageAnswers.h"
#include "core/results/Failures.h"

namespace kt7 {

struct SafeFileSystemStorage::Paths {
    std::string Main, Backup, Backup2;
};

SafeFileSystemStorage::Paths SafeFileSystemStorage::PathsOf(const File& file) const {
    return {GetFullPathForFilenameBlocking(file),
            GetFullPathForFilenameBlocking(file.AppendExtension(EXTENSION_BACKUP)),
            GetFullPathForFilenameBlocking(file.AppendExtension(EXTENSION_BACKUP2))};
}

// Damaged bytes may not push a good backup out. A save of a newer version of the program is worth keeping.
bool SafeFileSystemStorage::IsWorthKeeping(const std::string& path) const {
    if (path == soundMain_) return true;
    try {
        const Bytes blob = Files().Read(path);
        if (blob.empty()) return false;
        Unframe(blob, PersistenceOption(), Context().BytePersisterContext.Key());
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

// The new blob stands complete on the device, and was read back, before any older copy moves; copies only ever move by
// renaming, so each of them is whole at every moment.
Result<SaveResults> SafeFileSystemStorage::SaveFramedBlocking(const Bytes& framed, const RecordType& type,
                                                              const File& file) {
    if (framed.empty()) return Answer(SaveResults::FailedBinary);
    const std::lock_guard lock(mutex_);
    SaveResults step = SaveResults::FailedWriteFile; // what a failure from here on means
    std::string fresh;
    const Result<> saved = NoThrow(type.UseCase, [&] {
        const Paths paths = PathsOf(file);
        try {
            fresh = WriteBeside(Files(), paths.Main, framed);
        } catch (const DiskFullException&) {
            // The oldest copy makes room, unless it might be the only good one.
            if (Files().Exists(paths.Main) && IsWorthKeeping(paths.Main)) RemoveQuietly(Files(), paths.Backup2);
            fresh = WriteBeside(Files(), paths.Main, framed);
        } catch (const std::exception&) {
            fresh = WriteBeside(Files(), paths.Main, framed);
        }
        step = SaveResults::FailedBinary;
        const LoadedRecord readBack = BinaryLoadNoThrowBlocking(type, Files().Read(fresh));
        if (!readBack.Success()) readBack.Exception().Rethrow();

        step = SaveResults::FailedCopyFileToBak;
        if (Files().Exists(paths.Main) && IsWorthKeeping(paths.Main)) {
            soundMain_.clear();
            step = SaveResults::FailedCopyBakToBak2;
            if (Files().Exists(paths.Backup)) Files().Rename(paths.Backup, paths.Backup2);
            step = SaveResults::FailedCopyFileToBak;
            Files().Rename(paths.Main, paths.Backup);
        }
        step = SaveResults::FailedWriteFile;
        Files().Rename(fresh, paths.Main);
        Files().FlushFolder(FolderOf(paths.Main));
        soundMain_ = paths.Main;
    });
    if (saved.Success()) return Answer(SaveResults::Okay);
    if (!fresh.empty()) RemoveQuietly(Files(), fresh);
    return Answer(step, saved.Exception());
}

LoadedRecord SafeFileSystemStorage::LoadBlocking(const RecordType& type, const File& file) {
    const std::lock_guard lock(mutex_);
    const Result<Paths> paths = NoThrow(type.UseCase, [&] { return PathsOf(file); });
    if (!paths.Success()) return Answer(LoadResults::FailedUnknown, paths.Exception());
    const struct {
        const std::string& Path;
        LoadResults Loaded;
    } copies[] = {{paths.Value().Main, LoadResults::Okay},
                  {paths.Value().Backup, LoadResults::OkayLoadedBak},
                  {paths.Value().Backup2, LoadResults::OkayLoadedBak2}};

    soundMain_.clear();    // whoever loads again may have reason to
    ResultException first; // that was met
    LoadResults outcome = LoadResults::FailedNoData;
    for (const auto& copy : copies) {
        const Result<Bytes> bytes = NoThrow(type.UseCase, [&] { return Files().Read(copy.Path); });
        const bool isLast = copy.Loaded == LoadResults::OkayLoadedBak2;
        if (bytes.Success() && bytes.Value().empty()) {
            if (isLast) return Answer(outcome, ResultException::NONE);
            continue;
        }
        const LoadedRecord record = bytes.Success() ? BinaryLoadNoThrowBlocking(type, bytes.Value())
                                                    : Answer(LoadResults::FailedNoData, bytes.Exception());
        if (record.Success()) return LoadedRecord::Of(copy.Loaded, record.Value2());
        if (first.IsNone()) first = record.Exception();
        // An unreadable first backup says nothing about whether there was a save.
        if (bytes.Success() && copy.Loaded != LoadResults::OkayLoadedBak) outcome = LoadResults::FailedInvalidData;
    }
    return Answer(outcome, first);
}

Result<> SafeFileSystemStorage::DeleteNoThrow(const File& file, ErrorUseCases useCase) {
    const std::lock_guard lock(mutex_);
    return NoThrow(useCase, [&] {
        const Paths paths = PathsOf(file);
        // The newest last: what an interruption leaves is the whole present, not an older state.
        for (const std::string* path : {&paths.Backup2, &paths.Backup, &paths.Main}) Files().Remove(*path);
    });
}

} // namespace kt7
