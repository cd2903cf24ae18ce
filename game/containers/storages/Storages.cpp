#include "game/containers/storages/Storages.h"

#include "contracts/gfx/IGfxGame.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

namespace kt7 {

Storage::~Storage() = default;
std::shared_ptr<Storage> Storage::CreateInternal(GameBase&, const StorageCreationData&) { return nullptr; }
StorageCreationData Storage::GetCreationData() { return {}; }

StoragePrototype::~StoragePrototype() = default;
std::unique_ptr<StoragePrototype> StoragePrototype::CreateForGame(GameBase&, const Identifier&) { return nullptr; }

IListOfLogicStoragesCallbacks* StorageFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfStoragesCallbacks() : nullptr;
}

Storages::~Storages() = default;
void Storages::EnsureAutomaticallyAdded() {}
void Storages::CollectNotifications(Notifications&) {}

StoragesReal::StoragesReal(GameReal& game) : Storages(game) {}
StoragesSandbox::StoragesSandbox(GameSandbox& game) : Storages(game) {}

} // namespace kt7
