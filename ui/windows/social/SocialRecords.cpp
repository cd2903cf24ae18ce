/*
 * Turns another player's published aquariums into entries for a choice window, in their given
 * order.
 */
#include "ui/windows/social/SocialRecords.h"

#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/windows/looks/Choices.h"

namespace kt7 {

Choices PublishedAquariumsWindow::All(const IUIContext& ui) const {
    // Null if none is being visited. Otherwise it points to the same object as the Thing of one
    // entry.
    Choices choices{.Present = Visited.get()};
    for (const auto& tank : Aquariums) {
        Choice choice{.Thing = tank.get(),
                      .Name = AsDirectString(tank->GetGivenName(ui)),
                      .Details = tank->GetSize(ui),
                      .Picture = tank->GetThumbnailInfo(ui)};
        // An aquarium that can't be viewed is still listed, but its OnChoose stays unset.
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
