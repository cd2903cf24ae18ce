#include "game/settings/GlobalSettingsManager.h"

#include "core/managers/IInjectionManager.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "game/settings/GameGlobalSettings.h"

namespace kt7 {

namespace {

SafeFileSystemStorage Storage(const IInjectionManager& injectionManager) {
    return {IStorageContext(injectionManager), Folder::PERSISTENT, PersistenceOptions::ZipThenEncrypt};
}

File FileOf(const IInjectionManager& injectionManager) {
    return File(injectionManager.Get<IGlobalSettingsManagerSettings>()->FileName());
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
    if (LoadResultExtensions::IsSuccess(loaded.Value1()) && loaded.Value2().Has())
        globalSettings_->TakeOverFrom(loaded.Value2()->CreationData);
    return loaded.Value1();
}

SaveResults GlobalSettingsManager::Save() {
    return Storage(*InjectionManager())
        .SaveNoThrowBlocking(globalSettings_->Persist(), FileOf(*InjectionManager()))
        .Value();
}

} // namespace kt7
