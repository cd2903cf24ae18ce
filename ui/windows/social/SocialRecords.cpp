#include "ui/windows/social/SocialRecords.h"

#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/windows/looks/Choices.h"

#include <algorithm>

namespace kt7 {

Choices FriendsWindow::All(const IUIContext& ui) const {
    Choices choices;
    auto players = Friends;
    std::ranges::stable_sort(players, {}, [](const auto& each) { return each->DefaultSortingRank(); });
    for (const auto& player : players) {
        Choice choice{.Thing = player.get(),
                      .Name = AsDirectString(player->GivenName()),
                      .Details = ui.LidManager()->GetIntAsIString(player->PublishedAquariumCount()),
                      .Picture = InternalTwoDThumbnailInfoImpl::WithIconTypeV2(IconTypesV2::Neighbours, ui)};
        if (player->PublishedAquariumCount() > 0)
            choice.OnChoose = Fn([onView = OnView, player] {
                onView(player);
                return false;
            });
        choices.All.push_back(std::move(choice));
    }
    return choices;
}

Choices PublishedAquariumsWindow::All(const IUIContext& ui) const {
    Choices choices{.Present = Visited.get()};
    for (const auto& tank : Aquariums) {
        Choice choice{.Thing = tank.get(),
                      .Name = AsDirectString(tank->GetGivenName(ui)),
                      .Details = tank->GetSize(ui),
                      .Picture = tank->GetThumbnailInfo(ui)};
        if (tank->CanView())
            choice.OnChoose = Fn([tank, &ui] {
                tank->ViewWithUIIntegration(ui);
                return false;
            });
        choices.All.push_back(std::move(choice));
    }
    return choices;
}

} // namespace kt7
