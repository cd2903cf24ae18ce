#include "game/containers/aquariums/AquariumRecord.h"

#include "contracts/containers/AquariumTypes.h"
#include "core/identifiers/IIdentifierManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/base/ContainerSizeClasses.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

void AquariumCreationData::AssignNewIdentifier(IIdentifierManager& identifierManager) {
    IdOrNoneForCreateNew = identifierManager.GetNewIdentifier(IIdentifierManagerIdentifierTypes::Aquarium);
}

void AquariumCreationData::ForgetPublication() {
    LastPublicationUTC = {};
    LastPublicationRandomness.clear();
    ServerAssignedPublicationId = -1;
    LastSentUTC = {};
}

AquariumCreationData AquariumCreationData::FullCopy() const {
    AquariumCreationData copy = *this;
    for (CreatureCreationData& creature : copy.Creatures) creature = creature.FullCopy();
    return copy;
}

bool AquariumCreationData::IsUsable() const {
    const auto type = Prototype.GetEnumValue<ILogicAquariumPrototypeAquariumTypes>();
    if (!platform::IsDefined(type) || Identifier::Create(type) != Prototype) return false;
    if (!platform::IsDefined(WaterType) || !platform::IsDefined(EquipmentFilterLevel)) return false;

    const auto kindOfSize =
        AquariumTypeExtensions::IsRound(type) ? IContainerSizeTypes::Round : IContainerSizeTypes::Rect;
    const bool sizeFits = ContainerSize.Type == kindOfSize && HasSidesWithin(ContainerSize, {1, 100});

    const auto numbers = {static_cast<double>(CleanlinessBetween0And1),
                          static_cast<double>(WaterChangeNeededInSeconds),
                          HiddenProfitDiamonds,
                          HiddenProfitCoinsForeground,
                          HiddenProfitCoinsBackground,
                          HiddenProfitGamePointsForeground,
                          HiddenProfitGamePointsBackground};
    return sizeFits && std::ranges::all_of(numbers, [](double number) { return std::isfinite(number); });
}

// Each version of the record added fields at its end, which older records lack.
void AquariumCreationData::Load(IPersistableLoadHelper& helper, uint16_t version) {
    Prototype = Identifier::Unpersist(helper.ReadStringOrThrow());
    ContainerSize = SimpleContainerSizeStructBased::Unpersist(
        helper.ReadBytesOrThrow(SimpleContainerSizeStructBased::MaxPersistenceLength));
    Creatures = ReadItems<CreatureCreationData>(helper, MaxCreaturesEverPersisted);
    Decorations = ReadItems<DecorationCreationData>(helper, MaxDecorationsEverPersisted);
    Backgrounds = ReadItems<BackgroundCreationData>(helper, MaxPlacedItemsEverPersisted);
    Gravels = ReadItems<GravelCreationData>(helper, MaxPlacedItemsEverPersisted);
    Scattereds = ReadItems<ScatteredCreationData>(helper, MaxPlacedItemsEverPersisted);
    Lights = ReadItems<LightCreationData>(helper, MaxPlacedItemsEverPersisted);
    GivenName = helper.ReadStringOrThrow();
    WaterType = static_cast<IndividualWaterTypes>(helper.ReadByteOrThrow());
    EquipmentFilterLevel = static_cast<ILogicEquipmentFilterLevelLevels>(helper.ReadByteOrThrow());
    GfxData = Share(helper.ReadBytesOrThrow(MaxGfxData));
    CleanlinessBetween0And1 = helper.ReadFloatOrThrow();
    WaterChangeNeededInSeconds = helper.ReadFloatOrThrow();
    LoadHiddenProfitBesidesDiamonds(helper);
    if (version >= 2) {
        IdOrNoneForCreateNew = Identifier::Unpersist(helper.ReadStringOrThrow());
        LastPublicationUTC = DateTimeReplacement::FromBinary(helper.ReadLongOrThrow());
    }
    if (version >= 3) HiddenProfitDiamonds = helper.ReadDoubleOrThrow();
    if (version >= 4) LastPublicationRandomness = helper.ReadStringOrThrow();
    if (version >= 5) ServerAssignedPublicationId = helper.ReadLongOrThrow();
}

void AquariumCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringOrThrow(Prototype.Persist());
    helper.WriteBytesOrThrow(ContainerSize.Persist(), SimpleContainerSizeStructBased::MaxPersistenceLength);
    WriteItems(helper, Creatures, MaxCreaturesEverPersisted);
    WriteItems(helper, Decorations, MaxDecorationsEverPersisted);
    WriteItems(helper, Backgrounds, MaxPlacedItemsEverPersisted);
    WriteItems(helper, Gravels, MaxPlacedItemsEverPersisted);
    WriteItems(helper, Scattereds, MaxPlacedItemsEverPersisted);
    WriteItems(helper, Lights, MaxPlacedItemsEverPersisted);
    helper.WriteStringOrThrow(GivenName.value_or(""));
    helper.WriteByteOrThrow(WaterType);
    helper.WriteByteOrThrow(EquipmentFilterLevel);
    WriteGfxData(helper, GfxData);
    helper.WriteFloatOrThrow(CleanlinessBetween0And1);
    helper.WriteFloatOrThrow(WaterChangeNeededInSeconds);
    SaveHiddenProfitBesidesDiamonds(helper);
    helper.WriteStringOrThrow(IdOrNoneForCreateNew.Persist());
    helper.WriteLongOrThrow(LastPublicationUTC.ToBinary());
    helper.WriteDoubleOrThrow(HiddenProfitDiamonds);
    helper.WriteStringOrThrow(LastPublicationRandomness);
    helper.WriteLongOrThrow(ServerAssignedPublicationId);
}

std::shared_ptr<IMissionAquarium>
AquariumCreationParameters::CreateForMission(GameBase& game, IMainMissionLevelBasedLevelBasedTypes type,
                                             int gameLevelRequired) const {
    return MissionAquariumAquascape::Create(game, type, gameLevelRequired, CreationData);
}
std::shared_ptr<IGalleryAquarium> AquariumCreationParameters::CreateForGallery(GameBase& game) const {
    return GalleryAquarium::Create(game, CreationData);
}
// Removes creatures and decorations that exceed the maximum: another player's data may contain more.
static AquariumCreationData Visitable(GameBase& game, AquariumCreationData data) {
    const std::unique_ptr<AquariumPrototype> kind = AquariumPrototype::CreateForGame(game, data.Prototype);
    IGfxAquariumPrototype* const gfx = kind ? kind->GfxOnlyUseIfReallyNeeded() : nullptr;
    const auto limit = [](auto& items, int32_t most) {
        if (items.size() > static_cast<size_t>(std::max(most, 0))) items.resize(static_cast<size_t>(std::max(most, 0)));
    };
    if (gfx) limit(data.Creatures, gfx->OverallMaximumCreatureCount());
    if (gfx) limit(data.Decorations, gfx->OverallMaximumDecorationCount());
    return data;
}
std::shared_ptr<IPublishedAquarium> AquariumCreationParameters::CreateForPublished(GameBase& game,
                                                                                   const Guid& gameIdPublisher) const {
    return CreationData.IsUsable() ? PublishedAquarium::Create(game, gameIdPublisher, Visitable(game, CreationData))
                                   : nullptr;
}
std::shared_ptr<IFriendAquarium>
AquariumCreationParameters::CreateForPublishedFriend(GameBase& game, const Guid& gameIdPublisher) const {
    return CreationData.IsUsable() ? FriendAquarium::Create(game, gameIdPublisher, Visitable(game, CreationData))
                                   : nullptr;
}

} // namespace kt7
