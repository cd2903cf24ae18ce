#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/gfx/IGfxSticker.h"
#include "gfx/game/GfxParameters.h"

#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

namespace kt7 {

class GfxAquariumPrototype;
class GfxHabitatPrototype;

// Keeps kinds in the order in which they were added, and finds them by identifier. Add ignores null and identifiers
// that are already there.
template <class T>
class KindList {
public:
    void Add(std::unique_ptr<T> kind) {
        if (!kind || byId_.contains(kind->Identifier().Id())) return;
        byId_[kind->Identifier().Id()] = kind.get();
        kinds_.push_back(std::move(kind));
    }
    std::vector<T*> All() const {
        std::vector<T*> all;
        for (const std::unique_ptr<T>& kind : kinds_) all.push_back(kind.get());
        return all;
    }
    T* Find(const Identifier& id) const {
        const auto found = byId_.find(id.Id());
        return found == byId_.end() ? nullptr : found->second;
    }

private:
    std::vector<std::unique_ptr<T>> kinds_;
    std::unordered_map<std::string, T*> byId_;
};

// The catalogue of one game: its kinds of creatures, items and containers. The kinds of each type are created when they
// are first needed. Faulty ones are logged and left out.
class GfxGamePrototype : public virtual IGfxGamePrototype {
public:
    explicit GfxGamePrototype(ConnectionToGfx& connection);
    ~GfxGamePrototype() override;

    kt7::GfxParameters& GfxParameters() { return parameters_; }

    std::vector<IGfxPureCreaturePrototype*> GetAvailablePureCreaturePrototypes() override { return Creatures().All(); }
    std::vector<IGfxDecorationPrototype*> GetAvailableDecorationPrototypes() override { return Decorations().All(); }
    std::vector<IGfxGravelPrototype*> GetAvailableGravelPrototypes() override { return Gravels().All(); }
    std::vector<IGfxScatteredPrototype*> GetAvailableScatteredPrototypes() override { return Scattereds().All(); }
    std::vector<IGfxBackgroundPrototype*> GetAvailableBackgroundPrototypes() override { return Backgrounds().All(); }
    std::vector<IGfxLightPrototype*> GetAvailableLightPrototypes() override { return Lights().All(); }

    IGfxStickerPrototype* GetStickerPrototype(const Identifier& id) override;
    IGfxStickerPack* GetStickerPack(ILogicStickerPackPacks pack) override;

    std::optional<ILogicCreaturePrototypeBreedTypes> GetCreaturePrototypeBreedType(const Identifier& id) override;
    IGfxPureCreaturePrototype* GetPureCreaturePrototype(const Identifier& id) override { return Creatures().Find(id); }
    std::shared_ptr<IGfxCrossedCreaturePrototype> GetCrossedCreaturePrototype(const Identifier& id) override;
    std::shared_ptr<IGfxCreaturePrototype> GetCreaturePrototype(const Identifier& id) override;

    IGfxAquariumPrototype* GetAquariumPrototype(ILogicAquariumPrototypeAquariumTypes type) override;
    IGfxHabitatPrototype* GetHabitatPrototype(ILogicHabitatPrototypeHabitatTypes type) override;
    IGfxNurseryPrototype* GetNurseryPrototype(ILogicNurseryPrototypeNurseryTypes type) override;
    IGfxStoragePrototype* GetStoragePrototype(ILogicStoragePrototypeStorageTypes type) override;
    IGfxMiniGameContainerPrototype*
    GetMiniGameContainerPrototype(ILogicMiniGameContainerPrototypeMiniGameTypes type) override;

    IGfxDecorationPrototype* GetDecorationPrototype(const Identifier& id) override { return Decorations().Find(id); }
    IGfxGravelPrototype* GetGravelPrototype(const Identifier& id) override { return Gravels().Find(id); }
    IGfxLightPrototype* GetLightPrototype(const Identifier& id) override { return Lights().Find(id); }
    IGfxScatteredPrototype* GetScatteredPrototype(const Identifier& id) override { return Scattereds().Find(id); }
    IGfxBackgroundPrototype* GetBackgroundPrototype(const Identifier& id) override { return Backgrounds().Find(id); }

    // Forgets the kind of a hybrid, so that it is created anew at the next request. The catalogue has only weak
    // pointers to these kinds: whoever uses one owns it.
    void ForgetCrossedCreaturePrototype(const Identifier& id) { crossed_.erase(id.Id()); }
    void ClearCrossedPrototypeCache(); // drops the entries of kinds that don't exist any more

private:
    template <class T>
    using Lazy = std::unique_ptr<KindList<T>>;

    const KindList<IGfxPureCreaturePrototype>& Creatures();
    const KindList<IGfxDecorationPrototype>& Decorations();
    const KindList<IGfxGravelPrototype>& Gravels();
    const KindList<IGfxScatteredPrototype>& Scattereds();
    const KindList<IGfxBackgroundPrototype>& Backgrounds();
    const KindList<IGfxLightPrototype>& Lights();
    void MakeStickers();

    kt7::GfxParameters parameters_;
    Lazy<IGfxPureCreaturePrototype> creatures_;
    Lazy<IGfxDecorationPrototype> decorations_;
    Lazy<IGfxGravelPrototype> gravels_;
    Lazy<IGfxScatteredPrototype> scattereds_;
    Lazy<IGfxBackgroundPrototype> backgrounds_;
    Lazy<IGfxLightPrototype> lights_;
    Lazy<IGfxStickerPrototype> stickers_;
    std::map<ILogicStickerPackPacks, std::unique_ptr<IGfxStickerPack>> stickerPacks_;
    std::unordered_map<std::string, std::weak_ptr<IGfxCrossedCreaturePrototype>> crossed_;

    std::map<ILogicAquariumPrototypeAquariumTypes, std::unique_ptr<IGfxAquariumPrototype>> aquariums_;
    std::map<ILogicHabitatPrototypeHabitatTypes, std::unique_ptr<IGfxHabitatPrototype>> habitats_;
    std::map<ILogicNurseryPrototypeNurseryTypes, std::unique_ptr<IGfxNurseryPrototype>> nurseries_;
    std::unique_ptr<IGfxStoragePrototype> storage_;
    std::unique_ptr<IGfxMiniGameContainerPrototype> miniGame_;
};

class GfxGameRealPrototype final : public GfxGamePrototype, public virtual IGfxGameRealPrototype {
public:
    using GfxGamePrototype::GfxGamePrototype;

    std::unique_ptr<IGfxGameReal> CreateGame(ILogicGameReal& logicGameReal, std::span<const uint8_t> data) override;
    int32_t GetLevel(IGfxGameRealPrototypeSpecialLevelFeatures specialLevelFeature) override;
};

class GfxGameSandboxPrototype final : public GfxGamePrototype, public virtual IGfxGameSandboxPrototype {
public:
    using GfxGamePrototype::GfxGamePrototype;

    std::unique_ptr<IGfxGameSandbox> CreateGame(ILogicGameSandbox& logicGameSandbox,
                                                std::span<const uint8_t> data) override;
};

} // namespace kt7
