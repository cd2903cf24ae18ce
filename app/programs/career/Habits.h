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

// How often somebody looks in, and what he does besides his fish.
struct Habits {
    std::string_view Name;
    std::vector<int> Hours; // of each day
    int Cleanings;          // habitats a day, at his last visits
    int Rounds;             // of small fish a day, one after the other while he watches: at his first visit
};

// What he never had and could buy for coins, but for trifles.
struct Wishes {
    int Payable = 0, Near = 0, Far = 0; // near: for a few times what he ever had, two levels away at most
};

// Somebody who was told nothing. He sells what has grown and buys the largest fish that will have grown by his next
// visit; skill points go into larger tanks, diamonds into more of them, coins into tanks, then into things.
class HabitualPlayer {
public:
    HabitualPlayer(const Habits& habits, int days) : habits_(habits), days_(days) {}

    static const Habits* Find(std::string_view name);

    // His next command; none after his last day.
    std::optional<std::string> Next(GameReal& game);

    double Days() const; // since he began
    // What he has bought for the first time since he was last asked.
    std::string TakeNews();
    Wishes WishesNow(GameReal& game) const;
    // Visits at which nothing new was payable or near.
    int VisitsWithoutAWish() const { return withoutAWish_; }

private:
    enum class Steps { Arrive, Invest, Round, Stock, Furnish, Leave };

    void Plan(GameReal& game);
    void Do(std::string command) { todo_.push_back(std::move(command)); }
    void LookAround();
    void Invest(GameReal& game);
    bool Stock(GameReal& game, double hours); // whether there was something to buy
    void Furnish(GameReal& game);
    double HoursAway() const;

    const Habits& habits_;
    const int days_;
    int day_ = 0, rounds_ = 0, withoutAWish_ = 0;
    size_t visit_ = 0; // of the day
    BigInt mostCoins_;
    Steps step_ = Steps::Arrive;
    std::deque<std::string> todo_;
    std::string tried_; // the last purchase, and what he had left: the same again would change nothing
    std::set<std::string> known_, news_;
};

} // namespace kt7
