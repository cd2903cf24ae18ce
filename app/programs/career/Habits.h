#pragma once

#include "core/values/BigInt.h"

#include <deque>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

class GameReal;

// How often a simulated player plays, and what he does in addition to raising fish.
struct Habits {
    std::string_view Name;
    std::vector<int> Hours; // hours of the day at which he plays
    int Cleanings;          // how many habitats he cleans each day, one at each of the last visits
    int Rounds;             // batches of quickly growing fish that he raises during each day's first visit
};

// Counts the creatures, decorations and backgrounds that a simulated player never had, and could still wish for.
struct Wishes {
    // What he could buy now, soon and later
    int Payable = 0, Near = 0, Far = 0;
};

// Simulates a player who sells grown fish, buys the largest ones that will be grown at his next visit, and saves for
// more and larger tanks.
class HabitualPlayer {
public:
    HabitualPlayer(const Habits& habits, int days) : habits_(habits), days_(days) {}

    static const Habits* Find(std::string_view name);

    // Returns the player's next command, or none after the last day.
    std::optional<std::string> Next(GameReal& game);

    double Days() const; // days since he began
    // Lists the kinds and habitats that the player has bought since the last call and never had before.
    std::string TakeNews();
    Wishes WishesNow(GameReal& game) const;
    // The number of visits at which there was nothing new that the player could buy now or soon.
    int VisitsWithoutAWish() const { return withoutAWish_; }

private:
    enum class Steps { Arrive, Invest, Round, Stock, Furnish, Leave };

    void Plan(GameReal& game);
    void Do(std::string command) { todo_.push_back(std::move(command)); }
    void LookAround();
    void Invest(GameReal& game);
    bool Stock(GameReal& game, double hours); // returns false if he buys nothing
    void Furnish(GameReal& game);
    double HoursAway() const;

    const Habits& habits_;
    const int days_;
    int day_ = 0, rounds_ = 0, withoutAWish_ = 0;
    size_t visit_ = 0; // index in Habits::Hours
    BigInt mostCoins_;
    Steps step_ = Steps::Arrive;
    std::deque<std::string> todo_;
    // The last kind of fish that the player bought, and his coins before that. If he is about to buy the same kind with
    // the same coins again, the last purchase has failed.
    std::string tried_;
    std::set<std::string> known_, news_;
};

} // namespace kt7
