#include "engine/contract/tank/PendingLoads.h"

#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

namespace Shoalcore {

namespace {

// Stands for a tank that loads. Notes "i" for each item and "!" for the last one.
struct Owner : kt7::CallbackTarget {
    std::string Heard;
    PendingLoads Loads{kt7::Bind<&Owner::OnItem>(this), kt7::Bind<&Owner::OnLast>(this)};

    void OnItem(IAquariumItem*) { Heard += "i"; }
    void OnLast() { Heard += "!"; }
};

} // namespace

// Each letter is a load: r ends at once, l later, d when its ticket is destroyed, m after its ticket was moved to
// another holder.
TEST(PendingLoads, EndOnceHoweverTheirItemsEnd) {
    for (const std::string loads : {"", "r", "rrr", "l", "rl", "lr", "d", "rdl", "ml", "dddd", "lmdr"}) {
        Owner owner;
        LoadTicket first = owner.Loads.Begin(); // of the tank itself; ends in its first frame
        std::vector<LoadTicket> late;
        for (const char kind : loads) {
            LoadTicket ticket = owner.Loads.Begin();
            if (kind == 'r') ticket.Done(), ticket.Done();
            if (kind == 'l') late.push_back(std::move(ticket));
            if (kind == 'm') {
                LoadTicket other = std::move(ticket);
                ticket = std::move(other);
            }
        }
        EXPECT_EQ(owner.Heard.find('!'), std::string::npos) << loads;
        first.Done();
        for (LoadTicket& ticket : late) ticket.Done();
        EXPECT_EQ(owner.Heard, std::string(loads.size() + 1, 'i') + "!") << loads;
        EXPECT_EQ(owner.Loads.Count(), 0);
        EXPECT_EQ(owner.Loads.Total(), static_cast<int>(loads.size()) + 1);

        owner.Loads.Begin().Done(); // a load after the end reports no second end
        EXPECT_EQ(owner.Heard.back(), 'i');
    }
}

TEST(PendingLoads, MayBeOutlivedByTheirTickets) {
    auto owner = std::make_unique<Owner>();
    LoadTicket ticket = owner->Loads.Begin(), other = owner->Loads.Begin();
    owner.reset();
    EXPECT_FALSE(ticket);
    ticket.Done();
}

TEST(PendingLoads, CountItemsWhoseHandlingFails) {
    tests::RecordingLog log;
    bool done = false;
    PendingLoads loads(kt7::Fn([](IAquariumItem*) { throw std::runtime_error("broken moss"); }),
                       kt7::Fn([&] { done = true; }));
    loads.Begin().Done();
    EXPECT_TRUE(done);
    EXPECT_TRUE(log.Has("broken moss"));
}

} // namespace Shoalcore
