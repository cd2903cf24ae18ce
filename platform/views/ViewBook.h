#pragma once

#include "platform/views/ViewReader.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace platform {

class World;

// What is known about views in one world.
struct ViewBook {
    explicit ViewBook(World&) {}
    static ViewBook& Now();

    std::map<std::string, ViewForm, std::less<>> Forms;
    std::map<std::string, Json, std::less<>> StandIns;          // by type
    std::map<std::string, Ref<SceneObject>, std::less<>> Made;  // views of components without a file
    std::multimap<std::string, std::string, std::less<>> Paths; // of all views, by name
    std::set<std::string, std::less<>> Mappings;                // the files that are checked
    std::vector<std::string> Waiting;                           // files that wait for one that they use
};

} // namespace platform
