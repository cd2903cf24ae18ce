/*
 * Answers the graphics interfaces of decorations, backgrounds, gravel, lights and scattered items
 * without drawing anything. The template GfxItemDummy carries the saved bytes and the empty
 * lifecycle calls, and one class for each kind adds the rest. These classes refer to their logic
 * object and go back to it for thumbnails, so it must outlive the item. Actions such as rotating
 * or moving report success and change nothing.
 */
#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "game/headless/WanderingScreenPosition.h"

#include <memory>
#include <span>

// These classes replace the graphics layer's items, such as GfxDecoration, in a headless game. They keep their saved
// data and show the pictures of their kinds.

namespace kt7 {

// Declarations are enough here, as the header uses these types by reference alone.
class ConnectionToGfxDummy;
class ILogicBackground;
class ILogicDecoration;
class ILogicGravel;
class ILogicLight;
class ILogicScattered;

template <class TInterface>
class GfxItemDummy : public TInterface {
public:
    // Copies the bytes, since a span owns nothing and the caller's buffer may be gone when
    // GetGfxData is called.
    explicit GfxItemDummy(std::span<const uint8_t> data) : data_(data.begin(), data.end()) {}

    // Gives back the bytes from construction, so they pass through a headless game unchanged. A
    // change of variant does not show up in them.
    Bytes GetGfxData() override { return data_; }
    void WorkOnItemContainer() override {}
    void StopWorkingOnItemContainerOrPlayingGame() override {}
    void DestroyItemOrContainerOrGame() override {}

private:
    Bytes data_;
};

class GfxDecorationDummy : public GfxItemDummy<IGfxDecoration> {
public:
    GfxDecorationDummy(const ConnectionToGfxDummy& connection, ILogicDecoration& logicDecoration,
                       std::span<const uint8_t> data, std::span<const uint8_t> variantData);

    // Callers can change the variant through this reference, and the next thumbnail then follows.
    // The constructor must have set the pointer, as it is not tested here.
    IGfxDecorationPrototypeIVariantInformation& VariantInformation() override { return *variant_; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    void PrepareForAddTo(IGfxContainer&) override {}
    void PrepareForAddToAquascapeMission(IGfxAquarium&) override {}
    // Accepts each specification, but no angle is stored.
    bool Rotate(const IRotateSpecification&) override { return true; }
    ScreenPosition GetScreenPosition() override { return position_.Get(); }

private:
    ILogicDecoration& logicDecoration_;
    // Owned by this item alone, so two decorations of one prototype can show different variants.
    std::unique_ptr<IGfxDecorationPrototypeIVariantInformation> variant_;
    headless::WanderingScreenPosition position_;
};

class GfxBackgroundDummy : public GfxItemDummy<IGfxBackground> {
public:
    GfxBackgroundDummy(ILogicBackground& logicBackground, std::span<const uint8_t> data,
                       std::span<const uint8_t> variantData);

    IGfxBackgroundPrototypeIVariantInformation& VariantInformation() override { return *variant_; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

private:
    ILogicBackground& logicBackground_;
    std::unique_ptr<IGfxBackgroundPrototypeIVariantInformation> variant_;
};

class GfxGravelDummy : public GfxItemDummy<IGfxGravel> {
public:
    GfxGravelDummy(ILogicGravel& logicGravel, std::span<const uint8_t> data)
        : GfxItemDummy(data), logicGravel_(logicGravel) {}

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const ILogicGravelIndex& index) override;
    // The setters and the questions whether they are possible agree: both say yes, and no height
    // is the highest or lowest.
    bool SetRandomHeight() override { return true; }
    bool CanSetRandomHeight() override { return true; }
    bool SetNextHeight() override { return true; }
    bool CanSetNextHeight() override { return true; }
    bool SetPreviousHeight() override { return true; }
    bool CanSetPreviousHeight() override { return true; }

private:
    ILogicGravel& logicGravel_;
};

class GfxLightDummy : public GfxItemDummy<IGfxLight> {
public:
    GfxLightDummy(ILogicLight& logicLight, std::span<const uint8_t> data)
        : GfxItemDummy(data), logicLight_(logicLight) {}

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

private:
    ILogicLight& logicLight_;
};

class GfxScatteredDummy final : public GfxItemDummy<IGfxScattered> {
public:
    GfxScatteredDummy(ILogicScattered& logicScattered, std::span<const uint8_t> data)
        : GfxItemDummy(data), logicScattered_(logicScattered) {}

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    bool RemoveAll() override { return true; }
    // Fits RemoveAll and Move, which report success for each call.
    BrushRefusals Refusal() const override { return BrushRefusals::None; }
    bool Move(const IMoveSpecification&) override { return true; }

private:
    ILogicScattered& logicScattered_;
};

} // namespace kt7
