#pragma once

#include <string>
#include <vector>

namespace kt7 {

struct Reminder {
    std::string Title, Text;
    double InSeconds = 0; // from now
};

// Where the device reminds the player while the game has no frames.
class IReminders {
public:
    virtual ~IReminders();

    virtual void Schedule(const std::vector<Reminder>& reminders) = 0; // beside those that wait already
    virtual void Clear() = 0;                                          // what waits, and what is still shown
};

} // namespace kt7
