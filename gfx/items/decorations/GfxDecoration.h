#pragma once

#include "contracts/gfx/IGfxDecoration.h"
#include "core/callbacks/CallbackTarget.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/ScatteredSphere.h"
#include "gfx/items/ShownItems.h"
#include "gfx/items/decorations/GfxDecorationPrototype.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <optional>
#include <span>

namespace kt7 {

class GfxDecoration final : public virtual IGfxDecoration,
                            public IShownDecoration,
                            public virtual Shoalcore::IConnectorDecoration,
                            public CallbackTarget {
public:
    GfxDecoration(GfxParameters& parameters, ILogicDecoration& logicDecoration, std::span<const uint8_t> data,
                  std::span<const uint8_t> variantData);
    ~GfxDecoration() override;

    // Implements IShownDecoration, which the twins of containers use
    ILogicDecoration& LogicDecoration() override { return logicDecoration_; }
    Shoalcore::IDecoration* shcDecoration() const override { return body_.Get(); }
    bool IsIn(const Shoalcore::IAquarium& tank) const override;
    bool HasPlace() const override { return place_ == Places::Taken; }
    EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) override;
    Shoalcore::IDecoration* EnterAsMarker(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) override;
    void Leave() override;
    void SelectAfterLoadFinishes() override { selectWhenLoaded_ = true; }
    void WriteBack() override;

    // Implements IGfxDecoration, which the game's logic uses
    Bytes GetGfxData() override;
    IGfxDecorationPrototypeIVariantInformation& VariantInformation() override { return variant_; }
    void PrepareForAddTo(IGfxContainer&) override;
    void PrepareForAddToAquascapeMission(IGfxAquarium&) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    void WorkOnItemContainer() override { Follow(); }
    void StopWorkingOnItemContainerOrPlayingGame() override { StopFollowing(); }
    void DestroyItemOrContainerOrGame() override { Leave(); }
    ScreenPosition GetScreenPosition() override;
    ScreenPosition GetScreenBounds() override;
    bool Rotate(const IRotateSpecification& specification) override;

    // Implements IConnectorDecoration, which the fish engine uses
    void SetConnected(Shoalcore::IDecoration* decoration) override { body_ = decoration; }
    float SicknessBetween0And1() const override { return 0; }
    float SizeInCentimetres() const override;
    bool IsLocked() const override;
    std::optional<std::string> CoveringId() const override { return {}; }
    float CoveringAmount() const override { return 0; }
    void SaveInternalState() override { WriteBack(); }
    void InvalidateSizeRange() override {}

private:
    struct Pose {
        platform::Vector3 Position, Angles; // Position in cm, Angles in degrees
    };
    enum class Places {
        None,
        Wanted, // must be found when the body has loaded
        // The decoration has a place, even if it is still sinking there: if the game is closed meanwhile, it lies on
        // the ground at the next start.
        Taken,
    };
    enum class Loads {
        Nothing,
        Body,
        OtherVariant, // if it fails, the previous variant is loaded again
    };

    void Follow();
    void StopFollowing();
    void OnSizeChanged();
    float SizeIn(const Shoalcore::IAquarium& tank) const;
    Pose DrawPose(const Shoalcore::IAquarium& tank) const;
    bool Build(Shoalcore::IAquarium& tank, Loads what, bool withCarpets);
    void OnLoaded(int load, Shoalcore::IAquariumItem* item);
    void TakePlace(const Shoalcore::IAquarium& tank);
    bool ShowVariant(int32_t formerSeed);
    bool IsStillSelected() const;
    void EndBody();
    void RemoveCarpets();

    GfxParameters& parameters_;
    ILogicDecoration& logicDecoration_;
    GfxDecorationPrototype* const kind_; // null if the kind is unknown
    GfxDecorationVariantInformation variant_;

    Places place_ = Places::None;
    Pose pose_; // valid unless place_ is None
    Shoalcore::ScatteredPersistData scattered_;

    platform::Ref<Shoalcore::IAquarium> tank_;
    platform::Ref<Shoalcore::IDecoration> body_;
    Shoalcore::LoadTicket ticket_; // returned when the body has loaded or failed
    Loads loads_ = Loads::Nothing;
    int load_ = 0;           // number of the latest load; results of earlier ones are ignored
    int32_t formerSeed_ = 0; // seed of the previous variant, in case the new one fails to load
    bool selectWhenLoaded_ = false;
    float builtSize_ = 0; // cm, of the latest body
};

} // namespace kt7
