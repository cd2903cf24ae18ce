/*
 * Adds to the common tank what is special about a nursery: filter prices, thumbnails, shape,
 * gravel and the eggs. The scene calls InitGravel to build the tank and LoadingDidFinish once it
 * is loaded, and only then are the eggs placed and the camera moved. Everything about creatures
 * comes from the base class, which gets the hatchling size for them.
 */
#include "gfx/containers/GfxNursery.h"

#include "contracts/containers/ILogicNursery.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/records/GravelData.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "game/balance/Prices.h"
#include "gfx/game/FixedPictures.h"

namespace kt7 {
namespace {

constexpr float HatchlingSize = 1; // cm, for which the bodies of fish in nurseries are built

} // namespace

GfxNursery::GfxNursery(GfxParameters& parameters, ILogicNursery& logicNursery)
    : GfxTank(parameters, logicNursery, {HatchlingSize, nullptr}), logicNursery_(logicNursery) {
    SetSceneTwin(*this);
}
GfxNursery::~GfxNursery() { LeaveScene(); }

SimpleMonetaryValueStructBased
GfxNursery::GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                            int32_t additionalSlots) {
    return Prices::OfFilter(equipmentFilterLevel, additionalSlots);
}

std::shared_ptr<I2DThumbnailInfo> GfxNursery::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) {
    const bool isEmpty = logicNursery_.Creatures().Items().IsEmpty();
    // Refers to one of the two stored thumbnails, so that the assignment below fills the right
    // one. Each is made once, and a nursery that becomes empty simply switches to the other.
    std::shared_ptr<I2DThumbnailInfo>& thumbnail = isEmpty ? emptyThumbnail_ : thumbnail_;
    if (!thumbnail)
        thumbnail = InternalTwoDThumbnailInfoImpl::WithSprite(FixedPicture(isEmpty ? "nurseryEmpty" : "nursery"));
    return thumbnail;
}

bool GfxNursery::IsRound() const {
    return NurseryTypeExtensions::IsRound(logicNursery_.NurseryPrototype()->NurseryType());
}

Shoalcore::IGravel* GfxNursery::InitGravel(Shoalcore::PendingLoads& loads) {
    auto* const maker = Shoalcore::Single<Shoalcore::IItemMaker>();
    const auto kinds = Shoalcore::CatalogueOf<Shoalcore::GravelData>();
    // Checked before a load is begun, so that no ticket is taken for gravel that won't be made.
    if (!maker || kinds.empty() || !Tank()) return nullptr;
    // Uses the first kind of the catalogue for both parts, which gives uniform gravel.
    return maker->CreateGravel(*Tank(), {.gravelDataA = kinds.front(), .gravelDataB = kinds.front()}, loads.Begin());
}

void GfxNursery::LoadingDidFinish() {
    // The base class reports the scene as finished, which must happen even if there is no
    // connector for the eggs.
    GfxTank::LoadingDidFinish();
    auto* const connector = Shoalcore::Single<Shoalcore::ConnectorManagerKT7>();
    if (!connector) return;
    connector->PlaceAllActiveEggs();
    // Eggs are small: moves the camera close to the first one.
    auto* const manager = dynamic_cast<Shoalcore::AquariumManager*>(Shoalcore::Single<Shoalcore::IAquariumManager>());
    // Leaves the camera alone if there is no egg or if the player sees another tank.
    if (const auto egg = connector->FirstEgg(); egg && manager && IsCurrent()) manager->OrbitCamera().ShowNear(*egg);
}

} // namespace kt7
