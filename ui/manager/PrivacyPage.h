#pragma once

namespace kt7 {

class IUIContext;

// Where the privacy button leads: to the options of adverts, else to the policy.
namespace PrivacyPage {

bool Exists(const IUIContext& uiContext);
const char* AddressOfPolicy(); // empty: there is none

} // namespace PrivacyPage

} // namespace kt7
