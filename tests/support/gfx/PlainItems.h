/*
 * Declares replacements for two services of the graphics layer, so that tests can run it with
 * simple items and without drawn pictures. PlainItems makes kinds and twins on request and tells
 * an optional listener about each request before it acts, which lets a test count calls or make
 * one fail. The twins it returns go on using its members, so it has to be destroyed after them.
 * PlainPictures works on its own, and its set of names is the only state a test can look at.
 */
#pragma once

#include "game/headless/ConnectionToGfxDummy.h"
#include "gfx/items/IItemSide.h"
#include "gfx/pictures/IPictures.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace tests {

// Stand-in for the items of the graphics layer: its kinds have the prices and most other values of the headless game,
// and its twins put simple bodies into the tank. Decorations also keep their position.
class PlainItems final : public kt7::IItemSide {
public:
    // Called with the name of each function before it creates or adds something. It may throw.
    using Listener = std::function<void(const std::string&)>;

    // Without a listener the calls are simply not reported.
    explicit PlainItems(Listener onCall = {});
    ~PlainItems() override;

    // Returns null if no species is found for the id.
    std::unique_ptr<kt7::IGfxPureCreaturePrototype> CreateCreatureKind(kt7::GfxParameters& parameters,
                                                                       const kt7::Identifier& id,
                                                                       kt7::ILogicCreaturePrototypeTypes type) override;
    // Returns null if the id does not decode into two parents and a seed.
    std::shared_ptr<kt7::IGfxCrossedCreaturePrototype> CreateCrossedCreatureKind(kt7::GfxParameters& parameters,
                                                                                 const kt7::Identifier& id) override;
    std::unique_ptr<kt7::IGfxGravelPrototype> CreateGravelKind(kt7::GfxParameters& parameters,
                                                               const kt7::Identifier& id) override;
    std::unique_ptr<kt7::IGfxScatteredPrototype> CreateScatteredKind(kt7::GfxParameters& parameters,
                                                                     const kt7::Identifier& id) override;
    // The sort index is ignored, as it is for stickers.
    std::unique_ptr<kt7::IGfxBackgroundPrototype> CreateBackgroundKind(kt7::GfxParameters& parameters,
                                                                       const kt7::Identifier& id,
                                                                       kt7::ILogicBackgroundPrototypeTypes type,
                                                                       int sortIndex) override;
    std::unique_ptr<kt7::IGfxDecorationPrototype> CreateDecorationKind(kt7::GfxParameters& parameters,
                                                                       const kt7::Identifier& id) override;
    std::unique_ptr<kt7::IGfxLightPrototype> CreateLightKind(kt7::GfxParameters& parameters, const kt7::Identifier& id,
                                                             kt7::ILogicLightPrototypeTypes type) override;
    std::unique_ptr<kt7::IGfxStickerPrototype> CreateStickerKind(kt7::GfxParameters& parameters, uint16_t key,
                                                                 int sortIndex) override;
    std::unique_ptr<kt7::IGfxStickerPack> CreateStickerPack(kt7::ILogicStickerPackPacks pack,
                                                            std::vector<kt7::IGfxStickerPrototype*> stickers,
                                                            const platform::Sprite& thumbnail) override;

    // The twin keeps a reference to the logic creature, which must live at least as long as the
    // twin.
    std::unique_ptr<kt7::IGfxCreature> CreateCreature(kt7::GfxParameters& parameters, kt7::ILogicCreature& creature,
                                                      std::span<const uint8_t> data,
                                                      std::span<const uint8_t> personalizationData) override;
    // The data holds the position and rotation from an earlier GetGfxData of the twin. The logic
    // decoration is kept by reference and must outlive the twin.
    std::unique_ptr<kt7::IGfxDecoration> CreateDecoration(kt7::GfxParameters& parameters,
                                                          kt7::ILogicDecoration& decoration,
                                                          std::span<const uint8_t> data,
                                                          std::span<const uint8_t> variantData) override;
    std::unique_ptr<kt7::IGfxBackground> CreateBackground(kt7::GfxParameters& parameters,
                                                          kt7::ILogicBackground& background,
                                                          std::span<const uint8_t> data,
                                                          std::span<const uint8_t> variantData) override;
    std::unique_ptr<kt7::IGfxGravel> CreateGravel(kt7::GfxParameters& parameters, kt7::ILogicGravel& gravel,
                                                  std::span<const uint8_t> data) override;
    std::unique_ptr<kt7::IGfxLight> CreateLight(kt7::GfxParameters& parameters, kt7::ILogicLight& light,
                                                std::span<const uint8_t> data) override;
    std::unique_ptr<kt7::IGfxScattered> CreateScattered(kt7::GfxParameters& parameters, kt7::ILogicScattered& scattered,
                                                        std::span<const uint8_t> data) override;

private:
    // Called first in each Create function, so an exception from the listener leaves before
    // anything has been made.
    void Told(const char* call) const {
        if (onCall_) onCall_(call);
    }

    // Handed to the creature and decoration twins as the connection that their headless base
    // classes ask for.
    kt7::ConnectionToGfxDummy headless_;
    // The twins of creatures and decorations refer to this very object, and an empty one is tested
    // for at each call.
    const Listener onCall_;
};

// Stand-in for the pictures: creates none, and only remembers the names of saved files.
class PlainPictures final : public kt7::IPictures {
public:
    // Holds ids from Save as they are, and those from MakeCrossbreed with the prefix "tmb_". As a
    // set it keeps one entry however often the same name is saved.
    std::set<std::string> Files;

    std::shared_ptr<kt7::I2DThumbnailInfo> MakeInfo(const Maker& make, bool kept) override;
    void Replace(kt7::I2DThumbnailInfo&, const Maker&) override {}
    // Null even for a name in Files, because Save drops the texture and keeps only its name.
    platform::Ref<platform::Texture2D> Load(kt7::GfxParameters&, const kt7::Identifier&) override { return nullptr; }
    void Save(kt7::GfxParameters&, const kt7::Identifier& id, platform::Texture2D&) override { Files.insert(id.Id()); }
    // A name that was never saved is no error; erasing it changes nothing.
    void Delete(kt7::GfxParameters&, const kt7::Identifier& id) override { Files.erase(id.Id()); }
    void DeleteAll(kt7::GfxParameters&) override { Files.clear(); }
    // For the kind "abc" the entry is "tmb_abc". Delete with the id "abc" does not remove it, but
    // ForgetCrossbreed, which adds the same prefix, does.
    void MakeCrossbreed(kt7::GfxParameters&, const kt7::Identifier& kind) override { Files.insert("tmb_" + kind.Id()); }
    void ForgetCrossbreed(kt7::GfxParameters&, const kt7::Identifier& kind) override {
        Files.erase("tmb_" + kind.Id());
    }
    // The map source is dropped unused, and the caller has to cope with null.
    std::shared_ptr<kt7::IDynamicThumbnail> MakeHabitatMap(std::shared_ptr<kt7::IMapSource>) override {
        return nullptr;
    }
};

} // namespace tests
