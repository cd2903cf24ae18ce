#pragma once

#include "contracts/items/NameTraits.h"
#include "contracts/lists/ISortable.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/PlayerInfo.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"

#include <memory>

namespace kt7 {

class GameBase;

// The tanks that a player has published, as last listed. Each is fetched when asked for, and kept.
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
    virtual GameBase& Game() const = 0; // that knows him
    // None are known at first; asking starts the search.
    virtual std::shared_ptr<IPublishedAquariums> PublishedAquariums() = 0;
};

} // namespace kt7
