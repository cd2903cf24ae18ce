#pragma once

#include "contracts/missions/HabitatTakePictureRatings.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "gfx/containers/GfxContainer.h"
#include "gfx/containers/ListSink.h"
#include "gfx/containers/Population.h"
#include "gfx/missions/MyMissionHabiatData.h"

#include <optional>
#include <set>

namespace BigFishEngine {
class BF_BloodTarget;
}

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

class HabitatMap;
class ILogicHabitat;

// Shows a habitat in the 3D scene. Wild creatures come and go where the diver doesn't see them, if possible.
class GfxHabitat final : public GfxContainer, public virtual IGfxHabitat, public virtual Shoalcore::IConnectorHabitat {
public:
    // `data` is empty, except for a mission's habitat: there it is an encoded MyMissionHabiatData.
    GfxHabitat(GfxParameters& parameters, ILogicHabitat& logicHabitat, std::span<const uint8_t> data);
    ~GfxHabitat() override;

    const std::optional<MyMissionHabiatData>& MissionData() const { return mission_; }
    Shoalcore::IHabitat* Habitat() const { return habitat_; } // null while it isn't shown
    platform::Vector2 ScreenSize() const;                     // pixels

    // Rates the diver's current view as the photo that the mission asks for. `screenRect` is the photo's frame in
    // pixels; without it the whole screen counts.
    HabitatTakePictureRatings AnalyzeMissionPhoto(const MyMissionHabiatData& mission,
                                                  const std::optional<platform::Rect>& screenRect) const;

    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) const; // see IMapSource
    platform::Camera* DiverCamera() const;
    bool IsDeepOcean() const { return type_ == Shoalcore::HabitatType::Deep_Ocean; }

    // Frees the scene, unless the player is diving. It is built again when he returns.
    void GiveUpScene();

    void WorkOnContainer() override;
    void StopWorkingOnContainerOrPlayingGame() override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return &creatures_; }
    ILogicCreature* GetCreature(platform::Vector2) override { return nullptr; } // the diver can't select creatures
    ILogicCreature* GetRandomCreatureOutOfViewOrNull() override;
    IGfxCreaturePrototype* GetCreaturePrototypeToAddAutomatically_NonDiscoveriesOnly() override;
    bool IsDivingActively() override;
    bool FeedCreatures() override; // attracts the predators of the deep ocean
    float CanFeedInSeconds() override;
    std::shared_ptr<IDynamicThumbnail> GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) override;

    void SetConnected(Shoalcore::IHabitat* habitat) override;
    Shoalcore::HabitatType GetHabitatType() const override;
    int HabitatVersionCode() const override { return mission_ ? mission_->version : -1; }
    bool IsMainHabitat() const override { return !mission_; }
    Shoalcore::HabitatMission GetHabitatMission() const override;
    bool IsSought(const Shoalcore::ICreature& creature) const; // whether the mission asks for its species
    bool IsPolluted() const override { return type_ == Shoalcore::HabitatType::Mission_Clean; }
    bool ContainsGarbageItemIdx(int index) const override { return !mission_ || garbage_.contains(index); }
    platform::Routine CreateCreatures() override;
    void GenerationDidFinish() override;
    void ReportGenerationProgress(float) override {}
    platform::Vector2 GetRotateDir() const override;
    platform::Vector3 GetMoveDir() const override;
    bool IsCatchMode() const override { return isCatchMode_; }
    void GarbageItemCollected() override;
    void ReportGarbageInFocus(bool inFocus) override;
    void ReportCatchCreatureState(float progress, Shoalcore::IConnectorCreature* creature) override;
    void ReportTakePictureInFocus(bool inFocus) override;
    void SaveBeforeDestructionOfAllGraphics() override {}
    bool UsesDynamicThumbnail() const override { return false; }
    void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) override;

protected:
    platform::Ref<platform::Texture2D> TakePicture(ScreenshotUseCases useCase,
                                                   const std::optional<platform::Rect>& screenRect) override;
    std::string ScreenshotName() const override;

private:
    struct CreatureSink final : ListSink<ILogicCreature> {
        explicit CreatureSink(GfxHabitat& habitat) : Owner(habitat) {}
        void OnAdded(ILogicCreature& creature) override;
        void OnRemoved(ILogicCreature& creature) override;
        GfxHabitat& Owner;
    };

    void OnWindowsHideAnyPartOfScreenChanged();
    void OnUIModeChanged();
    void StopListening();

    ILogicHabitat& logicHabitat_;
    const Shoalcore::HabitatType type_;
    std::optional<MyMissionHabiatData> mission_;
    std::set<int> garbage_; // numbers of the garbage items that the diver must find
    Shoalcore::IHabitat* habitat_ = nullptr;
    Population population_;
    CreatureSink creatures_{*this};
    bool isCatchMode_ = false;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
    const std::shared_ptr<HabitatMap> mapSource_;
    std::shared_ptr<IDynamicThumbnail> map_;
    platform::Ref<BigFishEngine::BF_BloodTarget> food_;
};

} // namespace kt7
