#pragma once

#include "core/persistence/content/CompressedTexture.h"
#include "core/values/Guid.h"
#include "game/containers/aquariums/AquariumRecord.h"

#include <memory>

namespace kt7 {

// All that publishing an aquarium sends. Of the pictures each may be none.
struct PublishAquariumInformation {
    Guid GameIdPublisher;
    AquariumCreationParameters Aquarium;
    std::shared_ptr<CompressedTexture> PotentialThumbnail;
    std::shared_ptr<CompressedTexture> PotentialExternalBackground; // a picture of the player's own
};

} // namespace kt7
