#pragma once

#include "contracts/gfx/IGfxCreature.h"
#include "core/callbacks/CallbackTarget.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "engine/contract/animals/RecolorData.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "gfx/items/ShownItems.h"
#include "gfx/items/creatures/GfxCreaturePersonlizationInformation.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <span>

namespace BigFishEngine {
class BigFish;
}
namespace Shoalcore {
struct ThumbnailLook;
}

namespace kt7 {

class BigFishSpecies;
class GfxCreaturePrototype;
class GfxParameters;
struct MadeSprite;

// Shows a creature of the game in the 3D scene. Keeps its body in the fish engine up to date: egg or hatched, size,
// mood, colours and stickers.
class GfxCreature final : public virtual IGfxCreature,
                          public IShownCreature,
                          public virtual Shoalcore::IConnectorCreature,
                          public CallbackTarget {
public:
    GfxCreature(GfxParameters& parameters, ILogicCreature& logicCreature, std::span<const uint8_t> data,
                std::span<const uint8_t> personalizationData);
    ~GfxCreature() override;

    uint64_t Id() const { return id_; }
    // The creature's kind; null if it is unknown.
    const std::shared_ptr<GfxCreaturePrototype>& CreaturePrototype() const { return kind_; }

    const std::optional<Shoalcore::RecolorData>& recolorData() const { return recolorData_; }
    const std::vector<Shoalcore::CustomFishSprite>& CustomFishSprites() const { return stickers_.CustomFishSprites(); }
    // Scale of the body relative to an adult's: from 0.5 to 1.
    static float GrowthScale(float virtualSizeBetween0And1);

    // Implements IShownCreature, which the twins of containers use
    ILogicCreature& LogicCreature() override { return logicCreature_; }
    Shoalcore::ICreature* shcCreature() const override { return body_.Get(); }
    bool IsIn(const Shoalcore::IAquarium& tank) const override;
    EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket,
                       const CreatureEntry& entry = {}) override;
    void Leave() override;
    Identifier OwnPicture() override;

    // Implements IGfxCreature, which the game's logic uses
    Bytes GetGfxData() override;
    IGfxCreaturePrototypeIPersonalizationInformation& PersonalizationInformation() override { return stickers_; }
    void PrepareForAddTo(IGfxContainer&) override {}
    void WorkOnItemContainer() override { Follow(); }
    void StopWorkingOnItemContainerOrPlayingGame() override { StopFollowing(); }
    void DestroyItemOrContainerOrGame() override { Leave(); }
    std::vector<platform::Color32> GetAvailableSourceColors() override;
    std::vector<platform::Color32> GetVisibleSourceColors() override;
    void OnRecolorSpecificationsChanged() override;
    RecolorSpecifications GetRandomRecolorSpecifications() override;
    bool CanGetRandomRecolorSpecifications() override { return true; }
    int32_t GetBaseGamePointsInstantGrow() override { return 0; }
    SimpleMonetaryValueStructBased GetBasePriceInstantGrow() override;
    ScreenPosition GetScreenPosition() override;
    ScreenPosition GetScreenBounds() override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const RecolorSpecifications& recolorSpecifications) override;
    std::shared_ptr<IDynamicThumbnail> GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) override;

    // Implements IConnectorCreature, which the fish engine uses
    void SetConnected(Shoalcore::ICreature* creature) override;
    float SicknessBetween0And1() const override { return 0; }
    float SizeInCentimetres() const override; // as an adult; RelativeSize gives its growth
    float RelativeSize() const override;
    bool CreaturesCanBeEaten() const override { return false; }
    bool EatFood(Shoalcore::FoodType food) override;
    bool CanEatFood(Shoalcore::FoodType food) const override;
    bool IsEgg() const override;
    void PauseEgg(bool pause) override;

private:
    EnterResults EnterSea(const BigFishSpecies& species, Shoalcore::IAquarium& sea, Shoalcore::LoadTicket ticket);
    void OnBodyLoaded(Shoalcore::ICreature& body); // for crabs, turtles and others; fish are complete at once
    void Follow();                                 // applies the current state, then each change
    void StopFollowing();
    void OnSizeChanged();
    void OnMaturityStateChanged();
    void OnHappinessChanged();
    void OnStickersChanged();
    void ShowStickers();
    void GiveEggBack();
    void PutWhere(const platform::Camera* unseen);

    bool LooksLikeItsKind() const { return !recolorData_ && CustomFishSprites().empty(); }
    void ReplaceThumbnail();
    MadeSprite MakePicture();
    MadeSprite MakeLargePicture();
    MadeSprite MakeTrialPicture();

    GfxParameters& parameters_;
    ILogicCreature& logicCreature_;
    const std::shared_ptr<GfxCreaturePrototype> kind_;
    uint64_t id_ = 0; // unique in the game; also names the picture file
    std::optional<Shoalcore::RecolorData> recolorData_;
    GfxCreaturePersonlizationInformation stickers_;

    platform::Ref<Shoalcore::ICreature> body_;
    platform::Ref<Shoalcore::ICreatureEgg> egg_; // the egg that contains the body
    platform::Ref<Shoalcore::IAquarium> sea_;    // the sea of a big fish, which isn't in the tank's list of creatures
    platform::Ref<BigFishEngine::BigFish> bigFish_;
    int bigFishAskedFor_ = 0; // counts requests for a big fish; only the latest is accepted

    std::shared_ptr<I2DThumbnailInfo> thumbnail_, largeThumbnail_, trialThumbnail_;
    std::optional<Shoalcore::RecolorData> trialColors_;
    int trialSize_ = 0; // pixels; 0 means the usual size
    std::shared_ptr<IDynamicThumbnail> placeStickers_;
};

} // namespace kt7
