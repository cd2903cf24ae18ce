/*
 * Holds the unlockable kind of light and the light that is used in a tank. The kind wraps a fixed
 * record and tells its type; each GfxLight asks its kind whether the player may choose colour and
 * intensity. The container calls switch the listening to these values on and off, while entering
 * and leaving also set the tank that gets the changes.
 */
#pragma once

#include "contracts/furnishings/ILogicLight.h"
#include "contracts/gfx/IGfxLight.h"
#include "engine/connector/LightData.h"
#include "gfx/items/ShownItems.h"
#include "gfx/items/tank/GfxUnlockablePrototype.h"
#include "platform/scene/Ref.h"

namespace kt7 {

class GfxLightPrototype final : public GfxUnlockablePrototype<IGfxLightPrototype, Shoalcore::LightData> {
public:
    GfxLightPrototype(GfxParameters& parameters, const kt7::Identifier& id, ILogicLightPrototypeTypes type,
                      const Shoalcore::LightData& data)
        : GfxUnlockablePrototype(parameters, id, "light.", data), type_(type) {}

    ILogicLightPrototypeTypes Type() override { return type_; }
    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFreshAndJelly; }
    ILogicLightPrototypeMultiplePositions SupportedPositions() override {
        return ILogicLightPrototypeMultiplePositions::Global;
    }
    std::optional<IGfxLightPrototypeISpecifics> SpecificsOrNull() override;
    platform::Color32 ColorShineEffectInUI() override { return Data().thumbBgColor; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return Thumbnail(); }

private:
    const ILogicLightPrototypeTypes type_;
};

class GfxLight final : public virtual IGfxLight, public IShownLight, public CallbackTarget {
public:
    explicit GfxLight(ILogicLight& logicLight);
    // Unlistening goes through logicLight_, which must therefore still exist at this point.
    ~GfxLight() override { StopFollowing(); }

    ILogicLight& LogicLight() override { return logicLight_; }
    const Shoalcore::LightData* LightData() override;
    void Enter(Shoalcore::IAquarium& tank) override;
    void Leave() override;

    // A light has no data of its own to keep; colour and intensity live in the logic light.
    Bytes GetGfxData() override { return {}; }
    // May follow Enter(), as Follow() first drops the old listeners.
    void WorkOnItemContainer() override { Follow(); }
    void StopWorkingOnItemContainerOrPlayingGame() override { StopFollowing(); }
    void DestroyItemOrContainerOrGame() override { Leave(); }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;

private:
    ILogicLightICustomOneColorSpecifics* Custom(); // null for lights with a fixed colour
    void Follow();
    void StopFollowing();
    void OnChanged();

    ILogicLight& logicLight_;
    GfxLightPrototype* const kind_; // null if the kind is unknown
    // Only LightData() writes here, and only these two values; other fields keep their initial
    // state.
    Shoalcore::LightData custom_;   // colour and brightness that the player chose
    platform::Ref<Shoalcore::IAquarium> tank_;
};

} // namespace kt7
