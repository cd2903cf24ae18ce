#pragma once

#include "contracts/managers/PlayerInfo.h"
#include "core/dates/DateTimeReplacement.h"

#include <memory>

namespace kt7 {

class AquariumCreationParameters;
class CompressedTexture;
class GameBase;
class IPublishedAquarium;

// Another player's tank as the backend delivered it.
struct PublishedAquariumInformation {
    ICloudStoreManagerPlayerInfo Publisher;
    std::shared_ptr<const AquariumCreationParameters> Aquarium;
    std::shared_ptr<const CompressedTexture> PotentialThumbnail;          // may be none
    std::shared_ptr<const CompressedTexture> PotentialExternalBackground; // may be none
    DateTimeReplacement LastModifiedUTC;

    // A tank to visit in this game, with its pictures stored there. None for data that can't be used.
    std::shared_ptr<IPublishedAquarium> Create(GameBase& game, bool isFromFriend) const;
};

} // namespace kt7
