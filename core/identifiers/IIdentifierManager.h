#pragma once

#include "core/identifiers/Identifier.h"
#include "core/persistence/IPersistingManager.h"
#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

SAVED_ENUM(IIdentifierManagerIdentifierTypes, int32_t, BackgroundTexture = 0, Aquarium = 1)

// Makes identifiers. New aquariums and background textures get numbers that are unique for their type.
class IIdentifierManager : public IPersistingManager {
public:
    using IdentifierTypes = IIdentifierManagerIdentifierTypes;

    virtual Identifier GetNewIdentifier(IdentifierTypes type) = 0;
    virtual Identifier GetGalleryAquariumId(int32_t gameLevelRequired) = 0;
    virtual Identifier GetAquascapeInitialAquariumId(int32_t gameLevelRequired) = 0;
    virtual Identifier GetAquascapeTargetAquariumId(int32_t gameLevelRequired) = 0;

    // Keeps an identifier that is in use already from being given out again. Called after loading, as the saved
    // counters may be outdated or missing.
    virtual void MarkAsUsed(IdentifierTypes type, const Identifier& identifier) = 0;
};

} // namespace kt7
