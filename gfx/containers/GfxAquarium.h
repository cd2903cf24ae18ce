#pragma once

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "core/identifiers/Identifier.h"
#include "gfx/containers/GfxTank.h"

#include <span>
#include <unordered_set>
#include <vector>

namespace kt7 {

class ILogicAquarium;
struct MadeSprite;

// Shows an aquarium of the game in the 3D scene. GfxAquarium.cpp builds the tank; the other parts are in
// GfxAquariumLists.cpp, GfxAquariumValues.cpp and GfxAquariumPictures.cpp.
class GfxAquarium final : public GfxTank, public virtual IGfxAquarium {
public:
    GfxAquarium(GfxParameters& parameters, ILogicAquarium& logicAquarium, std::span<const uint8_t> data);
    ~GfxAquarium() override;

    // Implements ITankTwin, which the twins of the tank's items use
    bool IsNursery() const override { return false; }
    float MaxPlantHeight() const override { return maxPlantHeight_; }
    using GfxTank::Holds;
    bool Holds(const ILogicDecoration& decoration) const override;
    bool Holds(const ILogicBackground& background) const override;
    bool Holds(const ILogicGravel& gravel) const override;
    bool Holds(const ILogicLight& light) const override;
    bool Holds(const ILogicScattered& scattered) const override;

    Bytes GetGfxData() override;
    Bytes AdjustOrReplaceGfxDataWhenCloning(const SharedBytes& originalData) override;
    void StopWorkingOnContainerOrPlayingGame() override;

    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return &Creatures(); }
    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return &decorations_; }
    IListOfLogicBackgroundsCallbacks* ListOfBackgroundsCallbacks() override { return &backgrounds_; }
    IListOfLogicLightsCallbacks* ListOfLightsCallbacks() override { return &lights_; }
    IListOfLogicGravelsCallbacks* ListOfGravelsCallbacks() override { return nullptr; } // created with the tank
    IListOfLogicScatteredsCallbacks* ListOfScatteredsCallbacks() override { return nullptr; }

    double GetPassiveMultiplierCoins(int64_t baseValue) override;
    double GetPassiveMultiplierGamePoints(int32_t baseValue) override;
    SimpleMonetaryValueStructBased
    CorrectPriceBuyForOversize(const SimpleMonetaryValueStructBased& originalPrice,
                               int32_t slotsOversizeNoFiltersCurrentSkills,
                               int32_t slotsMaxNormalSizeNoFiltersCurrentSkills) override;
    SimpleMonetaryValueStructBased
    GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                    int32_t additionalSlots) override;
    float GetBeautyValueFrom0To1() override;
    ILogicAquariumBeautifyStates GetBeautifyState() override;
    // Returns how many coins all decorations of a tank of this volume must be worth together for the full beauty of 1.
    static int32_t DecoValueForMaxBeauty(float volumeInLitres);

    Result<PlaceFoodResults> PlaceFood(Food food, platform::Vector2 screenPosition) override;
    Result<PlaceFoodResults> CanPlaceFood(Food food, platform::Vector2 screenPosition) override;
    Result<PlaceKnockResults> PlaceKnock(platform::Vector2 screenPosition) override;
    Result<PlaceKnockResults> CanPlaceKnock(platform::Vector2 screenPosition) override;
    ILogicCreature* GetCreature(platform::Vector2 screenPosition) override { return CreatureAt(screenPosition); }
    ILogicDecoration* GetDecoration(platform::Vector2 screenPosition) override;

    Identifier ThumbnailIdentifier() override { return thumbnailId_; }
    void OnNewIdentifierAssigned(const Identifier& oldIdentifier, const Identifier& newIdentifier) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    void SetFirstFallbackThumbnail(); // shows a standard picture until the new tank has its own
    void DeleteThumbnail();           // called when the tank is removed from the game
    // The graphics data of an authored tank of the gallery. `picture` names a file in content/pictures/gallery.
    static Bytes DataOfGallery(const std::string& picture) { return SavedData{true, picture}.Write(); }

    // Implements IConnectorAquarium, which the fish engine uses
    bool IsRound() const override;
    const Shoalcore::ScatteredData* DefaultScatteredData() const override;
    Shoalcore::IGravel* InitGravel(Shoalcore::PendingLoads& loads) override;
    void InitDecorations(Shoalcore::PendingLoads& loads) override;
    Shoalcore::IBackground3D* InitBackground3D(Shoalcore::PendingLoads& loads) override;
    void InitBackground2D() override;
    Shoalcore::GlobalLight GetGlobalLightData() const override;
    Shoalcore::WaterProperties GetWaterPropertiesRawValue() const override;
    void SetConnected(Shoalcore::IAquarium* aquarium) override;
    void LoadingDidFinish() override;
    void SaveBeforeDestructionOfAllGraphics() override;
    bool UsesDynamicThumbnail() const override { return true; }
    void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) override;

private:
    struct Decorations final : ListSink<ILogicDecoration> {
        explicit Decorations(GfxAquarium& tank) : Owner(tank) {}
        void OnAdded(ILogicDecoration& decoration) override;
        void OnRemoved(ILogicDecoration& decoration) override;
        GfxAquarium& Owner;
    };
    struct Backgrounds final : ListSink<ILogicBackground> {
        explicit Backgrounds(GfxAquarium& tank) : Owner(tank) {}
        void OnAdded(ILogicBackground& background) override;
        void OnRemoved(ILogicBackground& background) override;
        GfxAquarium& Owner;
    };
    struct Lights final : ListSink<ILogicLight> {
        explicit Lights(GfxAquarium& tank) : Owner(tank) {}
        void OnAdded(ILogicLight& light) override;
        void OnRemoved(ILogicLight& light) override;
        void OnReplaced(ILogicLight& oldLight, ILogicLight& newLight) override;
        void OnCleared(const std::vector<ILogicLight*>& lights) override;
        GfxAquarium& Owner;
    };

    struct SavedData {
        bool IsGallery = false;
        std::string GalleryPicture;
        static SavedData Read(std::span<const uint8_t> data);
        Bytes Write() const;
    };

    IShownBackground* BackgroundTwin() const; // of the first background; null if there is none
    IShownLight* LightTwin() const;
    void ShowBackground(ILogicBackground& background);
    void ShowDefaultLight();
    void InitMarkers(Shoalcore::PendingLoads& loads);
    void PlaceNextDecoration();
    void WriteBack();
    int32_t DecoValue();
    bool HasOwnPicture() const;
    void RememberLook();
    void RememberFirstLook();
    MadeSprite MakeThumbnail();
    MadeSprite MakeGalleryThumbnail();
    MadeSprite MakeSketch();

    ILogicAquarium& logicAquarium_;
    SavedData saved_;
    const float maxPlantHeight_; // cm
    Decorations decorations_{*this};
    Backgrounds backgrounds_{*this};
    Lights lights_{*this};

    bool isLoaded_ = false;
    bool isLeft_ = false;    // the player has left the tank; its picture must still be taken
    bool isPlacing_ = false; // a decoration is being placed
    std::unordered_set<const ILogicDecoration*> unplaceable_;
    // In an aquascape mission, these show the player where rocks, wood and the like belong.
    std::vector<platform::Ref<Shoalcore::IDecoration>> markers_;

    Identifier thumbnailId_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
    bool awaitsThumbnail_ = false;                    // MakeThumbnail waits for the picture; otherwise it is only saved
    platform::Ref<platform::Texture2D> newThumbnail_; // taken, but not yet used by MakeThumbnail
    bool hasFallback_ = false;
};

} // namespace kt7
