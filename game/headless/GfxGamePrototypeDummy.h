/*
 * Declares the catalogue that owns the kinds of creatures, items, sticker packs and containers in
 * a headless game, and the two variants that create a career or a sandbox from it. Everything but
 * crossed creatures is created in the constructor and stays until the catalogue is destroyed.
 * Lookups hand out plain pointers that the caller must neither delete nor use after that. Items
 * are searched by identifier in a Family, containers and sticker packs by enum value in a map, and
 * both ways give null if nothing is found.
 */
#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/gfx/IGfxSticker.h"
#include "core/identifiers/Identifier.h"

#include <map>
#include <memory>
#include <vector>

// The catalogue of a headless game: its kinds of creatures and items, and the types of containers

namespace kt7 {

// A forward declaration is enough, because the catalogue only holds and returns a reference.
class ConnectionToGfxDummy;

class GfxGamePrototypeDummy : public virtual IGfxGamePrototype {
public:
    explicit GfxGamePrototypeDummy(ConnectionToGfxDummy& connection);
    ~GfxGamePrototypeDummy() override;

    // Games take the connection from here and pass it to the dummies they create, so they all use
    // the same one.
    ConnectionToGfxDummy& Connection() const { return connection_; }

    // Each of these calls builds a new vector, which the caller may reorder or change without
    // affecting the catalogue. Its elements are in the order of creation, such as "cpd1" to
    // "cpd10".
    std::vector<IGfxPureCreaturePrototype*> GetAvailablePureCreaturePrototypes() override { return creatures_.All(); }
    std::vector<IGfxDecorationPrototype*> GetAvailableDecorationPrototypes() override { return decorations_.All(); }
    std::vector<IGfxGravelPrototype*> GetAvailableGravelPrototypes() override { return gravels_.All(); }
    std::vector<IGfxScatteredPrototype*> GetAvailableScatteredPrototypes() override { return scattereds_.All(); }
    std::vector<IGfxBackgroundPrototype*> GetAvailableBackgroundPrototypes() override { return backgrounds_.All(); }
    std::vector<IGfxLightPrototype*> GetAvailableLightPrototypes() override { return lights_.All(); }

    IGfxStickerPrototype* GetStickerPrototype(const Identifier& identifier) override {
        return stickers_.Find(identifier);
    }
    IGfxStickerPack* GetStickerPack(ILogicStickerPackPacks pack) override { return Find(stickerPacks_, pack); }

    // Every identifier that isn't a pure kind counts as crossed.
    std::optional<ILogicCreaturePrototypeBreedTypes>
    GetCreaturePrototypeBreedType(const Identifier& identifier) override;
    // Gives null for a crossed creature, even one with valid parents; GetCreaturePrototype handles
    // both.
    IGfxPureCreaturePrototype* GetPureCreaturePrototype(const Identifier& identifier) override {
        return creatures_.Find(identifier);
    }
    // Returns a shared_ptr rather than a plain pointer because the catalogue doesn't store crossed
    // creatures: the caller's pointer is what keeps the new object alive.
    std::shared_ptr<IGfxCrossedCreaturePrototype> GetCrossedCreaturePrototype(const Identifier& identifier) override;
    std::shared_ptr<IGfxCreaturePrototype> GetCreaturePrototype(const Identifier& identifier) override;

    // For the containers, null can only result from a type that the constructor's loop over the
    // enum didn't cover.
    IGfxAquariumPrototype* GetAquariumPrototype(ILogicAquariumPrototypeAquariumTypes type) override {
        return Find(aquariums_, type);
    }
    IGfxHabitatPrototype* GetHabitatPrototype(ILogicHabitatPrototypeHabitatTypes type) override {
        return Find(habitats_, type);
    }
    IGfxNurseryPrototype* GetNurseryPrototype(ILogicNurseryPrototypeNurseryTypes type) override {
        return Find(nurseries_, type);
    }
    IGfxStoragePrototype* GetStoragePrototype(ILogicStoragePrototypeStorageTypes type) override {
        return Find(storages_, type);
    }
    IGfxMiniGameContainerPrototype*
    GetMiniGameContainerPrototype(ILogicMiniGameContainerPrototypeMiniGameTypes type) override {
        return Find(miniGames_, type);
    }

    IGfxDecorationPrototype* GetDecorationPrototype(const Identifier& identifier) override {
        return decorations_.Find(identifier);
    }
    IGfxGravelPrototype* GetGravelPrototype(const Identifier& identifier) override { return gravels_.Find(identifier); }
    IGfxLightPrototype* GetLightPrototype(const Identifier& identifier) override { return lights_.Find(identifier); }
    IGfxScatteredPrototype* GetScatteredPrototype(const Identifier& identifier) override {
        return scattereds_.Find(identifier);
    }
    IGfxBackgroundPrototype* GetBackgroundPrototype(const Identifier& identifier) override {
        return backgrounds_.Find(identifier);
    }

private:
    // Owns the kinds of one family in the order they were added. Each sits in its own allocation,
    // so pointers from All() and Find() stay valid when the vector grows.
    template <class T>
    class Family {
    public:
        // The prototype must not be null, since Find() dereferences each entry. Duplicates aren't
        // rejected, but Find() would only ever return the first of them.
        void Add(std::unique_ptr<T> prototype) { prototypes_.push_back(std::move(prototype)); }
        std::vector<T*> All() const {
            std::vector<T*> all;
            for (const auto& prototype : prototypes_) all.push_back(prototype.get());
            return all;
        }
        // A linear search, which is fine for the ten or so kinds in a family.
        T* Find(const Identifier& identifier) const {
            for (const auto& prototype : prototypes_)
                if (prototype->Identifier() == identifier) return prototype.get();
            return nullptr;
        }

    private:
        std::vector<std::unique_ptr<T>> prototypes_;
    };

    // For the maps keyed by an enum. It uses find() because operator[] would insert an empty entry
    // for an unknown type and isn't available on a const map.
    template <class TType, class T>
    static T* Find(const std::map<TType, std::unique_ptr<T>>& prototypes, TType type) {
        const auto found = prototypes.find(type);
        return found == prototypes.end() ? nullptr : found->second.get();
    }

    // Not owned; it has to outlive the catalogue and the games made from it.
    ConnectionToGfxDummy& connection_;
    Family<IGfxPureCreaturePrototype> creatures_;
    Family<IGfxStickerPrototype> stickers_;
    Family<IGfxDecorationPrototype> decorations_;
    Family<IGfxGravelPrototype> gravels_;
    Family<IGfxScatteredPrototype> scattereds_;
    Family<IGfxBackgroundPrototype> backgrounds_;
    Family<IGfxLightPrototype> lights_;
    // The packs hold plain pointers to objects in stickers_. Members are destroyed in reverse
    // order, so keep this below stickers_ for the packs to go first.
    std::map<ILogicStickerPackPacks, std::unique_ptr<IGfxStickerPack>> stickerPacks_;
    // The prototypes in this and the following maps were given a reference to the catalogue
    // itself, so it must stay at the same address.
    std::map<ILogicAquariumPrototypeAquariumTypes, std::unique_ptr<IGfxAquariumPrototype>> aquariums_;
    std::map<ILogicHabitatPrototypeHabitatTypes, std::unique_ptr<IGfxHabitatPrototype>> habitats_;
    std::map<ILogicNurseryPrototypeNurseryTypes, std::unique_ptr<IGfxNurseryPrototype>> nurseries_;
    std::map<ILogicStoragePrototypeStorageTypes, std::unique_ptr<IGfxStoragePrototype>> storages_;
    std::map<ILogicMiniGameContainerPrototypeMiniGameTypes, std::unique_ptr<IGfxMiniGameContainerPrototype>> miniGames_;
};

// The career's catalogue has the same content as the sandbox's; it adds only the levels for
// special features and the creation of the matching game.
class GfxGameRealPrototypeDummy : public GfxGamePrototypeDummy, public virtual IGfxGameRealPrototype {
public:
    using GfxGamePrototypeDummy::GfxGamePrototypeDummy;

    // The caller owns the game and must destroy it before this catalogue.
    std::unique_ptr<IGfxGameReal> CreateGame(ILogicGameReal& logicGameReal, std::span<const uint8_t> data) override;
    int32_t GetLevel(IGfxGameRealPrototypeSpecialLevelFeatures specialLevelFeature) override;
};

// Differs from the career's catalogue in the game it creates and in having no levels.
class GfxGameSandboxPrototypeDummy final : public GfxGamePrototypeDummy, public virtual IGfxGameSandboxPrototype {
public:
    using GfxGamePrototypeDummy::GfxGamePrototypeDummy;

    std::unique_ptr<IGfxGameSandbox> CreateGame(ILogicGameSandbox& logicGameSandbox,
                                                std::span<const uint8_t> data) override;
};

} // namespace kt7
