#pragma once

#include "contracts/gfx/IGfxGame.h"
#include "game/headless/GfxGamePrototypeDummy.h"

#include <map>
#include <memory>
#include <span>

namespace kt7 {

// Replaces GfxGame in a headless game: creates dummy containers and items, and returns fixed values.
class GfxGameDummy : public virtual IGfxGame {
public:
    GfxGameDummy(GfxGamePrototypeDummy& catalogue, std::span<const uint8_t> data);

    // Returns the very catalogue the game was made with, so kinds looked up through it are the
    // same objects the catalogue owns.
    IGfxGamePrototype& Prototype() override { return catalogue_; }
    // Gives back the bytes passed to the constructor; no method here changes them, so whatever
    // happens in the game leaves them as they were.
    Bytes GetGfxData() override { return data_; }
    std::string SupportInformation() override { return "False"; }

    std::unique_ptr<IGfxBackground> CreateNewBackground(ILogicBackground& logicBackground,
                                                        std::span<const uint8_t> gfxData,
                                                        std::span<const uint8_t> gfxVariantData) override;
    std::unique_ptr<IGfxLight> CreateNewLight(ILogicLight& logicLight, std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxScattered> CreateNewScattered(ILogicScattered& logicScattered,
                                                      std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxCreature> CreateNewCreature(ILogicCreature& logicCreature, std::span<const uint8_t> gfxData,
                                                    std::span<const uint8_t> gfxPersonalizationData) override;
    std::unique_ptr<IGfxDecoration> CreateNewDecoration(ILogicDecoration& logicDecoration,
                                                        std::span<const uint8_t> gfxData,
                                                        std::span<const uint8_t> gfxVariantData) override;
    std::unique_ptr<IGfxGravel> CreateNewGravel(ILogicGravel& logicGravel, std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxAquarium> CreateNewAquarium(ILogicAquarium& logicAquarium,
                                                    std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxStorage> CreateNewStorage(ILogicStorage& logicStorage,
                                                  std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxHabitat> CreateNewHabitat(ILogicHabitat& logicHabitat,
                                                  std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxMiniGameContainer> CreateNewMiniGameContainer(ILogicMiniGameContainer& logicMinigame,
                                                                      std::span<const uint8_t> gfxData) override;
    std::unique_ptr<IGfxNursery> CreateNewNursery(ILogicNursery& logicNursery,
                                                  std::span<const uint8_t> gfxData) override;

    // Null means that there is nobody to notify about changes to these lists. Code that asks for
    // the callbacks has to check for null before it calls them.
    IListOfLogicBreedLibraryCreaturePrototypeCallbacks* BreedLibraryCallbacks() override { return nullptr; }
    IListOfLogicAquariumsCallbacks* ListOfAquariumsCallbacks() override { return nullptr; }
    IListOfLogicStoragesCallbacks* ListOfStoragesCallbacks() override { return nullptr; }
    IListOfLogicHabitatsCallbacks* ListOfHabitatsCallbacks() override { return nullptr; }
    IListOfLogicNurseriesCallbacks* ListOfNurseriesCallbacks() override { return nullptr; }

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(IGfxGameThumbnails thumbnail,
                                                         Get2DThumbnailInfoUseCases useCase) override;
    void CleanupStorage() override {}
    // Leaves thumbnails_ as it is, so a thumbnail requested again after this call is still the
    // same object.
    void ClearThumbnails() override {}

    // The step comes after level 10: level 10 still gives 1.0 and level 11 gives 0.5.
    float GetMultiplierGamePoints(int32_t currentLevel) override { return currentLevel < 11 ? 1.0f : 0.5f; }
    // Steps down twice, and one level earlier than the game points do: level 9 gives 1.0, levels
    // 10 to 19 give 0.5, and from level 20 on it is 0.25.
    float GetMultiplierBubbles(int32_t currentLevel) override {
        return currentLevel < 10 ? 1.0f : currentLevel < 20 ? 0.5f : 0.25f;
    }
    int32_t FactorSkillPointsToDiamonds() override { return 2; }
    int32_t FactorDiamondsToCoins() override { return 10; }
    int32_t DivisorBubblesToDiamonds() override { return 100; }
    SimpleMonetaryValueStructBased DailyReward() override;

    // These do nothing, so a headless game needs no start, loop or shutdown on the graphics side,
    // and the values above stay the same however much time passes.
    void PlayGame() override {}
    void StopPlayingGame() override {}
    void InfrequentGameLoop() override {}
    void DestroyGame() override {}
    void TimeProgressedGame(const ITimeProgressedGameInfo&, GameBase*) override {}

protected:
    // Gives derived classes the catalogue with its concrete type, including Connection(), which
    // the interface returned by Prototype() would not show them.
    GfxGamePrototypeDummy& Catalogue() const { return catalogue_; }

private:
    // Not owned. GfxGameDummy uses it for each new creature, decoration or container, so the
    // catalogue has to outlive the game.
    GfxGamePrototypeDummy& catalogue_;
    Bytes data_;
    // Filled by Get2DThumbnailInfo on demand. Entries are never removed, and callers share
    // ownership of them, so a thumbnail can outlive the game.
    std::map<IGfxGameThumbnails, std::shared_ptr<I2DThumbnailInfo>> thumbnails_;
};

// The career's game. It inherits the base's constructor, because it has no state of its own: its
// levels, rewards and missions are computed or listed anew on each call.
class GfxGameRealDummy : public GfxGameDummy, public virtual IGfxGameReal {
public:
    using GfxGameDummy::GfxGameDummy;

    // A fixed value well below MaxLevels(), so code that compares the two finds levels that exist
    // but can't be reached yet.
    int32_t CurrentMaxLevel() override { return 100; }
    int32_t MaxLevels() override { return 900; }
    BigInt GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) override;
    std::vector<SimpleMonetaryValueStructBased> GetRewardsLevelUp(int32_t newLevel) override;

    std::vector<CollectionMissionDefinition> GetCollectionCreatures() override;
    std::vector<DiscoveryMissionDefinition> GetDiscoveryCreatures() override;
    std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
    GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes type) override;
    std::unique_ptr<MainMissionTimeBasedDefinition>
    GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes type) override;
    std::unique_ptr<MainMissionStageBasedDefinition>
    GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes type) override;

    // Ignores both numbers and never calls the handler, so loading older data triggers no
    // conversion on the graphics side.
    void ApplyPotentialUpdate(ILogicGameRealUpdateHandler&, uint16_t, uint16_t) override {}
};

// The sandbox has neither levels nor missions, so the base covers everything except the update
// step, which is empty here as well.
class GfxGameSandboxDummy final : public GfxGameDummy, public virtual IGfxGameSandbox {
public:
    using GfxGameDummy::GfxGameDummy;

    void ApplyPotentialUpdate(ILogicGameSandboxUpdateHandler&, uint16_t, uint16_t) override {}
};

// Creates the graphics layer's side of a career without the career itself, to check the content of its missions.
std::shared_ptr<IGfxGameReal> MakeHeadlessCareer();

} // namespace kt7
