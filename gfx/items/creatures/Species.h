#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/creatures/ExternalLinkTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/callbacks/Action.h"
#include "core/ranges/Ranges.h"
#include "engine/base/CreatureThumbnails.h"
#include "engine/contract/tank/PendingLoads.h"
#include "platform/content/Fields.h"

#include <array>
#include <optional>
#include <string>

namespace Shoalcore {
class FishData;
class IAquarium;
class ICreature;
} // namespace Shoalcore

namespace kt7 {

struct SkinColors {
    // The part of an animal's picture, from 0 to 1, that visibly changes when each colour is replaced. In the order of
    // GfxGame::GetRecolorColors: red, green, blue, yellow, lilac, cyan.
    std::array<float, 6> Changes{};

    bool Shows(size_t i) const; // whether replacing the colour would be noticed
};

// An animal species in the engine: its measures, picture and body.
class Species {
public:
    virtual ~Species();

    virtual ILogicCreaturePrototypeSizeClasses SizeClass() const = 0;
    virtual FloatRange SizeRange() const = 0; // cm; the maximum is an adult's size
    virtual MultipleWaterTypes WaterTypes() const = 0;
    virtual const std::string& Link(ExternalLinkTypes type) const = 0;
    virtual const platform::Record& Definition() const = 0;
    virtual float ScaleInNurseries() const { return 2; } // scale of the body in nurseries, whatever its growth

    // Does a part of what Draw would have to do, so that neither takes a whole frame. Keep the result until Draw is
    // called; it is null if there is nothing to do.
    virtual std::shared_ptr<const void> PrepareDraw() { return nullptr; }
    // Draws the species' picture, which the caller must destroy. Returns null if that fails.
    virtual platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook& look) = 0;
    virtual const std::string& Fingerprint() = 0; // changes whenever the species' record changes
    // Returns null if the species can't be recoloured. The first call draws the species three times; if that fails, all
    // colours count as visible.
    virtual const SkinColors* Colors();

    virtual bool HasTextures() const = 0; // if false, CreateBody takes about a frame
    // Creates the body, or returns null. Fish are complete at once. Other animals still have to load: they keep the
    // ticket until then, and call `loaded` if that succeeds.
    virtual Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium& tank, float sizeInCm,
                                             const std::optional<Shoalcore::RecolorData>& colors,
                                             Shoalcore::LoadTicket& ticket, Action<Shoalcore::ICreature&> loaded) = 0;

protected:
    static std::string HashOf(const std::string& text);
    template <class Data>
    static std::string FingerprintOf(const Data& data) {
        return HashOf(platform::Json(platform::TableOf<Data>().Write(&data)).Text());
    }

private:
    std::optional<SkinColors> colors_;
};

} // namespace kt7
