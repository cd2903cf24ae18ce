/*
 * Creates the kinds of the catalogue and the twins of a game's items. Gravel, scattered items,
 * backgrounds and lights are built from a record that is looked up by id in the content of the
 * current world; without a record the result is null. Creatures, hybrids and stickers leave the
 * work to their own Create functions, and decorations get only their id. Twins need no look-up
 * here: each is built around the logic's item and returned as its interface, owned by the caller.
 */
#include "gfx/items/GfxItems.h"

#include "gfx/items/creatures/GfxCreature.h"
#include "gfx/items/creatures/GfxCrossedCreaturePrototype.h"
#include "gfx/items/decorations/GfxDecoration.h"
#include "gfx/items/stickers/GfxStickers.h"
#include "gfx/items/tank/GfxBackground.h"
#include "gfx/items/tank/GfxGravel.h"
#include "gfx/items/tank/GfxLight.h"
#include "gfx/items/tank/GfxScattered.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"

namespace kt7 {

namespace {

// Creates a kind from its record. Returns null if there is no record. `more` are the arguments that TKind's constructor
// takes between the id and the record.
template <class TKind, class TData, class... A>
std::unique_ptr<TKind> Make(GfxParameters& parameters, const Identifier& id, const A&... more) {
    // TData chooses the type of record to search, so the same id can be found as one type and be
    // missing as another. The world is asked on each call, so the content must be available by
    // then.
    const TData* const data = platform::World::Now().Content().Find<TData>(id.Id());
    // The arguments must match the order in TKind's constructor: parameters, id, `more`, record. A
    // light, for example, passes its type as `more`, while gravel passes nothing.
    return data ? std::make_unique<TKind>(parameters, id, more..., *data) : nullptr;
}

// Does the same as Make for backgrounds. It is separate because their constructors take the sort
// index after the record, where Make can't put an argument.
template <class TKind, class TData>
std::unique_ptr<IGfxBackgroundPrototype> MakeBackground(GfxParameters& parameters, const Identifier& id,
                                                        ILogicBackgroundPrototypeTypes type, int sortIndex) {
    const TData* const data = platform::World::Now().Content().Find<TData>(id.Id());
    return data ? std::make_unique<TKind>(parameters, id, type, *data, sortIndex) : nullptr;
}

} // namespace

std::unique_ptr<IGfxPureCreaturePrototype> GfxItems::CreateCreatureKind(GfxParameters& parameters, const Identifier& id,
                                                                        ILogicCreaturePrototypeTypes type) {
    // No record is looked up here, as the kind's own function does the work. Whatever it returns,
    // null included, goes to the caller unchanged.
    return GfxPureCreaturePrototype::Create(parameters, id, type);
}
std::shared_ptr<IGfxCrossedCreaturePrototype> GfxItems::CreateCrossedCreatureKind(GfxParameters& parameters,
                                                                                  const Identifier& id) {
    // Returns shared ownership, unlike the other kinds, so several holders can keep the same
    // hybrid alive.
    return GfxCrossedCreaturePrototype::Create(parameters, id);
}
std::unique_ptr<IGfxGravelPrototype> GfxItems::CreateGravelKind(GfxParameters& parameters, const Identifier& id) {
    return Make<GfxGravelPrototype, Shoalcore::GravelData>(parameters, id);
}
std::unique_ptr<IGfxScatteredPrototype> GfxItems::CreateScatteredKind(GfxParameters& parameters, const Identifier& id) {
    return Make<GfxScatteredPrototype, Shoalcore::ScatteredData>(parameters, id);
}
std::unique_ptr<IGfxBackgroundPrototype> GfxItems::CreateBackgroundKind(GfxParameters& parameters, const Identifier& id,
                                                                        ILogicBackgroundPrototypeTypes type,
                                                                        int sortIndex) {
    // The type decides both the class and the type of record. Internal3D becomes a wall with a
    // Background3DData record; each other type becomes a film with a BackgroundData record. An id
    // that is passed with the wrong type is therefore searched among the wrong records, and
    // normally gives null.
    if (type == ILogicBackgroundPrototypeTypes::Internal3D)
        return MakeBackground<GfxWallPrototype, Shoalcore::Background3DData>(parameters, id, type, sortIndex);
    return MakeBackground<GfxFilmPrototype, Shoalcore::BackgroundData>(parameters, id, type, sortIndex);
}
std::unique_ptr<IGfxDecorationPrototype> GfxItems::CreateDecorationKind(GfxParameters& parameters,
                                                                        const Identifier& id) {
    // The constructor gets the id and no record, so this result is never null. Code that needs the
    // decoration's record has to look it up itself.
    return std::make_unique<GfxDecorationPrototype>(parameters, id);
}
std::unique_ptr<IGfxLightPrototype> GfxItems::CreateLightKind(GfxParameters& parameters, const Identifier& id,
                                                              ILogicLightPrototypeTypes type) {
    return Make<GfxLightPrototype, Shoalcore::LightData>(parameters, id, type);
}
// Stickers are found by a number instead of an Identifier, and don't need the parameters.
std::unique_ptr<IGfxStickerPrototype> GfxItems::CreateStickerKind(GfxParameters&, uint16_t key, int sortIndex) {
    return GfxStickerPrototype::Create(key, sortIndex);
}
std::unique_ptr<IGfxStickerPack> GfxItems::CreateStickerPack(ILogicStickerPackPacks pack,
                                                             std::vector<IGfxStickerPrototype*> stickers,
                                                             const platform::Sprite& thumbnail) {
    // Moves the list into the pack without copying it. Only the pointers move; the stickers stay
    // where they are.
    return std::make_unique<GfxStickerPack>(pack, std::move(stickers), thumbnail);
}

// This and the other functions for twins use make_unique, so they don't return null: if a
// constructor fails, its exception reaches the caller.
std::unique_ptr<IGfxCreature> GfxItems::CreateCreature(GfxParameters& parameters, ILogicCreature& creature,
                                                       std::span<const uint8_t> data,
                                                       std::span<const uint8_t> personalizationData) {
    return std::make_unique<GfxCreature>(parameters, creature, data, personalizationData);
}
std::unique_ptr<IGfxDecoration> GfxItems::CreateDecoration(GfxParameters& parameters, ILogicDecoration& decoration,
                                                           std::span<const uint8_t> data,
                                                           std::span<const uint8_t> variantData) {
    // The item's own data and the data of its variant stay separate up to the constructor. Both
    // are spans of bytes, so swapping them would still compile.
    return std::make_unique<GfxDecoration>(parameters, decoration, data, variantData);
}
std::unique_ptr<IGfxBackground> GfxItems::CreateBackground(GfxParameters& parameters, ILogicBackground& background,
                                                           std::span<const uint8_t> data,
                                                           std::span<const uint8_t> variantData) {
    // One class serves as the twin of walls and films alike, so there is no choice by type as
    // there is for the kinds.
    return std::make_unique<GfxBackground>(parameters, background, data, variantData);
}
std::unique_ptr<IGfxGravel> GfxItems::CreateGravel(GfxParameters&, ILogicGravel& gravel,
                                                   std::span<const uint8_t> data) {
    // The twin of gravel gets no parameters, so it has no access to the scene or the catalogue
    // through them.
    return std::make_unique<GfxGravel>(gravel, data);
}
std::unique_ptr<IGfxLight> GfxItems::CreateLight(GfxParameters&, ILogicLight& light, std::span<const uint8_t>) {
    // The saved data is ignored: the twin is built from the logic's light alone.
    return std::make_unique<GfxLight>(light);
}
std::unique_ptr<IGfxScattered> GfxItems::CreateScattered(GfxParameters& parameters, ILogicScattered& scattered,
                                                         std::span<const uint8_t> data) {
    // Unlike gravel, this twin gets the parameters as well as its data.
    return std::make_unique<GfxScattered>(parameters, scattered, data);
}

} // namespace kt7
