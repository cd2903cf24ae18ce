/*
 * Imitates containers and the play in them with random choices, fixed prices and timers. Taps
 * ignore their position and pick a random item, and screenshots and thumbnails come from test
 * pictures. Habitats and mini games run chains of delayed calls: WorkOnContainer raises a visit
 * number and starts a chain, and each link compares its own number with the current one, so that
 * stopping or starting anew ends the old chain. These chains schedule their next link before they
 * tell the game anything, because a listener may end the visit. The random choices draw from the
 * shared generator headless::Chance().
 */
#include "game/headless/GfxContainerDummies.h"

#include "contracts/containers/ILogicAquarium.h"
#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/ILogicMiniGameContainer.h"
#include "contracts/containers/ILogicNursery.h"
#include "contracts/creatures/CatchCreature.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/async/DelayedValue.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerPrototypeDummies.h"
#include "game/headless/HeadlessValues.h"
#include "game/headless/ScreenshotImplDummy.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"

#include <algorithm>

namespace kt7 {

namespace {

// Returns null for an empty list and doesn't touch the random generator then. Otherwise the count
// is the exclusive upper bound, so the index stays within the list.
template <class T>
T* PickAny(ILogicListOf<T>& list) {
    return list.Count() > 0 ? list.Item(headless::Chance().Below(list.Count())) : nullptr;
}

// Returns null in one of ten calls, as if the player had tapped beside the item.
template <class T>
T* PickAnyOrMiss(ILogicListOf<T>& list) {
    // An empty list gives null too, so callers can't tell a miss from having nothing to hit.
    return headless::Chance().Value() < 0.1f ? nullptr : PickAny(list);
}

// The level decides the currency and the slots decide the amount. For 5 additional slots, None is
// free, Sponge_1 costs 500 coins, and the other levels cost 50 diamonds. The default case also
// takes in levels that are added later.
SimpleMonetaryValueStructBased PriceOfFilter(ILogicEquipmentFilterLevelLevels level, int32_t additionalSlots) {
    switch (level) {
    case ILogicEquipmentFilterLevelLevels::None: return SimpleMonetaryValueStructBased::Free();
    case ILogicEquipmentFilterLevelLevels::Sponge_1: return headless::Coins(additionalSlots * 100);
    default: return headless::Diamonds(additionalSlots * 10);
    }
}

} // namespace

// Copies the bytes, as a span doesn't own them and the caller's buffer may be gone when GetGfxData
// is called. The thumbnail is made once here and then shared by the calls of Get2DThumbnailInfo.
GfxContainerDummy::GfxContainerDummy(ConnectionToGfxDummy& connection, std::span<const uint8_t> data,
                                     const std::string& thumbnailId, const std::string& picture)
    : connection_(connection),
      data_(data.begin(), data.end()),
      thumbnail_(headless::MakeThumbnail("prefix for thumbnail from " + thumbnailId, picture)) {}

void GfxContainerDummy::WorkOnContainer() { connection_.PretendToBuild(); }

// Ignores the specification and reports the rotation as finished, so one call completes the
// gesture the game is waiting for. The callback runs before this method returns.
bool GfxContainerDummy::Rotate(const IRotateSpecification&) {
    connection_.Interactions().HackReportingRotation();
    return true;
}

bool GfxContainerDummy::Zoom(const IZoomSpecification&) {
    connection_.Interactions().HackReportingZoom();
    return true;
}

std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
GfxContainerDummy::GetScreenshotDelayed(ScreenshotUseCases useCase, bool, const std::optional<platform::Rect>&) {
    // The screenshot is made right now; just the interface is a delayed one. GetScreenshot may
    // give null, for instance for a storage, and the delayed value then holds that null.
    return std::make_shared<KnownDelayedValue<std::shared_ptr<IScreenshot>>>(connection_.DelayedContext(),
                                                                             GetScreenshot(useCase));
}

GfxAquariumDummy::GfxAquariumDummy(ConnectionToGfxDummy& connection, ILogicAquarium& logicAquarium,
                                   std::span<const uint8_t> data)
    : GfxContainerDummy(connection, data, "aquarium:" + logicAquarium.Id().Id(), "test/thumbTank"),
      logicAquarium_(logicAquarium) {}

Identifier GfxAquariumDummy::ThumbnailIdentifier() { return logicAquarium_.Id(); }

SimpleMonetaryValueStructBased
GfxAquariumDummy::CorrectPriceBuyForOversize(const SimpleMonetaryValueStructBased& originalPrice,
                                             int32_t slotsOversizeNoFiltersCurrentSkills,
                                             int32_t slotsMaxNormalSizeNoFiltersCurrentSkills) {
    // Each slot above the normal size adds 10 to the amount: with an original amount of 50, 12
    // oversize slots and 8 normal ones, it is 50 + 4 * 10 = 90. The result is in diamonds,
    // whichever currency the original price has.
    const int32_t more = slotsOversizeNoFiltersCurrentSkills - slotsMaxNormalSizeNoFiltersCurrentSkills;
    return {Currencies::Diamond, originalPrice.Amount + more * 10};
}

SimpleMonetaryValueStructBased
GfxAquariumDummy::GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                                  int32_t additionalSlots) {
    return PriceOfFilter(equipmentFilterLevel, additionalSlots);
}

float GfxAquariumDummy::GetBeautyValueFrom0To1() {
    // Each decoration counts 0.5 up to the limit: none gives 0, one gives 0.5, three give 1.5, and
    // four or more give 2.
    return std::min(float(logicAquarium_.Decorations().Count()) * 0.5f, 2.0f);
}

ILogicAquariumBeautifyStates GfxAquariumDummy::GetBeautifyState() {
    // Draws anew on each call, so two calls in a row may disagree although the aquarium is
    // unchanged. Callers that need one consistent answer have to keep it.
    return headless::Chance().Below(2) == 0 ? ILogicAquariumBeautifyStates::ReadyForPublishing
                                            : ILogicAquariumBeautifyStates::BeautifyNeededDeco;
}

Result<PlaceFoodResults> GfxAquariumDummy::PlaceFood(Food food, platform::Vector2) {
    // Feeds each creature at once, wherever the food was placed, and discards the single results.
    // The answer is therefore a success in an empty aquarium too.
    for (ILogicCreature* creature : logicAquarium_.Creatures().Items()) static_cast<void>(creature->Feed(food));
    return Result<PlaceFoodResults>::Of(PlaceFoodResults::SuccessDirectlyFed);
}

// Promises what PlaceFood returns, but feeds nobody, so it can be asked as often as needed.
Result<PlaceFoodResults> GfxAquariumDummy::CanPlaceFood(Food, platform::Vector2) {
    return Result<PlaceFoodResults>::Of(PlaceFoodResults::SuccessDirectlyFed);
}

// A knock has no effect on the creatures here; it is just confirmed.
Result<PlaceKnockResults> GfxAquariumDummy::PlaceKnock(platform::Vector2) {
    return Result<PlaceKnockResults>::Of(PlaceKnockResults::Success);
}
Result<PlaceKnockResults> GfxAquariumDummy::CanPlaceKnock(platform::Vector2) {
    return Result<PlaceKnockResults>::Of(PlaceKnockResults::Success);
}

ILogicCreature* GfxAquariumDummy::GetCreature(platform::Vector2) { return PickAnyOrMiss(logicAquarium_.Creatures()); }
ILogicDecoration* GfxAquariumDummy::GetDecoration(platform::Vector2) {
    return PickAnyOrMiss(logicAquarium_.Decorations());
}

std::shared_ptr<IScreenshot> GfxAquariumDummy::GetScreenshot(ScreenshotUseCases useCase) {
    // The aquarium has a picture for the default use case alone; callers must expect null for the
    // others.
    if (useCase != ScreenshotUseCases::Default) return nullptr;
    return std::make_shared<ScreenshotImplDummy>(logicAquarium_.GivenName(), useCase, "test/thumbTank");
}

void GfxDynamicThumbnailHabitatMapDummyImpl::Use(IDynamicThumbnailIApplier& applier) {
    // Loads the picture at the first use, and again if Release has dropped it in between.
    if (!helper_.Texture()) helper_.SetTexture(headless::LoadTexture("test/thumbHabitat"));
    helper_.Use(applier);
}

void GfxDynamicThumbnailHabitatMapDummyImpl::Release(IDynamicThumbnailIApplier& applier) {
    // The texture is let go when the last applier is released, so an unused map keeps no picture
    // in memory.
    if (helper_.ReleaseWithReturningIfTheTextureIsNowUnused(applier)) helper_.SetTexture(nullptr);
}

int32_t GfxDynamicThumbnailHabitatMapDummyImpl::PopulateCurrentHints(std::span<platform::Vector3> hints) {
    platform::Random& chance = headless::Chance();
    // The + 1 makes a full span possible: for 10 hints the count lies between 0 and 10. An empty
    // span gives Below(1), which leaves 0. The count never exceeds the span, which first() below
    // requires.
    const int32_t count = chance.Below(static_cast<int32_t>(hints.size()) + 1);
    for (platform::Vector3& hint : hints.first(static_cast<size_t>(count))) {
        const float x = chance.Value(), y = chance.Value(), z = chance.Value();
        hint = {x, y, z};
    }
    return count;
}

GfxHabitatDummy::GfxHabitatDummy(ConnectionToGfxDummy& connection, ILogicHabitat& logicHabitat,
                                 std::span<const uint8_t> data)
    : GfxContainerDummy(connection, data, "habitat", "test/thumbHabitat"), logicHabitat_(logicHabitat) {}

GfxHabitatPrototypeDummy& GfxHabitatDummy::Kind() {
    // The cast to a reference throws std::bad_cast if the prototype isn't a headless one, so a mix
    // of real and headless prototypes shows up here at once. The prototype must have a graphics
    // part, as the pointer is dereferenced unchecked.
    return dynamic_cast<GfxHabitatPrototypeDummy&>(*logicHabitat_.Prototype()->GfxOnlyUseIfReallyNeeded());
}

ILogicCreature* GfxHabitatDummy::GetCreature(platform::Vector2) { return PickAnyOrMiss(logicHabitat_.Creatures()); }
// Uses PickAny without the chance of a miss, so null means that the habitat has no creatures.
ILogicCreature* GfxHabitatDummy::GetRandomCreatureOutOfViewOrNull() { return PickAny(logicHabitat_.Creatures()); }

IGfxCreaturePrototype* GfxHabitatDummy::GetCreaturePrototypeToAddAutomatically_NonDiscoveriesOnly() {
    const std::vector<IGfxPureCreaturePrototype*> creatures = Kind().GetNonDiscoveries();
    // The test for an empty list comes first, since there is no valid index to draw in that case.
    return creatures.empty() ? nullptr
                             : creatures[static_cast<size_t>(headless::Chance().Below(int(creatures.size())))];
}

bool GfxHabitatDummy::FeedCreatures() {
    if (!Kind().CanFeedCreatures()) return false;
    // Starts the countdown that CanFeedInSeconds reports. The countdown isn't consulted here, so
    // feeding again during it simply sets it back to 10.
    feedInSeconds_ = 10;
    return true;
}

float GfxHabitatDummy::CanFeedInSeconds() {
    // Counts calls instead of time: from 10, it takes about 1000 calls to reach 0. The maximum
    // keeps it from becoming negative.
    feedInSeconds_ = std::max(feedInSeconds_ - 0.01f, 0.0f);
    return feedInSeconds_;
}

std::shared_ptr<IDynamicThumbnail> GfxHabitatDummy::GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) {
    // Made when the habitat map is first asked for and then kept, so that later callers share one
    // object and its texture.
    if (!map_ && useCase == GetDynamicThumbnailUseCases::HabitatMap)
        map_ = std::make_shared<GfxDynamicThumbnailHabitatMapDummyImpl>();
    return map_;
}

void GfxHabitatDummy::WorkOnContainer() {
    GfxContainerDummy::WorkOnContainer();
    // A creature still in focus from the last visit is dropped, and otherwise a random one is
    // chosen. With a creature that stays alive, visits thus alternate between having one to catch
    // and having none.
    creatureInFocus_ = Watch(creatureInFocus_.expired() ? PickAny(logicHabitat_.Creatures()) : nullptr);
    catchProgress_ = 0;
    // Raising the number first makes the reports still pending from the last visit stop, so two
    // chains can't advance catchProgress_ together.
    ReportCatch(++visit_);
}

// Reports the state of the catch and calls itself again after 0.1 seconds, adding 0.01 to the
// progress each time. About a hundred steps lead from 0 to 1.
void GfxHabitatDummy::ReportCatch(int visit) {
    const ILogicHabitatPrototypeHabitatTypes type = logicHabitat_.HabitatPrototype()->HabitatType();
    const bool canCatch =
        type == ILogicHabitatPrototypeHabitatTypes::Mission_Catch ||
        HabitatAbstractedTypeExtensions::CanEnableCatchMode(HabitatTypeExtensions::GetAbstractedType(type));
    // Ends the chain, as nothing is scheduled past this line: if the habitat has no catching, if a
    // newer visit has begun or this one was stopped, or if the progress is complete.
    if (!canCatch || visit != visit_ || catchProgress_ >= 1) return;
    // The creature may have been caught or removed meanwhile.
    if (!logicHabitat_.Creatures().Contains(creatureInFocus_.lock().get())) creatureInFocus_.reset();
    const bool canInvokeCatch = !creatureInFocus_.expired();
    // Built before the progress is raised, so the first report has 0. If the creature disappears
    // at 0.4, the following reports say 0 without a creature, while catchProgress_ itself runs on
    // and still ends the chain in time.
    const GfxCatchCreatureState state(canInvokeCatch ? catchProgress_ : 0, canInvokeCatch, creatureInFocus_);
    catchProgress_ += 0.01f;
    Connection().CallLater(Fn(this, [this, visit] { ReportCatch(visit); }), 0.1f);
    logicHabitat_.ReportCatchCreatureState(state); // last, as a listener may end the visit
}

std::shared_ptr<IScreenshot> GfxHabitatDummy::GetScreenshot(ScreenshotUseCases useCase) {
    // The reverse of the aquarium and the nursery: here the default use case is the one without a
    // picture.
    if (useCase == ScreenshotUseCases::Default) return nullptr;
    return std::make_shared<ScreenshotImplDummy>(logicHabitat_.GivenName(), useCase, "test/thumbFish2");
}

GfxNurseryDummy::GfxNurseryDummy(ConnectionToGfxDummy& connection, ILogicNursery& logicNursery,
                                 std::span<const uint8_t> data)
    : GfxContainerDummy(connection, data, "nursery", "test/thumbNursery"), logicNursery_(logicNursery) {}

// Ignores the position and never misses, unlike the taps in aquariums and habitats; null means an
// empty nursery.
ILogicCreature* GfxNurseryDummy::GetCreature(platform::Vector2) { return PickAny(logicNursery_.Creatures()); }

SimpleMonetaryValueStructBased
GfxNurseryDummy::GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                                 int32_t additionalSlots) {
    return PriceOfFilter(equipmentFilterLevel, additionalSlots);
}

std::shared_ptr<IScreenshot> GfxNurseryDummy::GetScreenshot(ScreenshotUseCases useCase) {
    if (useCase != ScreenshotUseCases::Default) return nullptr;
    return std::make_shared<ScreenshotImplDummy>(logicNursery_.GivenName(), useCase, "test/thumbHabitat");
}

void GfxMiniGameContainerDummy::WorkOnContainer() {
    GfxContainerDummy::WorkOnContainer();
    // Must precede BiteLater, which captures the number. Bites pending from an earlier visit then
    // differ from it and stop; otherwise each further call would add another chain and creatures
    // would be eaten faster.
    ++visit_;
    BiteLater();
}

void GfxMiniGameContainerDummy::BiteLater() {
    // The number is captured by value when the bite is scheduled and compared when it is due. A
    // bite with an old number returns before it schedules the next, which ends its chain.
    Connection().CallLater(Fn(this,
                              [this, visit = visit_] {
                                  if (visit != visit_) return;
                                  BiteLater(); // first, as the bite may end the visit
                                  logicMinigame_.ReportCreatureEaten({true, 0.1f});
                              }),
                           1);
}

} // namespace kt7
