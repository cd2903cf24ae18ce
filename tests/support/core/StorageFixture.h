#pragma once

#include "core/persistence/PersistedWithVersionBase.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "support/core/CoreManagers.h"
#include "support/core/StandInEngine.h"
#include "support/platform/TemporaryFolder.h"

namespace tests {

// A record for storage tests. `Day` tells which save it comes from.
struct Diary : kt7::PersistedWithVersionBase {
    Diary() = default;
    explicit Diary(int32_t day) : Day(day), Text(static_cast<std::size_t>(day % 7) * 100, 'a') {}

    int32_t Day = 0;
    std::string Text;

    uint16_t LATEST_VERSION() const override { return 1; }

protected:
    void SaveLatestVersion(kt7::IPersistableSaveHelper& helper, kt7::PersistenceSystems) const override {
        helper.WriteIntOrThrow(Day);
        helper.WriteStringOrThrow(Text);
    }
    void LoadVersion(uint16_t, kt7::IPersistableLoadHelper& helper, kt7::PersistenceSystems, const std::any&) override {
        Day = helper.ReadIntOrThrow();
        Text = helper.ReadStringOrThrow();
    }
};

// Managers whose persistent folder is a temporary one.
struct StorageFixture {
    StorageFixture() { managers.engine.folder = folder; }

    kt7::IStorageContext Context(kt7::IFileLayer* files = &kt7::SystemFiles()) {
        kt7::IStorageContext context(managers.injection);
        context.Files = files;
        return context;
    }
    kt7::SafeFileSystemStorage Safe(kt7::IFileLayer* files = &kt7::SystemFiles()) {
        return {Context(files), kt7::Folder::PERSISTENT, kt7::PersistenceOptions::ZipThenEncrypt};
    }
    std::string Path(const std::string& name) const { return folder + "/" + name; }

    CoreManagers managers;
    const TemporaryFolder temporary;
    const std::string folder = temporary.Path().string();
};

} // namespace tests
