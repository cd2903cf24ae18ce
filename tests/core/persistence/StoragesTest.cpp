/*
 * Exercises the storages that keep records on disk or on a server, mostly with a small record
 * whose day number tells one save from another. The tests save and load through a storage, then
 * damage, remove or list the files directly in the fixture's folder, which shows which copy a load
 * falls back to and which step a failed save reports. Faults come from hooks that run before file
 * operations or flushes, or from a fake server that counts down failures. Where a call doesn't
 * block, the test runs frames until the callback has stored its result.
 */
#include "core/persistence/files/FileSystemHelper.h"
#include "core/persistence/storages/NonBlockingStorageBase.h"
#include "core/results/Failures.h"
#include "support/core/BareUIContext.h"
#include "support/core/FaultyFiles.h"
#include "support/core/StorageFixture.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using tests::Diary;
using tests::FaultyFiles;
using tests::StorageFixture;

// Has no extension, so the copies on disk are named kt7mobile, kt7mobile.bak and kt7mobile.bak2.
const File SaveFile("kt7mobile");

struct StoragesTest : testing::Test, StorageFixture {
    // Goes past the storage and writes the bytes as they are, without a frame, so tests can plant
    // damaged files.
    void Write(const std::string& name, const Bytes& bytes) { ReplaceFile(SystemFiles(), Path(name), bytes); }
    void Save(SafeFileSystemStorage& storage, int32_t day) {
        const auto saved = storage.SaveNoThrowBlocking(Diary(day), SaveFile);
        // A failed ASSERT leaves only this helper. The calling test goes on and may then report
        // further failures that follow from this one.
        ASSERT_EQ(saved.Value(), SaveResults::Okay) << saved.Exception().ToString();
    }
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        // Lists the files directly in the folder, not those in subfolders. Tests compare the
        // result with ordered lists, so they also rely on the order that GetAllFiles gives.
        for (const std::string& path : FileSystemHelper::GetAllFiles(folder))
            names.push_back(std::filesystem::path(path).filename().string());
        return names;
    }
};

TEST_F(StoragesTest, SafeStorageKeepsTwoBackupsAndFallsBackToEach) {
    auto storage = Safe();
    const auto load = [&] { return storage.LoadNoThrowBlocking<Diary>(SaveFile); };
    const auto expect = [&](LoadResults outcome, int32_t day) {
        const auto loaded = load();
        EXPECT_EQ(loaded.Value1(), outcome);
        // Guards the access to the record below. It ends only the lambda, not the test.
        ASSERT_TRUE(loaded.Value2().Has());
        EXPECT_EQ(loaded.Value2()->Day, day);
    };
    EXPECT_EQ(load().Value1(), LoadResults::FailedNoData);
    // With no copy at all, this storage reports a failure, whereas the simple storage tested
    // further down counts a missing file as a success.
    EXPECT_FALSE(load().Success());

    Save(storage, 1);
    EXPECT_EQ(Names(), (std::vector<std::string>{"kt7mobile"}));
    // Every save moves the older copies on by one. After day 4 the file holds 4, .bak holds 3,
    // .bak2 holds 2, and day 1 is gone.
    for (const int32_t day : {2, 3, 4}) Save(storage, day);
    EXPECT_EQ(Names(), (std::vector<std::string>{"kt7mobile", "kt7mobile.bak", "kt7mobile.bak2"}));
    expect(LoadResults::Okay, 4);

    // Loading doesn't change a damaged file, and saving doesn't replace a good backup by it.
    Write("kt7mobile", Bytes(100, 5));
    expect(LoadResults::OkayLoadedBak, 3);
    // The damaged file must not move to .bak, or the good day 3 would be lost. Afterwards the file
    // holds 5, while .bak and .bak2 still hold 3 and 2.
    Save(storage, 5);
    // An empty file counts as damaged too. The next save puts day 6 in its place and again leaves
    // both backups as they were.
    Write("kt7mobile", {});
    expect(LoadResults::OkayLoadedBak, 3);
    Save(storage, 6);
    std::filesystem::remove(Path("kt7mobile"));
    expect(LoadResults::OkayLoadedBak, 3);
    std::filesystem::remove(Path("kt7mobile.bak"));
    expect(LoadResults::OkayLoadedBak2, 2);

    // Now .bak2 is the only copy left and it is damaged, so the outcome is FailedInvalidData and
    // not FailedNoData.
    Write("kt7mobile.bak2", Bytes(100, 5));
    EXPECT_EQ(load().Value1(), LoadResults::FailedInvalidData);
    // The main file and .bak are already gone here, so the empty folder shows that deleting also
    // reaches a backup that stands alone.
    EXPECT_TRUE(storage.DeleteNoThrow(SaveFile, ErrorUseCases::Disk).Success());
    EXPECT_TRUE(Names().empty());
}

// A record that can be saved but not loaded.
struct Unloadable : Diary {
protected:
    void LoadVersion(uint16_t, IPersistableLoadHelper&, PersistenceSystems, const std::any&) override {
        // Saving still works as in the base class, so the bytes are produced and only reading them
        // back fails.
        throw InvalidPersistedDataException::Invalid();
    }
};

TEST_F(StoragesTest, ASaveThatCouldNotBeLoadedTouchesNothing) {
    auto storage = Safe();
    Save(storage, 1);
    const auto saved = storage.SaveNoThrowBlocking(Unloadable(), SaveFile);
    // The outcome carries the error type of the exception thrown by LoadVersion, which shows that
    // a save loads its own bytes before it reports success.
    EXPECT_EQ(saved.Value(), SaveResults::FailedBinary);
    EXPECT_EQ(saved.Exception().ErrorDetails().ErrorType, ErrorTypes::IOInvalidData);
    // A .bak here would mean that the save had begun to move files before it checked its bytes.
    EXPECT_EQ(Names(), (std::vector<std::string>{"kt7mobile"}));
    EXPECT_EQ(storage.LoadNoThrowBlocking<Diary>(SaveFile).Value2()->Day, 1);
}

TEST_F(StoragesTest, AFailedSaveTellsItsStep) {
    // `operation` is the index of the file operation that fails during the second save: create folder, write, read
    // back, exists, exists, rename, rename, rename, flush.
    const struct {
        int operation;
        SaveResults outcome;
    } cases[] = {{2, SaveResults::FailedBinary},        {3, SaveResults::FailedCopyFileToBak},
                 {4, SaveResults::FailedCopyBakToBak2}, {5, SaveResults::FailedCopyBakToBak2},
                 {6, SaveResults::FailedCopyFileToBak}, {7, SaveResults::FailedWriteFile},
                 {8, SaveResults::FailedWriteFile}};
    for (const auto& each : cases) {
        FaultyFiles files;
        auto storage = Safe(&files);
        Save(storage, 1);
        // After two saves there are a file and a .bak. The save under test must therefore move
        // both and then put the new file in place, which makes up the three renames in the list
        // above.
        Save(storage, 2);
        int operation = 0;
        // Set only after the two preparing saves, so that index 0 is the first operation of the
        // save under test.
        files.beforeOperation = [&] {
            // The counter moves on with each call, so exactly one operation fails and those after
            // it work again. With 5, the first rename fails, which is the one from .bak to .bak2.
            if (operation++ == each.operation) throw DiskFullException("full");
        };
        const auto saved = storage.SaveNoThrowBlocking(Diary(3), SaveFile);
        EXPECT_EQ(saved.Value(), each.outcome) << each.operation;
        // The cause must come through unchanged, whichever step it stopped.
        EXPECT_EQ(saved.Exception().ErrorDetails().ErrorType, ErrorTypes::IODiskFull) << each.operation;
    }
}

TEST_F(StoragesTest, FileSystemsNeedNotFlushFolders) {
    EXPECT_NO_THROW(SystemFiles().FlushFolder("/proc")); // can't be flushed, like some shared folders
}

TEST_F(StoragesTest, OnAFullDeviceTheOldestCopyMakesRoom) {
    FaultyFiles files;
    // Acts as a device with room for three files. The saves of days 1 to 3 fit. Day 4 needs a
    // fourth file beside the three copies until the renames are done, so its flush fails unless
    // .bak2 is deleted first.
    files.beforeFlush = [&] {
        if (files.Survivors().back().size() > 3) throw DiskFullException("full");
    };
    auto storage = Safe(&files);
    for (const int32_t day : {1, 2, 3, 4, 5}) Save(storage, day);
    EXPECT_EQ(storage.LoadNoThrowBlocking<Diary>(SaveFile).Value2()->Day, 5);

    // The oldest copy isn't deleted if the newest one can't be read.
    files.Write(Path("kt7mobile"), Bytes(100, 5));
    // All three places must be taken, or the next save would fit and never meet the limit.
    ASSERT_EQ(files.Survivors().back().size(), 3u);
    EXPECT_EQ(storage.SaveNoThrowBlocking(Diary(6), SaveFile).Value(), SaveResults::FailedWriteFile);
    EXPECT_TRUE(files.Survivors().back().contains(Path("kt7mobile.bak2")));
}

TEST_F(StoragesTest, SimpleStorageWritesFilesInItsFolder) {
    const Folder textures(SystemFolders::Persistent, "game/tex");
    SimpleFileSystemStorage storage(Context(), textures, PersistenceOptions::Plain);
    // The slash in the name doesn't create a subfolder. On disk the file is called a_b.tex.
    const File file("a/b", "tex");
    const auto missing = storage.LoadNoThrowBlocking<Diary>(file);
    // For this storage a missing file is no error: the result succeeds and only the outcome tells
    // that there was no data.
    EXPECT_TRUE(missing.Success());
    EXPECT_EQ(missing.Value1(), LoadResults::FailedNoData);
    EXPECT_TRUE(storage.LoadNativelyNoThrowBlocking(file).Value().empty());

    EXPECT_EQ(storage.SaveNoThrowBlocking(Diary(3), file).Value(), SaveResults::Okay);
    EXPECT_TRUE(std::filesystem::exists(Path("game/tex/a_b.tex")));
    EXPECT_EQ(storage.LoadNoThrowBlocking<Diary>(file).Value2()->Day, 3);
    // Loading natively returns the bytes of the file including their frame, which is why they can
    // be saved again below without framing them.
    EXPECT_EQ(storage.LoadNativelyNoThrowBlocking(file).Value()[0], 1);

    // SaveFramedNoThrowBlocking takes bytes that are framed already.
    const Bytes framed = storage.LoadNativelyNoThrowBlocking(file).Value();
    EXPECT_EQ(storage.SaveFramedNoThrowBlocking<Diary>(framed, File("b")).Value(), SaveResults::Okay);
    EXPECT_EQ(storage.LoadNoThrowBlocking<Diary>(File("b")).Value2()->Day, 3);

    // Begins with the same byte as a valid file but is cut short, so the first byte alone must not
    // be enough to accept it.
    Write("game/tex/a_b.tex", {1, 0, 7});
    EXPECT_EQ(storage.LoadNoThrowBlocking<Diary>(file).Value1(), LoadResults::FailedInvalidData);

    // A failed write is repeated once. If it fails again, the failure is returned and no part of the file stays.
    FaultyFiles files;
    SimpleFileSystemStorage faulty(Context(&files), textures, PersistenceOptions::Plain);
    // The counter is lowered on each flush. With 1 the first try fails and the repetition passes;
    // with 2 both fail.
    int faults = 1;
    files.beforeFlush = [&] {
        if (faults-- > 0) throw IOException("flush");
    };
    EXPECT_EQ(faulty.SaveNoThrowBlocking(Diary(3), file).Value(), SaveResults::Okay);
    faults = 2;
    EXPECT_EQ(faulty.SaveNoThrowBlocking(Diary(3), file).Value(), SaveResults::FailedWriteFile);
    // The one file is that of the successful save before. The failed save must not leave a second,
    // unfinished one beside it.
    EXPECT_EQ(files.Survivors().back().size(), 1u);
}

// A storage on a server whose next `faults` calls fail.
struct ServerStorage final : NonBlockingStorageBase {
    using NonBlockingStorageBase::NonBlockingStorageBase;

    // Atomic because the test sets it while the storage may count it down on another thread.
    std::atomic<int> faults = 0;
    // The only slot: file names are ignored, so a write replaces whatever was written before.
    Bytes stored;

protected:
    PersistenceSystems PersistenceSystem() const override { return PersistenceSystems::Cloud; }
    std::string GetFullPathForFilenameBlocking(const File& file) const override { return file.NameWithExtension(); }
    void StartWriting(const std::string&, SharedBytes bytes, ErrorUseCases useCase,
                      std::function<void(Result<>)> onFinished) override {
        // Failures are handed to the callback and not thrown. Each path calls onFinished exactly
        // once, since the storage waits for that call.
        if (faults-- > 0) return onFinished(Result<>::Fail("busy", useCase));
        stored = *bytes;
        onFinished(Result<>::SUCCESS);
    }
    void StartReading(const std::string&, ErrorUseCases, std::function<void(Result<Bytes>)> onFinished) override {
        onFinished(Result<Bytes>::Of(stored));
    }
};

TEST_F(StoragesTest, ServersGetASecondChance) {
    const auto storage = std::make_shared<ServerStorage>(Context(), PersistenceOptions::Zipped);
    const auto save = [&](int faults) {
        storage->faults = faults;
        std::optional<SaveResults> saved;
        storage->SaveNoThrowNonBlocking(std::make_shared<Diary>(4), SaveFile)
            ->Get(Fn([&](const Result<SaveResults>& result) { saved = result.Value(); }),
                  ExecutionModes::MainThreadNow);
        // The callback refers to the local `saved`, so this lambda must not return before the
        // callback has run.
        EXPECT_TRUE(managers.FramesUntil([&] { return saved.has_value(); }));
        return saved;
    };
    // Two faults use up the first try and its repetition, while a single one is made good by the
    // repetition. The failing case comes first, so the successful one decides what is stored for
    // the load below.
    EXPECT_EQ(save(2), SaveResults::FailedWriteServer);
    EXPECT_EQ(save(1), SaveResults::Okay);
    int32_t day = 0;
    storage->LoadNoThrowNonBlocking<Diary>(SaveFile)->Get(
        Fn([&](const Result<LoadResults, Loaded<Diary>>& result) { day = result.Value2()->Day; }),
        ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return day == 4; }));
}

struct MainThreadDiary : Diary {
    using Diary::Diary;
    // Keeps the record from being handled on a worker, so the save has to be repeated on the main
    // thread, which gets its turn while the test runs frames.
    bool SupportsAsyncExecution() const override { return false; }
};

TEST_F(StoragesTest, NonBlockingOperationsRepeatOnTheMainThread) {
    const auto storage =
        std::make_shared<SafeFileSystemStorage>(Context(), Folder::PERSISTENT, PersistenceOptions::ZipThenEncrypt);
    std::optional<SaveResults> saved;
    storage->SaveNoThrowNonBlocking(std::make_shared<MainThreadDiary>(8), SaveFile)
        ->Get(Fn([&](const Result<SaveResults>& result) { saved = result.Value(); }), ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return saved.has_value(); }));
    EXPECT_EQ(saved, SaveResults::Okay);

    int32_t day = 0;
    // Loaded as a plain Diary, so only the save is bound to the main thread by its record.
    storage->LoadNoThrowNonBlocking<Diary>(SaveFile)->Get(
        Fn([&](const Result<LoadResults, Loaded<Diary>>& result) { day = result.Value2()->Day; }),
        ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return day != 0; }));
    EXPECT_EQ(day, 8);
}

// Each of the three copies must be one complete save.
TEST_F(StoragesTest, SavesThroughOneStorageDoNotMix) {
    const auto storage =
        std::make_shared<SafeFileSystemStorage>(Context(), Folder::PERSISTENT, PersistenceOptions::ZipThenEncrypt);
    int saved = 0;
    // All six saves are started without waiting for one another, so they could overlap if the
    // storage didn't keep them in order. The callbacks run on the main thread, so a plain int can
    // count them.
    for (int day = 1; day <= 6; ++day)
        storage->SaveNoThrowNonBlocking(std::make_shared<Diary>(day), SaveFile)
            ->Get(Fn([&](const Result<SaveResults>& result) { saved += result.Value() == SaveResults::Okay; }),
                  ExecutionModes::MainThreadNow);
    EXPECT_TRUE(managers.FramesUntil([&] { return saved == 6; }));
    for (const char* const copy : {"", ".bak", ".bak2"}) {
        // Loading under a name of its own rules out the fallback, as there is no copy.bak or
        // copy.bak2. Success therefore means that this very copy is whole.
        std::filesystem::copy_file(Path(SaveFile.Name() + copy), Path("copy"),
                                   std::filesystem::copy_options::overwrite_existing);
        EXPECT_TRUE(storage->LoadNoThrowBlocking<Diary>(File("copy")).Success()) << copy;
    }
}

TEST_F(StoragesTest, FoldersStayInsideTheirSystemFolder) {
    // Covers an absolute path, two that lead above the system folder, and "a/..", which ends at
    // the system folder itself and is refused as well.
    for (const char* bad : {"/etc", "..", "a/../..", "a/.."}) {
        EXPECT_THROW(Folder(SystemFolders::Persistent, bad), ArgumentException) << bad;
        // Builds by hand what Persist would write: {0, 1} as for Folder::PERSISTENT below, the
        // length of the path, then its characters. For ".." that is {0, 1, 2, '.', '.'}. Stored
        // folders must pass the same check as those made in code.
        Bytes blob{0, 1, static_cast<uint8_t>(std::string_view(bad).size())};
        blob.insert(blob.end(), bad, bad + std::string_view(bad).size());
        EXPECT_THROW(Folder::Unpersist(blob), ArgumentException) << bad;
    }
    EXPECT_THROW(Folder::Unpersist({0, 9, 0}), ArgumentException);
    EXPECT_EQ(Folder::PERSISTENT.Persist(), (Bytes{0, 1, 0}));
    const Folder textures(SystemFolders::Persistent, "id/tex");
    EXPECT_EQ(Folder::Unpersist(textures.Persist()), textures);
    const FolderContext context(managers.injection);
    // File replaces the dots, so a file name can't lead out of the folder either.
    EXPECT_EQ(textures.GetFullPathForFilename(context, File("..")), Path("id/tex/__"));
    // OfSafeName takes the name as it is, slashes included, and Folder::NONE puts nothing before
    // it.
    EXPECT_EQ(Folder::NONE.GetFullPathForFilename(FolderContext(managers.injection), File::OfSafeName("/x/y")), "/x/y");

    struct : tests::BareUIContext {
        const IInjectionManager* managers = nullptr;
        // The return type needs its namespace because the method has the same name and hides it.
        // `managers` must be set before the first call.
        kt7::FolderContext FolderContext() const override { return kt7::FolderContext(*managers); }
    } ui;
    ui.managers = &managers.injection;
    Folder split = Folder::NONE;
    File file;
    // The way back from a full path: the part below the system folder is split into the folder
    // "id/tex" and the file "a.b".
    EXPECT_TRUE(FileSystemHelper::GetFolderAndFile(Path("id/tex/a.b"), ui, split, file, SystemFolders::Persistent));
    EXPECT_EQ(split, textures);
    EXPECT_EQ(file, File("a.b"));
}

TEST_F(StoragesTest, FilesAreListedAndDeletedByPattern) {
    for (const char* name : {"a.tex", "b.tex", "a.bin", "tmb_1", "sub/c.tex"}) Write(name, {1});
    EXPECT_EQ(FileSystemHelper::GetAllFiles(folder, File::GetWildcard("tex")),
              (std::vector<std::string>{Path("a.tex"), Path("b.tex")}));
    // An empty extension matches every file, with or without one, but only in the folder itself:
    // four of the five, without sub/c.tex.
    EXPECT_EQ(FileSystemHelper::GetAllFiles(folder, File::GetWildcard("")).size(), 4u);
    EXPECT_EQ(FileSystemHelper::GetAllSubdirectories(folder), (std::vector<std::string>{Path("sub")}));
    EXPECT_TRUE(FileSystemHelper::GetAllFiles(Path("missing")).empty());

    const FolderContext context(managers.injection);
    // The last argument includes subfolders. Names() doesn't look into them, so sub/c.tex is
    // checked separately.
    EXPECT_TRUE(Folder::PERSISTENT.DeleteFiles(context, "tex", true).Success());
    EXPECT_EQ(Names(), (std::vector<std::string>{"a.bin", "tmb_1"}));
    EXPECT_FALSE(std::filesystem::exists(Path("sub/c.tex")));
    // Deleting a missing folder is a failure, although listing one just gives an empty list.
    const auto gone = Folder(SystemFolders::Persistent, "missing").Delete(context, true);
    EXPECT_EQ(gone.Exception().ErrorDetails().ErrorType, ErrorTypes::IODirectoryNotFound);
}

} // namespace
} // namespace kt7
