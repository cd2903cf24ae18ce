#include "contracts/settings/WebPages.h"

namespace kt7 {

constexpr std::string_view WebPages::PrivacyPolicy = PRIVACY_POLICY;
constexpr std::string_view WebPages::Fernhollow = FERNHOLLOW_PAGE;
constexpr std::string_view WebPages::Help = HELP_SITE;
constexpr std::string_view WebPages::Community = COMMUNITY_PAGE;
constexpr std::string_view WebPages::Store = STORE_PAGE;

} // namespace kt7
