/*
 * Declares containers that answer the game's graphics calls without a scene. GfxContainerDummy
 * holds what they share, namely the copied data, the thumbnail and the way to the connection, and
 * its subclasses add an interface for each kind of container. Screenshots go through
 * GetScreenshotDelayed in the base class, which wraps what the virtual GetScreenshot of the
 * subclass returns. Habitats and mini games also act on their own between WorkOnContainer and the
 * stop or destroy call, with a visit number that makes delayed calls of an ended visit void.
 */
#pragma once

#include "contracts/gfx/IGfxContainers.h"
#include "contracts/pictures/DynamicThumbnails.h"
#include "core/callbacks/CallbackTarget.h"

#include <memory>
#include <span>
#include <string>

// These classes replace the graphics layer's containers, such as GfxAquarium, in a headless game. They also imitate
// play: divers meet creatures to catch, for example.

namespace kt7 {

// Forward declarations suffice, as this header uses these types just through references and
// pointers; the .cpp file includes the definitions.
class ConnectionToGfxDummy;
class GfxHabitatPrototypeDummy;
class ILogicAquarium;
class ILogicHabitat;
class ILogicMiniGameContainer;
class ILogicNursery;
class ILogicStorage;

// The interface is inherited virtually because the subclasses add a more specific container
// interface. If that derives virtually from IGfxContainer as well, both share one base object, and
// the overrides here also serve the specific interface. Without it the subclasses would have to
// repeat them.
class GfxContainerDummy : public virtual IGfxContainer {
public:
    GfxContainerDummy(ConnectionToGfxDummy& connection, std::span<const uint8_t> data, const std::string& thumbnailId,
                      const std::string& picture = {});

    // Returns the data as it was passed to the constructor, since nothing changes data_
    // afterwards.
    Bytes GetGfxData() override { return data_; }
    void WorkOnContainer() override;
    // Nothing to stop here. Subclasses that start chains of delayed calls must override this
    // method and the next one to end them, as the habitat and the mini game do.
    void StopWorkingOnContainerOrPlayingGame() override {}
    void DestroyContainerOrGame() override {}
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }
    bool Rotate(const IRotateSpecification&) override;
    bool Zoom(const IZoomSpecification&) override;
    // Accepts the movement but reports no gesture, unlike Rotate and Zoom; the interactions report
    // their move gestures by timer instead.
    bool Move(const IMoveSpecification&) override { return true; }
    std::shared_ptr<IDelayedValue<std::shared_ptr<IScreenshot>>>
    GetScreenshotDelayed(ScreenshotUseCases useCase, bool isSharing,
                         const std::optional<platform::Rect>& screenRect) override;

protected:
    // The hook for GetScreenshotDelayed. A subclass that doesn't override it, such as the storage,
    // delivers null as its screenshot.
    virtual std::shared_ptr<IScreenshot> GetScreenshot(ScreenshotUseCases) { return nullptr; }
    ConnectionToGfxDummy& Connection() const { return connection_; }

private:
    // A reference, so the connection has to outlive its containers; they use it for timers,
    // interactions and screenshots.
    ConnectionToGfxDummy& connection_;
    Bytes data_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

class GfxAquariumDummy : public GfxContainerDummy, public virtual IGfxAquarium {
public:
    GfxAquariumDummy(ConnectionToGfxDummy& connection, ILogicAquarium& logicAquarium, std::span<const uint8_t> data);

    // Null for each kind of list, as there is no scene that would have to follow changes in the
    // aquarium. The game must accept null here.
    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return nullptr; }
    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
    IListOfLogicBackgroundsCallbacks* ListOfBackgroundsCallbacks() override { return nullptr; }
    IListOfLogicLightsCallbacks* ListOfLightsCallbacks() override { return nullptr; }
    IListOfLogicGravelsCallbacks* ListOfGravelsCallbacks() override { return nullptr; }
    IListOfLogicScatteredsCallbacks* ListOfScatteredsCallbacks() override { return nullptr; }

    void OnNewIdentifierAssigned(const Identifier&, const Identifier&) override {}
    // A clone gets an unchanged copy of the original's data. A null pointer gives empty bytes
    // instead of being dereferenced.
    Bytes AdjustOrReplaceGfxDataWhenCloning(const SharedBytes& originalData) override {
        return originalData ? *originalData : Bytes();
    }

    // Works out to 1 / 604800, the number of seconds in a week. The 1.0 matters: with an integer 1
    // the division would give 0.
    double GetPassiveMultiplierCoins(int64_t) override { return 1.0 / (86400 * 7); }
    // 1 / 14400, with the seconds of four hours as the divisor.
    double GetPassiveMultiplierGamePoints(int32_t) override { return 1.0 / (3600 * 4); }
    Identifier ThumbnailIdentifier() override;
    SimpleMonetaryValueStructBased
    CorrectPriceBuyForOversize(const SimpleMonetaryValueStructBased& originalPrice,
                               int32_t slotsOversizeNoFiltersCurrentSkills,
                               int32_t slotsMaxNormalSizeNoFiltersCurrentSkills) override;
    SimpleMonetaryValueStructBased
    GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                    int32_t additionalSlots) override;

    float GetBeautyValueFrom0To1() override; // up to 2, unlike its name
    ILogicAquariumBeautifyStates GetBeautifyState() override;
    Result<PlaceFoodResults> PlaceFood(Food food, platform::Vector2 screenPosition) override;
    Result<PlaceFoodResults> CanPlaceFood(Food food, platform::Vector2 screenPosition) override;
    Result<PlaceKnockResults> PlaceKnock(platform::Vector2 screenPosition) override;
    Result<PlaceKnockResults> CanPlaceKnock(platform::Vector2 screenPosition) override;
    ILogicCreature* GetCreature(platform::Vector2 screenPosition) override;
    ILogicDecoration* GetDecoration(platform::Vector2 screenPosition) override;

protected:
    std::shared_ptr<IScreenshot> GetScreenshot(ScreenshotUseCases useCase) override;

private:
    ILogicAquarium& logicAquarium_;
};

// A map thumbnail whose picture is in memory just while it is in use: Use and Release have to be
// paired for each applier, as the last Release drops the texture.
class GfxDynamicThumbnailHabitatMapDummyImpl final : public DynamicThumbnailHabitatMapBase {
public:
    GfxDynamicThumbnailHabitatMapDummyImpl() : DynamicThumbnailHabitatMapBase({0.98f, 0.25f}, {1, 0}, 0.1f, 60) {}

    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Rotation90NoFlip; }
    void Use(IDynamicThumbnailIApplier& applier) override;
    void Release(IDynamicThumbnailIApplier& applier) override;
    int32_t MaxHintCount() override { return 10; }
    // Fills the front of the span with random points and returns how many it wrote; the rest stays
    // untouched. It goes by the size of the span and not by MaxHintCount.
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override;

private:
    DynamicThumbnailHelper helper_;
};

// Besides answering calls, it imitates a diver who approaches one creature. The visit number, the
// creature in focus and the progress belong together: WorkOnContainer sets them anew, and
// ReportCatch advances them until the visit ends.
class GfxHabitatDummy : public GfxContainerDummy, public virtual IGfxHabitat, public CallbackTarget {
public:
    GfxHabitatDummy(ConnectionToGfxDummy& connection, ILogicHabitat& logicHabitat, std::span<const uint8_t> data);

    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
    ILogicCreature* GetCreature(platform::Vector2 screenPosition) override;
    ILogicCreature* GetRandomCreatureOutOfViewOrNull() override;
    IGfxCreaturePrototype* GetCreaturePrototypeToAddAutomatically_NonDiscoveriesOnly() override;
    bool IsDivingActively() override { return true; }
    bool FeedCreatures() override;
    float CanFeedInSeconds() override; // shrinks with each call
    // Null until the habitat map has been requested for the first time.
    std::shared_ptr<IDynamicThumbnail> GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) override;

    // If creatures can be caught here, begins to imitate a catch, which takes ten seconds.
    void WorkOnContainer() override;
    // Changing the number is enough to stop the imitated catch: the pending report finds a
    // different number, returns, and schedules no other.
    void StopWorkingOnContainerOrPlayingGame() override { ++visit_; }
    void DestroyContainerOrGame() override { ++visit_; }

protected:
    std::shared_ptr<IScreenshot> GetScreenshot(ScreenshotUseCases useCase) override;

private:
    // The prototype as its headless class, whose additional members the feeding and the automatic
    // choice of creatures need.
    GfxHabitatPrototypeDummy& Kind();
    void ReportCatch(int visit);

    ILogicHabitat& logicHabitat_;
    std::shared_ptr<IDynamicThumbnail> map_;
    // The remaining wait as CanFeedInSeconds gives it, from 10 after a feeding down to 0.
    float feedInSeconds_ = 0;
    int visit_ = 0; // reports of an earlier visit are dropped
    // Weak, so that the focus doesn't keep a creature alive that has left the game. An expired
    // pointer also stands for having no creature in focus.
    std::weak_ptr<ILogicCreature> creatureInFocus_;
    // Grows in steps of 0.01 and ends the reports at 1. It goes on growing without a creature in
    // focus, so each visit comes to an end.
    float catchProgress_ = 0;
};

// Runs no timers and so needs no visit number; it answers directly from the nursery's list of
// creatures.
class GfxNurseryDummy final : public GfxContainerDummy, public virtual IGfxNursery {
public:
    GfxNurseryDummy(ConnectionToGfxDummy& connection, ILogicNursery& logicNursery, std::span<const uint8_t> data);

    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
    ILogicCreature* GetCreature(platform::Vector2 screenPosition) override;
    SimpleMonetaryValueStructBased
    GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                    int32_t additionalSlots) override;

protected:
    std::shared_ptr<IScreenshot> GetScreenshot(ScreenshotUseCases useCase) override;

private:
    ILogicNursery& logicNursery_;
};

// Adds nothing to the base class but its thumbnail and the list callbacks. Working on a storage
// therefore just covers the screen for a moment.
class GfxStorageDummy final : public GfxContainerDummy, public virtual IGfxStorage {
public:
    GfxStorageDummy(ConnectionToGfxDummy& connection, std::span<const uint8_t> data)
        : GfxContainerDummy(connection, data, "storage", "test/thumbTank") {}

    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return nullptr; }
    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
};

// Replaces GfxMiniGameContainer. The player's fish eats one creature per second.
class GfxMiniGameContainerDummy final : public GfxContainerDummy,
                                        public virtual IGfxMiniGameContainer,
                                        public CallbackTarget {
public:
    GfxMiniGameContainerDummy(ConnectionToGfxDummy& connection, ILogicMiniGameContainer& logicMinigame,
                              std::span<const uint8_t> data)
        : GfxContainerDummy(connection, data, "mini game"), logicMinigame_(logicMinigame) {}

    // Starts the chain of bites for a new visit. It goes on until the container is stopped or
    // destroyed, as no number of bites ends it by itself.
    void WorkOnContainer() override;
    void StopWorkingOnContainerOrPlayingGame() override { ++visit_; }
    void DestroyContainerOrGame() override { ++visit_; }

private:
    // Schedules one bite for the current visit, which in turn schedules the next. visit_ must be
    // raised before the call.
    void BiteLater();

    ILogicMiniGameContainer& logicMinigame_;
    int visit_ = 0; // bites of an earlier visit are dropped
};

} // namespace kt7
