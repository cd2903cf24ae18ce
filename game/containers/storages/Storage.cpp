#include "game/containers/storages/Storage.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/gfx/IGfxContainers.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/storages/StorageLevel.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/core/NotificationsHelper.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"

#include <algorithm>

namespace kt7 {

namespace {

using enum ContainerPermissions;
constexpr ContainerPermissionSet Allowed{AddCreatures,
                                         RemoveCreatures,
                                         ChangeCreatures,
                                         AddDecorations,
                                         RemoveDecorations,
                                         ChangeDecorationVariants,
                                         ChangeDecorationVirtualSize,
                                         ChangeDecorationPosition,
                                         ChangeDecorationRotation,
                                         Rename,
                                         ContainerPermissions::UpgradeLevel};

const BuyTerms<Storage, StorageLevel> LevelTerms{
    .ItemId = [](const StorageLevel& level) { return "storage_" + platform::EnumName(level.Level()); },
    .Check =
        [](Storage& storage, StorageLevel& level) {
            return storage.HasReachedLevel(StorageLevelLevelExtensions::GetGameLevelNeeded(level.Level()))
                       ? BuyResults::Success
                       : BuyResults::ErrorInsufficientLevel;
        }};

constexpr float SoonestNotificationInSeconds = 10;

} // namespace

Storage::Storage(GameBase& game)
    : ContainerWithCreaturesAndDecorationsBase(game, IGfxGameCreationUseCases::Standard),
      permissions_(*this, Allowed),
      buyLevelContext_(*this, LevelTerms) {}
Storage::~Storage() = default;

std::shared_ptr<Storage> Storage::CreateInternal(GameBase& game, const StorageCreationData& creationData) {
    std::shared_ptr<Storage> storage(new Storage(game));
    storage->Init(creationData);
    return storage;
}

void Storage::Init(const StorageCreationData& creationData) {
    using Levels = ILogicStorageLevelLevels;
    const Levels level = platform::IsDefined(creationData.Level) ? creationData.Level : Levels::One;
    kt7::Storages& storages = Game().Storages();
    prototype_ = storages.GetTheOnePrototype(creationData.Prototype);
    twin_ = GfxTwin<IGfxStorage>(creationData.GfxData);
    SetContainerSize(StorageLevelLevelExtensions::GetSize(level), StorageLevelLevelExtensions::GetSize(Levels::One));
    currentWaterType_ = prototype_->WaterOrDefault(creationData.WaterType);
    InitGivenName(creationData.GivenName, Bind<&kt7::Storages::ExistsWithGivenName>(&storages), storages.Count());
    level_ = std::make_unique<WritableObservableObject<ILogicStorageLevel*>>(
        &StorageLevel::Of(level), Game().GameContext().ObservableObjectContext());
    InitCreatures(creationData.Creatures);
    InitDecorations(creationData.Decorations);
}

StorageCreationData Storage::GetCreationData() {
    StorageCreationData data;
    data.Prototype = prototype_->Id();
    data.GfxData = twin_.DataToSave();
    data.WaterType = currentWaterType_;
    data.GivenName = GivenName();
    data.Level = level_->Get()->Level();
    data.Creatures = Creatures().GetCreationData();
    data.Decorations = Decorations().GetCreationData();
    return data;
}

IGfxStorage* Storage::GfxOnlyUseIfReallyNeeded() {
    return twin_.Get([this](std::span<const uint8_t> data, std::span<const uint8_t>) {
        return Game().Storages().CreateGfxStorage(*this, data);
    });
}
std::shared_ptr<I2DThumbnailInfo> Storage::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}
IListOfLogicCreaturesCallbacks* Storage::CreaturesSinkOfTwin() {
    IGfxStorage* const twin = twin_.IfExists();
    return twin ? twin->ListOfCreaturesCallbacks() : nullptr;
}
IListOfLogicDecorationsCallbacks* Storage::DecorationsSinkOfTwin() {
    IGfxStorage* const twin = twin_.IfExists();
    return twin ? twin->ListOfDecorationsCallbacks() : nullptr;
}

std::optional<ILogicStorageLevelLevels> Storage::UpgradeLevel() {
    return StorageLevelLevelExtensions::GetUpgradeLevel(level_->Get()->Level());
}
SimpleMonetaryValueStructBased Storage::GetPriceUpgrade() {
    const auto next = UpgradeLevel();
    return next ? StorageLevel::Of(*next).GetPriceBuy(buyLevelContext_)
                : SimpleMonetaryValueStructBased::NotApplicable();
}
Result<BuyResults> Storage::CanUpgrade() {
    const auto next = UpgradeLevel();
    if (!next || !PermissionResultExtensions::Has(permissions_.CanUpgradeLevel()))
        return Result<BuyResults>::Of(BuyResults::ErrorNotSupported);
    return StorageLevel::Of(*next).CanBuy(buyLevelContext_);
}
Result<BuyResults> Storage::Upgrade() {
    Result<BuyResults> answer = CanUpgrade();
    if (!WentThrough(answer)) return answer;
    StorageLevel& next = StorageLevel::Of(*UpgradeLevel());
    answer = next.Buy(buyLevelContext_);
    if (WentThrough(answer)) level_->Set(&next);
    return answer;
}

int Storage::GetMaximumSlotCount() { return StorageLevelLevelExtensions::GetMaximumSlotCount(level_->Get()->Level()); }
ILogicCreaturePrototypeSizeClassesAmounts Storage::GetMaximumCreatureAmounts(CreatureAmountsFilterOptions, bool) {
    return ILogicCreaturePrototypeSizeClassesAmounts::Create(GetMaximumSlotCount());
}
ILogicDecorationPrototypeSizeClassesAmounts Storage::GetMaximumDecorationAmounts(bool) {
    return {GetMaximumSlotCount()};
}

bool Storage::IsSuitable(MaturityStates maturityState) const {
    return StorageSuitabilityExtensions::IsSuitable(MaturityStateExtensions::GetStorageSuitability(maturityState));
}
ILogicAquariumBeautifyStates Storage::GetBeautifyState() { return ILogicAquariumBeautifyStates::BeautifyNeededDirty; }

SimpleMonetaryValueStructBased Storage::GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) {
    const auto free = SimpleMonetaryValueStructBased::Free();
    return context.SellOption() == ISellableBaseSellOptions::ForFree
               ? free
               : prototype_->AdjustPriceSell(free, considerSkills);
}

Result<ISellableBaseSellAllResult<Creature>> Storage::CanSellAllCreatures(PostalDeliveryStates deliveryState) {
    if (!SellResultExtensions::IsSuccess(CanSellAllCreaturesSimple(deliveryState)))
        return Result<ISellableBaseSellAllResult<Creature>>::Fail("unsupported");
    return Creatures().CanSellAll(SellCreatureContext(), deliveryState);
}
Result<ISellableBaseSellAllResult<Creature>> Storage::SellAllCreatures(PostalDeliveryStates deliveryState) {
    return Creatures().SellAll(SellCreatureContext(), deliveryState);
}

void Storage::CollectNotifications(Notifications& notifications) {
    if (const auto notification = GetNotificationAllDeliveriesArrived()) notifications.push_back(notification);
}

std::shared_ptr<INotificationAbstraction> Storage::GetNotificationAllDeliveriesArrived() {
    float last = 0;
    for (const auto& creature : Creatures().TheItems())
        if (PostalDeliveryStateExtensions::IsInDelivery(creature->PostalDeliveryState().Get()))
            last = std::max(last, creature->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get());
    if (last <= 0) return nullptr;
    return CreateNotification(Game().GameContext(), NotificationTypes::FishDelivered,
                              std::max(last, SoonestNotificationInSeconds));
}

} // namespace kt7
