/*
 * Declares a creature as the game logic sees it from the graphical side, together with the view
 * for placing stickers on it. Most notifications about containers and colours are accepted and
 * ignored, as there is nothing to redraw. The creature creates its thumbnail and sticker view on
 * demand and keeps them. It refers to the connection and the logic creature without owning them,
 * so both must outlive it.
 */
#pragma once

#include "contracts/gfx/IGfxCreature.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/pictures/DynamicThumbnails.h"
#include "game/headless/WanderingScreenPosition.h"

#include <memory>
#include <span>

namespace kt7 {

class ConnectionToGfxDummy;
class ILogicCreature;

// The view in which the player places stickers
class GfxDynamicThumbnailPlaceStickersDummyImpl final : public IDynamicThumbnailPlaceStickers {
public:
    // What a view tells about a sticker being placed: which one and where. The prototype is a
    // plain pointer that is not owned, and it is null until SetPrototype is given one.
    struct PlacementData final : IStickerPlacementData {
        ILogicStickerPrototype* Prototype = nullptr;
        platform::Vector2 Position;
    };

    GetDynamicThumbnailUseCases UseCase() override { return GetDynamicThumbnailUseCases::PlaceStickers; }
    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Default; }
    void Use(IDynamicThumbnailIApplier& applier) override;
    void Release(IDynamicThumbnailIApplier& applier) override;

    void SetPrototype(ILogicStickerPrototype* prototypeOrNone) override;
    // Flipping, rotating and zooming leave no trace in the placement data; rotating and zooming
    // still report success, as Move does.
    void SetFlipX(bool) override {}
    void SetFlipY(bool) override {}
    bool Move(const IMoveSpecification& specification) override;
    bool Rotate(const IRotateSpecification&) override { return true; }
    bool Zoom(const IZoomSpecification&) override { return true; }
    // Shares the live object, so a caller that keeps it sees later moves and prototype changes,
    // until the last Release puts a new object in its place.
    std::shared_ptr<IStickerPlacementData> GetPlacementData() override { return placement_; }

private:
    DynamicThumbnailHelper helper_;
    // Must never be null, since SetPrototype and Move write through it without a check. It is
    // therefore created here and replaced, not reset, on release.
    std::shared_ptr<PlacementData> placement_ = std::make_shared<PlacementData>();
};

class GfxCreatureDummy : public IGfxCreature {
public:
    // Both spans are needed only during the call. An empty personalizationData selects the
    // prototype's default stickers.
    GfxCreatureDummy(ConnectionToGfxDummy& connection, ILogicCreature& logicCreature, std::span<const uint8_t> data,
                     std::span<const uint8_t> personalizationData);
    ~GfxCreatureDummy() override;

    Bytes GetGfxData() override { return data_; }
    // Dereferences stickers_ without a check, which relies on the constructor having set it in
    // both of its branches.
    IGfxCreaturePrototypeIPersonalizationInformation& PersonalizationInformation() override { return *stickers_; }

    void PrepareForAddTo(IGfxContainer&) override {}
    void WorkOnItemContainer() override {}
    void StopWorkingOnItemContainerOrPlayingGame() override {}
    void DestroyItemOrContainerOrGame() override {}

    std::vector<platform::Color32> GetAvailableSourceColors() override;
    // Does nothing, so a thumbnail that was already cached keeps its colours after a recolouring.
    void OnRecolorSpecificationsChanged() override {}
    RecolorSpecifications GetRandomRecolorSpecifications() override;
    bool CanGetRandomRecolorSpecifications() override { return true; }
    int32_t GetBaseGamePointsInstantGrow() override { return 1; }
    SimpleMonetaryValueStructBased GetBasePriceInstantGrow() override;

    // Without `recolorSpecifications`, always shows the colours that the creature had at the first call.
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const RecolorSpecifications& recolorSpecifications) override;
    ScreenPosition GetScreenPosition() override { return position_.Get(); }
    std::shared_ptr<IDynamicThumbnail> GetDynamicThumbnail(GetDynamicThumbnailUseCases useCase) override;

private:
    ConnectionToGfxDummy& connection_;
    ILogicCreature& logicCreature_;
    // Returned unchanged by GetGfxData; nothing here reads or interprets these bytes.
    Bytes data_;
    std::unique_ptr<IGfxCreaturePrototypeIPersonalizationInformation> stickers_;
    // Filled by the Get2DThumbnailInfo without colours; the one that takes colours makes a new
    // thumbnail at each call.
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
    // Initialised from connection_, so it must stay declared after it: members are initialised in
    // the order of their declaration.
    headless::WanderingScreenPosition position_{connection_};
    // Null until the sticker view is first asked for.
    std::shared_ptr<GfxDynamicThumbnailPlaceStickersDummyImpl> placeStickers_;
};

} // namespace kt7
