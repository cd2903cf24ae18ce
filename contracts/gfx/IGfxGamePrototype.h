#pragma once

#include "contracts/gfx/GfxGameEnums.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace kt7 {

enum class ILogicAquariumPrototypeAquariumTypes : int32_t;
enum class ILogicCreaturePrototypeBreedTypes : int32_t;
enum class ILogicHabitatPrototypeHabitatTypes : int32_t;
enum class ILogicMiniGameContainerPrototypeMiniGameTypes : int32_t;
enum class ILogicNurseryPrototypeNurseryTypes : int32_t;
enum class ILogicStickerPackPacks : int32_t;
enum class ILogicStoragePrototypeStorageTypes : int32_t;
class IGfxAquariumPrototype;
class IGfxBackgroundPrototype;
class IGfxCreaturePrototype;
class IGfxCrossedCreaturePrototype;
class IGfxDecorationPrototype;
class IGfxGameReal;
class IGfxGameSandbox;
class IGfxGravelPrototype;
class IGfxHabitatPrototype;
class IGfxLightPrototype;
class IGfxMiniGameContainerPrototype;
class IGfxNurseryPrototype;
class IGfxPureCreaturePrototype;
class IGfxScatteredPrototype;
class IGfxStickerPack;
class IGfxStickerPrototype;
class IGfxStoragePrototype;
class ILogicGameReal;
class ILogicGameSandbox;
class Identifier;

// The catalogue of a game's kinds. It owns what it returns, except hybrids. Functions return null for an unknown
// identifier.
class IGfxGamePrototype {
public:
    virtual ~IGfxGamePrototype();

    virtual std::vector<IGfxPureCreaturePrototype*> GetAvailablePureCreaturePrototypes() = 0;
    virtual std::vector<IGfxDecorationPrototype*> GetAvailableDecorationPrototypes() = 0;
    virtual std::vector<IGfxGravelPrototype*> GetAvailableGravelPrototypes() = 0;
    virtual std::vector<IGfxScatteredPrototype*> GetAvailableScatteredPrototypes() = 0;
    virtual std::vector<IGfxBackgroundPrototype*> GetAvailableBackgroundPrototypes() = 0;
    virtual std::vector<IGfxLightPrototype*> GetAvailableLightPrototypes() = 0;

    virtual IGfxStickerPrototype* GetStickerPrototype(const Identifier& identifier) = 0;
    virtual IGfxStickerPack* GetStickerPack(ILogicStickerPackPacks pack) = 0;

    virtual std::optional<ILogicCreaturePrototypeBreedTypes>
    GetCreaturePrototypeBreedType(const Identifier& identifier) = 0;
    virtual IGfxPureCreaturePrototype* GetPureCreaturePrototype(const Identifier& identifier) = 0;
    virtual std::shared_ptr<IGfxCrossedCreaturePrototype> GetCrossedCreaturePrototype(const Identifier& identifier) = 0;
    virtual std::shared_ptr<IGfxCreaturePrototype>
    GetCreaturePrototype(const Identifier& identifier) = 0; // pure or crossed

    virtual IGfxAquariumPrototype* GetAquariumPrototype(ILogicAquariumPrototypeAquariumTypes aquariumType) = 0;
    virtual IGfxHabitatPrototype* GetHabitatPrototype(ILogicHabitatPrototypeHabitatTypes habitatType) = 0;
    virtual IGfxNurseryPrototype* GetNurseryPrototype(ILogicNurseryPrototypeNurseryTypes nurseryType) = 0;
    virtual IGfxStoragePrototype* GetStoragePrototype(ILogicStoragePrototypeStorageTypes storageType) = 0;
    virtual IGfxMiniGameContainerPrototype*
    GetMiniGameContainerPrototype(ILogicMiniGameContainerPrototypeMiniGameTypes miniGameType) = 0;

    virtual IGfxDecorationPrototype* GetDecorationPrototype(const Identifier& identifier) = 0;
    virtual IGfxGravelPrototype* GetGravelPrototype(const Identifier& identifier) = 0;
    virtual IGfxLightPrototype* GetLightPrototype(const Identifier& identifier) = 0;
    virtual IGfxScatteredPrototype* GetScatteredPrototype(const Identifier& identifier) = 0;
    virtual IGfxBackgroundPrototype* GetBackgroundPrototype(const Identifier& identifier) = 0;
};

class IGfxGameRealPrototype : public virtual IGfxGamePrototype {
public:
    using SpecialLevelFeatures = IGfxGameRealPrototypeSpecialLevelFeatures;

    ~IGfxGameRealPrototype() override;

    // Creates the twin of a game. `data` is what the twin saved in an earlier session.
    virtual std::unique_ptr<IGfxGameReal> CreateGame(ILogicGameReal& logicGameReal, std::span<const uint8_t> data) = 0;
    virtual int32_t GetLevel(IGfxGameRealPrototypeSpecialLevelFeatures specialLevelFeature) = 0; // player level
};

class IGfxGameSandboxPrototype : public virtual IGfxGamePrototype {
public:
    ~IGfxGameSandboxPrototype() override;

    virtual std::unique_ptr<IGfxGameSandbox> CreateGame(ILogicGameSandbox& logicGameSandbox,
                                                        std::span<const uint8_t> data) = 0;
};

} // namespace kt7
