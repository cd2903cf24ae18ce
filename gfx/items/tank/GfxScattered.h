/*
 * Describes the carpets that players can unlock, and the brush that draws them. The kind wraps a
 * record and names the water types and the layer that suit it. The brush holds only references,
 * the bytes given to it and the state of the current stroke; it looks up tank and kind anew on
 * each use, so a change of either takes effect at once.
 */
#pragma once

#include "contracts/gfx/IGfxScattered.h"
#include "engine/items/records/ScatteredData.h"
#include "gfx/items/tank/GfxUnlockablePrototype.h"
#include "platform/maths/Vector.h"

#include <span>

namespace Shoalcore {
class Aquarium;
}

namespace kt7 {

class ILogicScattered;

class GfxScatteredPrototype final : public GfxUnlockablePrototype<IGfxScatteredPrototype, Shoalcore::ScatteredData> {
public:
    GfxScatteredPrototype(GfxParameters& parameters, const kt7::Identifier& id, const Shoalcore::ScatteredData& data)
        : GfxUnlockablePrototype(parameters, id, "scat.", data) {}

    MultipleWaterTypes SupportedWaterTypes() override;
    ILogicScatteredPrototypeMultiplePositions SupportedPositions() override {
        return ILogicScatteredPrototypeMultiplePositions::Layer1;
    }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return Thumbnail(); }
};

// The player's brush: paints and erases carpets of moss, plants and shells in the 3D scene.
class GfxScattered final : public virtual IGfxScattered {
public:
    // Copies the bytes, so the caller's buffer may go afterwards; both references must outlive the
    // brush.
    GfxScattered(GfxParameters& parameters, ILogicScattered& logicScattered, std::span<const uint8_t> data)
        : parameters_(parameters), logicScattered_(logicScattered), data_(data.begin(), data.end()) {}

    // Handed back as they came: strokes change the tank's carpets, not these bytes.
    Bytes GetGfxData() override { return data_; }
    void WorkOnItemContainer() override {}
    void StopWorkingOnItemContainerOrPlayingGame() override {}
    void DestroyItemOrContainerOrGame() override {}
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

    bool Move(const IMoveSpecification& specification) override; // paints or erases under the finger
    bool RemoveAll() override;
    // The answer of the latest Move(); None after a lifted finger.
    BrushRefusals Refusal() const override { return refusal_; }

private:
    Shoalcore::Aquarium* Tank() const; // the shown tank, if this brush belongs to it; else null
    GfxScatteredPrototype* Kind() const;
    static BrushRefusals RefusalAt(platform::Vector2 finger, Shoalcore::Aquarium& tank,
                                   const Shoalcore::ScatteredData& kind);

    GfxParameters& parameters_;
    ILogicScattered& logicScattered_;
    const Bytes data_;
    // Changes only when a stroke is due or reset, not on each move.
    platform::Vector2 lastStroke_; // in shares of the screen
    double lastStrokeTime_ = 0;    // seconds
    BrushRefusals refusal_ = BrushRefusals::None;
};

} // namespace kt7
