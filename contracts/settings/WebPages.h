#pragma once

#include <string_view>

namespace kt7 {

// Addresses that the build was given; empty: there is no such page, and nothing leads there.
struct WebPages {
    static const std::string_view PrivacyPolicy;
    static const std::string_view Fernhollow; // the maker's other game
    static const std::string_view Help;       // before the names of the pages
    static const std::string_view Community;  // where players meet
    static const std::string_view Store;      // the game's own page there
};

} // namespace kt7
