#include "ui/windows/social/SocialRecords.h"

#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent FriendsWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List, .IsLive = true};
    for (const auto& player : Friends) {
        PlainContent::Entry card{.Name = AsDirectString(player->GivenName()),
                                 .Details = ui.LidManager()->GetIntAsIString(player->PublishedAquariumCount()),
                                 .Icon = IconTypesV2::Neighbours};
        card.Operation = PlainContent::Button{.Label = ui.LidManager()->Show(),
                                              .OnClick = Stay([onView = OnView, player] { onView(player); }),
                                              .Icon = IconTypesV2::View,
                                              .IsEnabled = player->PublishedAquariumCount() > 0};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

PlainContent PublishedAquariumsWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List};
    for (const auto& tank : Aquariums) {
        PlainContent::Entry card{.Name = AsDirectString(tank->GetGivenName(ui)),
                                 .Details = tank->GetSize(ui),
                                 .Picture = tank->GetThumbnailInfo(ui),
                                 .Icon = IconTypesV2::Aquarium};
        card.Operation = PlainContent::Button{.Label = ui.LidManager()->Show(),
                                              .OnClick = Stay([tank, &ui] { tank->ViewWithUIIntegration(ui); }),
                                              .Icon = IconTypesV2::View,
                                              .IsEnabled = tank->CanView()};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

} // namespace kt7
