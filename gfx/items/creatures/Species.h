#pragma once

#include "contracts/items/CreatureTypes.h"
#include "contracts/items/ExternalLinkTypes.h"
#include "contracts/items/WaterTypes.h"
#include "core/ranges/Ranges.h"
#include "engine/base/CreatureThumbnails.h"

#include <array>
#include <optional>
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

    static SkinColors Of(const platform::Texture2D& skin);
    std::array<int, 3> Dominant() const; // indices, the most frequent first
};

// What depends on an animal's record in the engine.
class Species {
public:
    virtual ~Species();

    virtual ILogicCreaturePrototypeSizeClasses SizeClass() const = 0;
    virtual FloatRange SizeRange() const = 0; // cm, from half grown to adult
    virtual MultipleWaterTypes WaterTypes() const = 0;
    virtual const std::string& Link(ExternalLinkTypes type) const = 0;

    virtual platform::Ref<platform::Texture2D> Draw(const Shoalcore::ThumbnailLook& look) = 0; // the caller's; or none
    virtual const std::string& Fingerprint() = 0; // another one when its record has changed
    virtual const SkinColors* Colors() = 0;       // none when its skin can't be seen

    virtual bool HasTextures() const = 0; // new ones cost a frame
    virtual Shoalcore::ICreature* CreateBody(Shoalcore::IAquarium& tank, float sizeInCm,
                                             const std::optional<Shoalcore::RecolorData>& colors) = 0;
};

} // namespace kt7
