/*
 * Declares the UI facades for a friend and for the tanks this friend has published. The friend
 * facade reads counts and names straight from the friend object and creates the tank facades
 * through a delayed value. A tank facade is fixed at construction apart from its thumbnail, which
 * is created on demand.
 */
#pragma once

#include "contracts/lists/Encapsulation.h"
#include "contracts/pictures/IThumbnailProviderInEncapsulation.h"
#include "game/friends/IFriend.h"

#include <vector>

namespace kt7 {

class IUIContext;
enum class IndividualWaterTypes : int32_t;
template <class T>
class IObservableObject;

// Facade of a tank that a friend has published. It is empty if the tank couldn't be loaded.
class FriendAquariumEncapsulation final : public virtual Encapsulation,
                                          public virtual IThumbnailProviderInEncapsulation,
                                          public virtual IDefaultSortable {
public:
    using Text = std::shared_ptr<const IString>;
    using Information = std::shared_ptr<const PublishedAquariumInformation>;

    // A null pointer is allowed and marks a tank that couldn't be loaded. The rank is the tank's
    // index in the friend's list when GetAquariumEncapsulations creates the facade.
    FriendAquariumEncapsulation(Information informationOrNone, int sortingRank)
        : information_(std::move(informationOrNone)), sortingRank_(sortingRank) {}
    ~FriendAquariumEncapsulation() override;

    // Null exactly when CanView is false, so test that before using the result.
    const Information& ToPublishedAquariumInformation() const { return information_; }
    // The answer holds for the whole life of the facade, because the pointer is const.
    bool CanView() const { return information_ != nullptr; }
    void ViewWithUIIntegration(const IUIContext& ui);

    std::string GetGivenName(const IUIContext& ui);
    Text GetSize(const IUIContext& ui);
    // Apart from tests, nothing calls the next three so far.
    IndividualWaterTypes CurrentWaterType();
    Text GetCurrentWaterType(const IUIContext& ui);
    std::string GetVolume(const IUIContext& ui);

    int DefaultSortingRank() override { return sortingRank_; }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override; // null without information

protected:
    bool IsSame(const Encapsulation& other) const override; // compares publisher and tank

private:
    const Information information_;
    const int sortingRank_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_; // created at the first call of GetThumbnailInfo
};

// Facade of one friend. The friend must not be null, as none of the methods check for it.
class FriendEncapsulation final : public virtual Encapsulation,
                                  public virtual IFixedNamed,
                                  public virtual IGivenNamedSimple,
                                  public virtual IDefaultSortable {
public:
    using Text = std::shared_ptr<const IString>;
    using Aquariums = std::vector<std::shared_ptr<FriendAquariumEncapsulation>>;

    explicit FriendEncapsulation(std::shared_ptr<IFriend> player) : friend_(std::move(player)) {}
    ~FriendEncapsulation() override;

    // Asks the friend at every call and stores nothing, so two calls may give different counts.
    int PublishedAquariumCount() { return friend_->PublishedAquariums()->AquariumCount(); }
    std::shared_ptr<IObservableObject<int>> GetNewPublishedAquariumCountObservable();
    // With 3 tanks the indexes 0 to 2 pass, while -1 and 3 don't. It only tells that the index
    // exists: the tank behind it may still fail to load.
    bool CanViewPublishedAquarium(int index) { return index >= 0 && index < PublishedAquariumCount(); }
    // Loads all tanks that the friend has published.
    std::shared_ptr<IDelayedValue<Aquariums>> GetAquariumEncapsulations();

    std::string GivenName() const override { return friend_->GivenName(); }
    Text GetFixedName(const IUIContext& ui) override;
    int DefaultSortingRank() override { return friend_->DefaultSortingRank(); }

protected:
    bool IsSame(const Encapsulation& other) const override; // compares the players' identity

private:
    // Shared, so that callbacks can hold a copy and outlive the facade.
    const std::shared_ptr<IFriend> friend_;
};

} // namespace kt7
