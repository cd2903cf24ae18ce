#pragma once

#include "contracts/gfx/IGfxGame.h"
#include "core/callbacks/CallbackTarget.h"
#include "gfx/containers/ListSink.h"
#include "platform/maths/Color.h"

#include <array>
#include <map>
#include <memory>
#include <span>

namespace kt7 {

class GfxGamePrototype;
class GfxParameters;
class ILogicGame;

// The twin of a game. Creates the twins of the game's objects.
class GfxGame : public virtual IGfxGame, public CallbackTarget {
public:
    GfxGame(GfxGamePrototype& catalogue, ILogicGame& logicGame, std::span<const uint8_t> data);
    ~GfxGame() override;
    GfxGame(const GfxGame&) = delete;
    GfxGame& operator=(const GfxGame&) = delete;

    uint64_t GetNewUId() { return currentUId_++; } // unique within the game
    // The colours of a creature's skin that the player can replace.
    static const std::array<platform::Color32, 6>& GetRecolorColors();

    IGfxGamePrototype& Prototype() override;
    Bytes GetGfxData() override;
    std::string SupportInformation() override; // which texture formats the device supports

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

    IListOfLogicBreedLibraryCreaturePrototypeCallbacks* BreedLibraryCallbacks() override { return &breedLibrary_; }
    IListOfLogicAquariumsCallbacks* ListOfAquariumsCallbacks() override { return &aquariums_; }
    IListOfLogicStoragesCallbacks* ListOfStoragesCallbacks() override { return nullptr; }
    IListOfLogicHabitatsCallbacks* ListOfHabitatsCallbacks() override { return nullptr; }
    IListOfLogicNurseriesCallbacks* ListOfNurseriesCallbacks() override { return nullptr; }

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(IGfxGameThumbnails thumbnail,
                                                         Get2DThumbnailInfoUseCases useCase) override;
    void CleanupStorage() override {}
    void ClearThumbnails() override;

    float GetMultiplierGamePoints(int32_t currentLevel) override;
    float GetMultiplierBubbles(int32_t currentLevel) override;
    int32_t FactorSkillPointsToDiamonds() override;
    int32_t FactorDiamondsToCoins() override;
    int32_t DivisorBubblesToDiamonds() override;
    SimpleMonetaryValueStructBased DailyReward() override;

    void PlayGame() override;
    void StopPlayingGame() override;
    void InfrequentGameLoop() override {}
    void DestroyGame() override { StopPlayingGame(); }
    void TimeProgressedGame(const ITimeProgressedGameInfo&, GameBase*) override {}

protected:
    GfxGamePrototype& Catalogue() const { return catalogue_; }
    GfxParameters& Parameters() const;
    ILogicGame& LogicGame() const { return logicGame_; }

private:
    // Gives a new tank a standard picture until it has its own, and deletes the picture file of a removed tank.
    struct Aquariums final : ListSink<ILogicAquarium> {
        explicit Aquariums(GfxGame& game) : Game(game) {}
        void OnAdded(ILogicAquarium& aquarium) override;
        void OnRemoved(ILogicAquarium& aquarium) override;
        GfxGame& Game;
    };
    // Creates and deletes the picture files of the hybrids in the breeding library.
    struct BreedLibrary final : ListSink<ILogicCreaturePrototype> {
        explicit BreedLibrary(GfxGame& game) : Game(game) {}
        void OnAdded(ILogicCreaturePrototype& kind) override;
        void OnRemoved(ILogicCreaturePrototype& kind) override;
        void OnReplaced(ILogicCreaturePrototype& oldKind, ILogicCreaturePrototype&) override { OnRemoved(oldKind); }
        GfxGame& Game;
    };

    void RefreshPause();

    GfxGamePrototype& catalogue_;
    ILogicGame& logicGame_;
    uint64_t currentUId_ = 0;
    Aquariums aquariums_{*this};
    BreedLibrary breedLibrary_{*this};
    std::map<IGfxGameThumbnails, std::shared_ptr<I2DThumbnailInfo>> thumbnails_;
};

} // namespace kt7
