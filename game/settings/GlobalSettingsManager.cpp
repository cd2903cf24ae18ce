#include "game/settings/GlobalSettingsManager.h"

#include "core/managers/IInjectionManager.h"
#include "core/persistence/OtherVersions.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/base/Log.h"

#include <fmt/core.h>

#include <algorithm>

namespace kt7 {

namespace {

SafeFileSystemStorage Storage(const IInjectionManager& injectionManager) {
    return {IStorageContext(injectionManager), Folder::PERSISTENT, PersistenceOptions::ZipThenEncrypt};
}

// Logs a failure only as a warning, since the game can continue with its current settings.
void LogFailure(const char* what, const ResultException& failure) {
    if (!failure.IsNone())
        platform::Log(platform::LogLevel::Warning,
                      fmt::format("the options couldn't be {}: {}", what, failure.Message()));
}

// Loads one file. Unlike Storage, doesn't replace it by a backup if it can't be read.
auto LoadCopy(const IInjectionManager& injectionManager, const File& file) {
    return SimpleFileSystemStorage(IStorageContext(injectionManager), Folder::PERSISTENT,
                                   PersistenceOptions::ZipThenEncrypt)
        .LoadNoThrowBlocking<GameGlobalSettingsPersisted>(file);
}

// Returns the file with this version's options. If another version of the program has saved the common file, that one
// stays as it is, and this version has its own beside it.
File FileOf(const IInjectionManager& injectionManager) {
    const File common(injectionManager.Get<IGlobalSettingsManagerSettings>()->FileName());
    const auto loaded = Storage(injectionManager).LoadNoThrowBlocking<GameGlobalSettingsPersisted>(common);
    const bool isOfOtherVersion = IsFromNewerVersion(LoadCopy(injectionManager, common).Exception()) ||
                                  (!loaded.Value2().Has() && IsFromOtherVersion(loaded.Exception()));
    if (!isOfOtherVersion) return common;
    return common.AppendExtension(fmt::format("v{}", GameGlobalSettingsPersisted().LATEST_VERSION()));
}

// Whether the file and both backups contain these options in the latest format.
bool IsSaved(const IInjectionManager& injectionManager, const File& file, const GameGlobalSettingsPersisted& options) {
    const File copies[] = {file, file.AppendExtension(SafeFileSystemStorage::EXTENSION_BACKUP),
                           file.AppendExtension(SafeFileSystemStorage::EXTENSION_BACKUP2)};
    return std::ranges::all_of(copies, [&](const File& copy) {
        const auto saved = LoadCopy(injectionManager, copy);
        return saved.Value2().Has() && !saved.Value2()->WasOutdatedSerializedVersion() &&
               saved.Value2()->CreationData == options.CreationData;
    });
}

} // namespace

GlobalSettingsManager::GlobalSettingsManager() = default;
GlobalSettingsManager::~GlobalSettingsManager() = default;

void GlobalSettingsManager::InjectionManagerSetCalledOnceOnly() {
    globalSettings_ = GameGlobalSettings::Create(GameGlobalSettingsContext::Create(*InjectionManager()));
}

LoadResults GlobalSettingsManager::Load() {
    const auto loaded =
        Storage(*InjectionManager()).LoadNoThrowBlocking<GameGlobalSettingsPersisted>(FileOf(*InjectionManager()));
    // At the first start there is no file yet, which needs no warning.
    if (loaded.Value1() != LoadResults::FailedNoData) LogFailure("loaded", loaded.Exception());
    if (LoadResultExtensions::IsSuccess(loaded.Value1()) && loaded.Value2().Has())
        globalSettings_->TakeOverFrom(loaded.Value2()->CreationData);
    return loaded.Value1();
}

SaveResults GlobalSettingsManager::Save() {
    // Each access waits for the disk, and the options rarely change between two saves of the game.
    const GameGlobalSettingsPersisted options = globalSettings_->Persist();
    if (saved_ && *saved_ == options.CreationData) return SaveResults::Okay;
    saved_ = nullptr;
    const File file = FileOf(*InjectionManager());
    if (IsSaved(*InjectionManager(), file, options)) {
        saved_ = std::make_unique<GameGlobalSettingsCreationData>(options.CreationData);
        return SaveResults::Okay;
    }
    const Result<SaveResults> saved = Storage(*InjectionManager()).SaveNoThrowBlocking(options, file);
    LogFailure("saved", saved.Exception());
    return saved.Value();
}

} // namespace kt7
