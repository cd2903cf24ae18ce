/*
 * Separates the catalogue and the game from the classes that show items. Kinds describe what
 * exists and are created from an id or a key; twins stand for single items and are created from an
 * item of the logic and its saved bytes. The same GfxParameters go into both, which is how the
 * created objects reach the scene, the catalogue and the game. The types are only declared here,
 * so a user of this header must include the full definition of a type before it uses or destroys a
 * result.
 */
#pragma once

#include "core/identifiers/Identifier.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace platform {
// Declared without its definition, which is enough for passing it by reference.
struct Sprite;
}

namespace kt7 {

// An enum can be passed by value without its list of values because the underlying type is given.
// It must be the same as in the full definition, or the code doesn't compile where both are seen.
enum class ILogicBackgroundPrototypeTypes : int32_t;
enum class ILogicCreaturePrototypeTypes : int32_t;
enum class ILogicLightPrototypeTypes : int32_t;
enum class ILogicStickerPackPacks : int32_t;
// Declarations are enough for references, pointers and the template arguments below, and keep the
// headers of the items out of each file that includes this one.
class GfxParameters;
class IGfxBackground;
class IGfxBackgroundPrototype;
class IGfxCreature;
class IGfxCrossedCreaturePrototype;
class IGfxDecoration;
class IGfxDecorationPrototype;
class IGfxGravel;
class IGfxGravelPrototype;
class IGfxLight;
class IGfxLightPrototype;
class IGfxPureCreaturePrototype;
class IGfxScattered;
class IGfxScatteredPrototype;
class IGfxStickerPack;
class IGfxStickerPrototype;
class ILogicBackground;
class ILogicCreature;
class ILogicDecoration;
class ILogicGravel;
class ILogicLight;
class ILogicScattered;

// Creates kinds for a catalogue, and twins of items for a game. `parameters` must outlive the created objects.
class IItemSide {
public:
    // Virtual, so that an implementation can be destroyed through a pointer to this interface.
    virtual ~IItemSide();

    // Kinds; null if the kind can't be created. The UI's lists are sorted by `sortIndex`.
    virtual std::unique_ptr<IGfxPureCreaturePrototype>
    CreateCreatureKind(GfxParameters& parameters, const Identifier& id, ILogicCreaturePrototypeTypes type) = 0;
    // Creates the kind of a hybrid. `id` names both parents; null is returned if one of them is unknown.
    virtual std::shared_ptr<IGfxCrossedCreaturePrototype> CreateCrossedCreatureKind(GfxParameters& parameters,
                                                                                    const Identifier& id) = 0;

    // The id alone identifies the gravel; there is no type or sort index to pass, unlike for
    // backgrounds.
    virtual std::unique_ptr<IGfxGravelPrototype> CreateGravelKind(GfxParameters& parameters, const Identifier& id) = 0;
    virtual std::unique_ptr<IGfxScatteredPrototype> CreateScatteredKind(GfxParameters& parameters,
                                                                        const Identifier& id) = 0;
    // `type` says what sort of background the id stands for, so that an implementation can choose
    // a different class for each sort. The caller must pass the type that belongs to the id.
    virtual std::unique_ptr<IGfxBackgroundPrototype> CreateBackgroundKind(GfxParameters& parameters,
                                                                          const Identifier& id,
                                                                          ILogicBackgroundPrototypeTypes type,
                                                                          int sortIndex) = 0;
    // Decorations, too, are named by the id alone.
    virtual std::unique_ptr<IGfxDecorationPrototype> CreateDecorationKind(GfxParameters& parameters,
                                                                          const Identifier& id) = 0;
    // Takes the type from the caller, as for creatures and backgrounds, so it doesn't have to be
    // derived from the id.
    virtual std::unique_ptr<IGfxLightPrototype> CreateLightKind(GfxParameters& parameters, const Identifier& id,
                                                                ILogicLightPrototypeTypes type) = 0;
    // `key` has 16 bits, so it ranges from 0 to 65535. Larger numbers would be cut off silently
    // when converted: 65537 would become 1.
    virtual std::unique_ptr<IGfxStickerPrototype> CreateStickerKind(GfxParameters& parameters, uint16_t key,
                                                                    int sortIndex) = 0;
    // Takes finished stickers, so CreateStickerKind has to be called for them first. The pointers
    // don't carry ownership: the caller keeps the stickers and must not destroy them while the
    // pack uses them.
    virtual std::unique_ptr<IGfxStickerPack> CreateStickerPack(ILogicStickerPackPacks pack,
                                                               std::vector<IGfxStickerPrototype*> stickers,
                                                               const platform::Sprite& thumbnail) = 0;

    // Twins, created from their saved data. All except the carpet brush also implement the matching interface of
    // ShownItems.h, such as IShownCreature.
    virtual std::unique_ptr<IGfxCreature> CreateCreature(GfxParameters& parameters, ILogicCreature& creature,
                                                         std::span<const uint8_t> data,
                                                         std::span<const uint8_t> personalizationData) = 0;
    // The spans only refer to the caller's bytes, which must stay valid at least until the call
    // returns. `data` belongs to the single item and `variantData` to its variant.
    virtual std::unique_ptr<IGfxDecoration> CreateDecoration(GfxParameters& parameters, ILogicDecoration& decoration,
                                                             std::span<const uint8_t> data,
                                                             std::span<const uint8_t> variantData) = 0;
    // Takes the same two blocks of data as a decoration. There is no type here, as the logic's
    // item is passed instead.
    virtual std::unique_ptr<IGfxBackground> CreateBackground(GfxParameters& parameters, ILogicBackground& background,
                                                             std::span<const uint8_t> data,
                                                             std::span<const uint8_t> variantData) = 0;
    // Gravel, lights and scattered items have one block of data and no variant.
    virtual std::unique_ptr<IGfxGravel> CreateGravel(GfxParameters& parameters, ILogicGravel& gravel,
                                                     std::span<const uint8_t> data) = 0;
    // An implementation may ignore `data` if its lights have nothing to restore.
    virtual std::unique_ptr<IGfxLight> CreateLight(GfxParameters& parameters, ILogicLight& light,
                                                   std::span<const uint8_t> data) = 0;
    // The item is passed by reference, so a twin can't be created without its counterpart in the
    // logic.
    virtual std::unique_ptr<IGfxScattered> CreateScattered(GfxParameters& parameters, ILogicScattered& scattered,
                                                           std::span<const uint8_t> data) = 0;
};

} // namespace kt7
