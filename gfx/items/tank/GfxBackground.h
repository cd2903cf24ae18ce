#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/ScatteredSphere.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "gfx/items/ShownItems.h"
#include "gfx/items/tank/GfxUnlockablePrototype.h"
#include "platform/scene/Ref.h"

#include <span>

namespace kt7 {

// The variant of a background. Only rock walls have variants, one for each seed.
class GfxBackgroundVariantInformation final : public virtual IGfxBackgroundPrototypeIVariantInformation {
public:
    GfxBackgroundVariantInformation(bool isWall, std::span<const uint8_t> data, Action<> changed = {});

    int32_t Seed() const { return seed_; }

    int32_t VariantCountOrNegativeForUnlimited() override { return isWall_ ? -1 : 1; }
    bool HasNextVariant() override { return isWall_; }
    bool HasPreviousVariant() override { return isWall_; }
    bool HasRandomVariant() override { return isWall_; }
    bool SetNextVariant() override;
    bool SetPreviousVariant() override;
    bool SetRandomVariant() override;
    Bytes GetGfxData() override;

private:
    bool Show(int32_t seed);

    const bool isWall_;
    int32_t seed_ = 0;
    const Action<> changed_;
};

// A kind of background: a rock wall (Background3DData) or a flat picture (BackgroundData).
template <class TData>
class GfxBackgroundPrototypeOf : public GfxUnlockablePrototype<IGfxBackgroundPrototype, TData> {
public:
    GfxBackgroundPrototypeOf(GfxParameters& parameters, const kt7::Identifier& id, ILogicBackgroundPrototypeTypes type,
                             const TData& data, int sortIndex)
        : GfxUnlockablePrototype<IGfxBackgroundPrototype, TData>(parameters, id, "bg.", data),
          type_(type),
          sortIndex_(sortIndex) {}

    ILogicBackgroundPrototypeTypes Type() override { return type_; }
    int DefaultSortingRank() override { return sortIndex_; }
    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFreshAndJelly; }
    ILogicBackgroundPrototypeMultiplePositions SupportedPositions() override {
        return ILogicBackgroundPrototypeMultiplePositions::BackOfAquarium;
    }
    std::unique_ptr<IGfxBackgroundPrototypeIVariantInformation> GetDefaultVariantInformation() override {
        return std::make_unique<GfxBackgroundVariantInformation>(type_ == ILogicBackgroundPrototypeTypes::Internal3D,
                                                                 std::span<const uint8_t>());
    }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases,
                                                         IGfxBackgroundPrototypeIVariantInformation* const&) override {
        return this->Thumbnail();
    }
    std::optional<IGfxBackgroundPrototypeISpecifics> SpecificsOrNull() override { return {}; }

private:
    const ILogicBackgroundPrototypeTypes type_;
    const int sortIndex_;
};

using GfxWallPrototype = GfxBackgroundPrototypeOf<Shoalcore::Background3DData>;

class GfxFilmPrototype final : public GfxBackgroundPrototypeOf<Shoalcore::BackgroundData> {
public:
    using GfxBackgroundPrototypeOf::GfxBackgroundPrototypeOf;

    std::optional<IGfxBackgroundPrototypeISpecifics> SpecificsOrNull() override;
};

class GfxBackground final : public virtual IGfxBackground,
                            public IShownBackground,
                            public virtual Shoalcore::IConnectorBackground3D,
                            public CallbackTarget {
public:
    GfxBackground(GfxParameters& parameters, ILogicBackground& logicBackground, std::span<const uint8_t> data,
                  std::span<const uint8_t> variantData);
    ~GfxBackground() override;

    ILogicBackground& LogicBackground() override { return logicBackground_; }
    bool IsWall() const override;
    const Shoalcore::BackgroundData* FlatData() override;
    Shoalcore::IBackground3D* Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) override;
    void Leave() override;
    void WriteBack() override;

    Bytes GetGfxData() override;
    IGfxBackgroundPrototypeIVariantInformation& VariantInformation() override { return variant_; }
    void WorkOnItemContainer() override { Follow(); }
    void StopWorkingOnItemContainerOrPlayingGame() override;
    void DestroyItemOrContainerOrGame() override { Leave(); }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

    Shoalcore::IBackground3D* shcBackground() const override { return wall_.Get(); }
    void SetConnected(Shoalcore::IBackground3D* background) override { wall_ = background; }
    std::optional<std::string> CoveringId() const override { return {}; }
    float CoveringAmount() const override { return 0; }

private:
    struct TwoColors {
        platform::Color32 Top, Bottom;
    };

    void Follow();
    void StopFollowing();
    void OnChanged();
    void ShowVariant();
    Shoalcore::IBackground3D* Build(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket);
    platform::Ref<platform::Texture2D> ReadPhoto() const; // the photo that the player chose; null if there is none
    void LoadPicture();
    void EndPicture();
    std::optional<TwoColors> OwnColors() const; // none unless the player chose colours
    MadeSprite PaintThumbnail();
    static MadeSprite PaintColors(const TwoColors& colors);
    MadeSprite PaintPhoto();
    bool IsShown() const; // whether the tank with this background is shown now

    GfxParameters& parameters_;
    ILogicBackground& logicBackground_;
    GfxBackgroundVariantInformation variant_;
    Shoalcore::ScatteredPersistData scattered_;

    platform::Ref<Shoalcore::IAquarium> tank_;
    platform::Ref<Shoalcore::IBackground3D> wall_;
    std::shared_ptr<Shoalcore::BackgroundData> custom_; // the picture in the player's colours or with his photo
    platform::Ref<platform::Texture2D> picture_;
    Identifier pictureId_ = Identifier::None;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_; // of the player's colours or photo
};

} // namespace kt7
