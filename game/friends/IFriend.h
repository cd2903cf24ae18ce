#pragma once

#include "contracts/items/NameTraits.h"
#include "contracts/lists/ISortable.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/PlayerInfo.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"

#include <memory>

namespace kt7 {

class GameBase;

// The list of aquariums that a player has published. Each aquarium is downloaded at the first request and then kept.
class IPublishedAquariums {
public:
    using GetAquariumResults = ICloudStoreManagerGetAquariumResults;
    using Answer = Result<GetAquariumResults, std::shared_ptr<const PublishedAquariumInformation>>;

    virtual ~IPublishedAquariums();

    virtual int AquariumCount() const = 0;
    virtual std::shared_ptr<IDelayedValue<Answer>> GetPublishedAquarium(int index) = 0;
};

// Another player whose tanks can be visited.
class IFriend : public virtual IGivenNamedSimple, public virtual IDefaultSortable {
public:
    ~IFriend() override;

    virtual const ICloudStoreManagerPlayerInfo& PlayerInfo() const = 0;
    virtual GameBase& Game() const = 0; // the game of the person who plays here
    // Returns the last known list, which is empty at first. At the first call and when the list is outdated, also
    // requests a new one from the backend.
    virtual std::shared_ptr<IPublishedAquariums> PublishedAquariums() = 0;
};

} // namespace kt7
