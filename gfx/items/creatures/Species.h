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
#include <span>
#include <string>

namespace Shoalcore {
class FishData;
class IAquarium;
class ICreature;
} // namespace Shoalcore

namespace kt7 {

// How much of a skin shows each of the hues that can be replaced: red, green, blue, yellow, lilac, cyan.
struct SkinColors {
    std::array<float, 6> Amounts{};
    float Grey = 0;
    std::array<float, 6> Changes{}; // how much another colour in its place would change, 0 to 1

    static SkinColors Of(std::span<const platform::Color32> skin);
    std::array<int, 3> Dominant() const; // indices, the most frequent first
    bool Shows(size_t i) const;          // another colour in its place would be noticed; true for one at least
};

// What depends on an animal's record in the engine.
class Species {
public:
    virtual ~Species();

    virtual ILogicCreaturePrototypeSizeClasses SizeClass() const = 0;
    virtual FloatRange SizeRange() const = 0; // cm, from half grown to adult
    virtual MultipleWaterTypes WaterTypes() const = 0;
    virtual const std::string& Link(ExternalLinkTypes type) const = 0;
    virtual const platform::Record& Definition() const = 0; // its record
    virtual float ScaleInNurseries() const { return 2; }    // they hatch there, and never grow

    virtual platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook& look) = 0; // the caller's; or none
    virtual const std::string& Fingerprint() = 0; // another one when its record has changed
    virtual const SkinColors* Colors() = 0;       // none when its skin can't be seen

    virtual bool HasTextures() const = 0; // new ones cost a frame
    // Fish are complete at once. Other animals load: they keep the ticket until then, and tell of it by `loaded`.
    virtual Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium& tank, float sizeInCm,
                                             const std::optional<Shoalcore::RecolorData>& colors,
                                             Shoalcore::LoadTicket& ticket, Action<Shoalcore::ICreature&> loaded) = 0;

protected:
    static std::string HashOf(const std::string& text);
    template <class Data>
    static std::string FingerprintOf(const Data& data) {
        return HashOf(platform::Json(platform::TableOf<Data>().Write(&data)).Text());
    }
};

} // namespace kt7
