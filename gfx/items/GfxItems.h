/*
 * Declares the implementation of IItemSide for the engine's scene. The class has no fields: what a
 * call needs comes in through its arguments, so one object can serve several catalogues and games,
 * and the order of calls doesn't matter to it. Callers work with the interfaces and don't see the
 * concrete classes, which are named only in the source file.
 */
#pragma once

#include "gfx/items/IItemSide.h"

namespace kt7 {

// Creates the kinds and twins that are shown in the engine's scene.
class GfxItems final : public IItemSide {
public:
    // `type` is passed on to the creature's own factory, together with the id.
    std::unique_ptr<IGfxPureCreaturePrototype> CreateCreatureKind(GfxParameters& parameters, const Identifier& id,
                                                                  ILogicCreaturePrototypeTypes type) override;
    // The only method here that returns a shared_ptr; the result may have several owners.
    std::shared_ptr<IGfxCrossedCreaturePrototype> CreateCrossedCreatureKind(GfxParameters& parameters,
                                                                            const Identifier& id) override;
    // Null if the content has no gravel record with this id. The same holds for scattered items,
    // backgrounds and lights with their own records.
    std::unique_ptr<IGfxGravelPrototype> CreateGravelKind(GfxParameters& parameters, const Identifier& id) override;
    std::unique_ptr<IGfxScatteredPrototype> CreateScatteredKind(GfxParameters& parameters,
                                                                const Identifier& id) override;
    // `type` must fit the id, as it decides which records are searched.
    std::unique_ptr<IGfxBackgroundPrototype> CreateBackgroundKind(GfxParameters& parameters, const Identifier& id,
                                                                  ILogicBackgroundPrototypeTypes type,
                                                                  int sortIndex) override;
    // Gives a kind for any id, as no record is checked at this point.
    std::unique_ptr<IGfxDecorationPrototype> CreateDecorationKind(GfxParameters& parameters,
                                                                  const Identifier& id) override;
    std::unique_ptr<IGfxLightPrototype> CreateLightKind(GfxParameters& parameters, const Identifier& id,
                                                        ILogicLightPrototypeTypes type) override;
    // `parameters` is part of the interface but isn't used for stickers.
    std::unique_ptr<IGfxStickerPrototype> CreateStickerKind(GfxParameters& parameters, uint16_t key,
                                                            int sortIndex) override;
    // The pack holds plain pointers to the stickers, so it is no reason for them to stay alive;
    // their owner must see to that.
    std::unique_ptr<IGfxStickerPack> CreateStickerPack(ILogicStickerPackPacks pack,
                                                       std::vector<IGfxStickerPrototype*> stickers,
                                                       const platform::Sprite& thumbnail) override;

    // Both spans are handed to the twin's constructor, which does the reading.
    std::unique_ptr<IGfxCreature> CreateCreature(GfxParameters& parameters, ILogicCreature& creature,
                                                 std::span<const uint8_t> data,
                                                 std::span<const uint8_t> personalizationData) override;
    std::unique_ptr<IGfxDecoration> CreateDecoration(GfxParameters& parameters, ILogicDecoration& decoration,
                                                     std::span<const uint8_t> data,
                                                     std::span<const uint8_t> variantData) override;
    std::unique_ptr<IGfxBackground> CreateBackground(GfxParameters& parameters, ILogicBackground& background,
                                                     std::span<const uint8_t> data,
                                                     std::span<const uint8_t> variantData) override;
    // Leaves `parameters` unused; only the item and its data reach the twin.
    std::unique_ptr<IGfxGravel> CreateGravel(GfxParameters& parameters, ILogicGravel& gravel,
                                             std::span<const uint8_t> data) override;
    // Uses neither `parameters` nor `data`, so nothing that is saved for a light has an effect
    // here.
    std::unique_ptr<IGfxLight> CreateLight(GfxParameters& parameters, ILogicLight& light,
                                           std::span<const uint8_t> data) override;
    std::unique_ptr<IGfxScattered> CreateScattered(GfxParameters& parameters, ILogicScattered& scattered,
                                                   std::span<const uint8_t> data) override;
};

} // namespace kt7
