#pragma once

#include <string>
#include <vector>

namespace kt7 {

struct Reminder {
    std::string Title, Text;
    double InSeconds = 0;
};

// Shows reminders to the player while the game is minimised.
class IReminders {
public:
    virtual ~IReminders();

    virtual void Schedule(const std::vector<Reminder>& reminders) = 0; // in addition to those that are still waiting
    virtual void Clear() = 0; // cancels waiting reminders and closes those that are shown
};

} // namespace kt7
