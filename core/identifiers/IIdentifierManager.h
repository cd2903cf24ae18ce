#pragma once

#include "core/identifiers/Identifier.h"
#include "core/persistence/IPersistingManager.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(IIdentifierManagerIdentifierTypes, int32_t, BackgroundTexture = 0, Aquarium = 1)

// Names what a game makes: by counters of their own, so that an aquarium and a texture may have the same name, or by
// the level to which an aquarium belongs, always the same for the same level.
class IIdentifierManager : public IPersistingManager {
public:
    using IdentifierTypes = IIdentifierManagerIdentifierTypes;

    virtual Identifier GetNewIdentifier(IdentifierTypes type) = 0;
    virtual Identifier GetGalleryAquariumId(int32_t gameLevelRequired) = 0;
    virtual Identifier GetAquascapeInitialAquariumId(int32_t gameLevelRequired) = 0;
    virtual Identifier GetAquascapeTargetAquariumId(int32_t gameLevelRequired) = 0;

    // For all that a loaded game holds, in case its counters are older or missing: names are never given out twice.
    // Others than counted ones change nothing.
    virtual void MarkAsUsed(IdentifierTypes type, const Identifier& identifier) = 0;
};

} // namespace kt7
