#pragma once

#include "platform/host/Host.h"

#include <string>
#include <vector>

namespace kt7 {

class StartUp;

// Registers the managers for the server and for services of the device. A desktop has no store, adverts or cloud: the
// option --services FOLDER provides test versions of them, which keep their data in that folder. The option --backend
// FILE names the server for shared aquariums.
void UseGameServices(StartUp& startUp);

// Parses the command line of a program that has the options --services and --backend. With --services, the game is
// saved in that folder, too, unless --data is given: products from the test store must not get into a real game.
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
