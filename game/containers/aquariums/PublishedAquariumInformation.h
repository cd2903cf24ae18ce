#pragma once

#include "contracts/services/PlayerInfo.h"
#include "core/dates/DateTimeReplacement.h"

#include <memory>

namespace kt7 {

class AquariumCreationParameters;
class CompressedTexture;
class GameBase;
class IIdentifierManager;
class IPublishedAquarium;
class PublishAquariumInformationPersisted;

// Another player's tank as the backend delivered it.
struct PublishedAquariumInformation {
    ICloudStoreManagerPlayerInfo Publisher;
    std::shared_ptr<const AquariumCreationParameters> Aquarium;
    std::shared_ptr<const CompressedTexture> PotentialThumbnail;          // may be none
    std::shared_ptr<const CompressedTexture> PotentialExternalBackground; // may be none
    DateTimeReplacement LastModifiedUTC;

    // The tank gets a name of its own here, so that nothing of the player's is taken for its own.
    static std::shared_ptr<const PublishedAquariumInformation>
    CreateFromPersisted(const PublishAquariumInformationPersisted& persisted,
                        const DateTimeReplacement& lastModifiedUTC, IIdentifierManager& identifierManager);
    // A tank to visit in this game. None for data that can't be used.
    std::shared_ptr<IPublishedAquarium> Create(GameBase& game, bool isFromFriend) const;
};

} // namespace kt7
