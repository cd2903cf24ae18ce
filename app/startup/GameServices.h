#pragma once

#include "platform/host/Host.h"

#include <string>
#include <vector>

namespace kt7 {

class StartUp;

// Enters what belongs to the device and to the maker's servers. A computer has neither store nor adverts nor a cloud;
// with --services FOLDER those of a folder take their places. --backend FILE names the server for shared aquariums.
void UseGameServices(StartUp& startUp);

// The command line of a program with these options. What is played with a folder's services is saved there, too, unless
// --data says otherwise: nobody's own game gets goods that weren't paid.
class ServiceArguments {
public:
    static std::vector<platform::ExtraOption> Options(std::vector<platform::ExtraOption> others);

    ServiceArguments(int argc, char** argv);
    int Count() const { return static_cast<int>(pointers_.size()); }
    char** Values() { return pointers_.data(); }

private:
    std::vector<std::string> texts_;
    std::vector<char*> pointers_;
};

} // namespace kt7
