#pragma once

#include "contracts/gfx/IGfxGravel.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/ScatteredSphere.h"
#include "engine/items/records/GravelData.h"
#include "gfx/items/ShownItems.h"
#include "gfx/items/tank/GfxUnlockablePrototype.h"
#include "platform/scene/Ref.h"

#include <span>

namespace Shoalcore {
class Gravel;
}

namespace kt7 {

class ILogicGravelPrototype;

class GfxGravelPrototype final : public GfxUnlockablePrototype<IGfxGravelPrototype, Shoalcore::GravelData> {
public:
    GfxGravelPrototype(GfxParameters& parameters, const kt7::Identifier& id, const Shoalcore::GravelData& data)
        : GfxUnlockablePrototype(parameters, id, "grav.", data) {}

    MultipleWaterTypes SupportedWaterTypes() override; // kinds for salt water also suit jellyfish tanks
    ILogicGravelPrototypeMultiplePositions SupportedPositions() override {
        return ILogicGravelPrototypeMultiplePositions::Layer1;
    }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return Thumbnail(); }
};

class GfxGravel final : public virtual IGfxGravel,
                        public IShownGravel,
                        public virtual Shoalcore::IConnectorGravel,
                        public CallbackTarget {
public:
    GfxGravel(ILogicGravel& logicGravel, std::span<const uint8_t> data);
    ~GfxGravel() override;

    ILogicGravel& LogicGravel() override { return logicGravel_; }
    Shoalcore::IGravel* Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) override;
    void WriteBack() override;

    Bytes GetGfxData() override;
    void WorkOnItemContainer() override { Follow(); }
    void StopWorkingOnItemContainerOrPlayingGame() override { StopFollowing(); }
    void DestroyItemOrContainerOrGame() override { StopFollowing(); }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const ILogicGravelIndex& index) override;
    // The functions Set... change the terrain. They return false if the ground isn't shown.
    bool SetRandomHeight() override;
    bool SetNextHeight() override;
    bool SetPreviousHeight() override;
    bool CanSetRandomHeight() override { return true; }
    bool CanSetNextHeight() override { return true; }
    bool CanSetPreviousHeight() override { return true; }

    void SetConnected(Shoalcore::IGravel* gravel) override;
    std::optional<std::string> CoveringId() const override { return "null"; } // no carpets grow by themselves

private:
    const Shoalcore::GravelData* DataOf(ILogicGravelIndex index);
    void Follow();
    void StopFollowing();
    void OnKindsChanged();
    void OnColorsChanged();
    bool ShowTerrain(int32_t seed);

    ILogicGravel& logicGravel_;
    int32_t seed_ = 0;
    bool isNew_ = false; // has never been shown
    Shoalcore::ScatteredPersistData scattered_;
    platform::Ref<Shoalcore::IGravel> gravel_;
};

} // namespace kt7
