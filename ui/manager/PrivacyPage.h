#pragma once

namespace kt7 {

class IUIContext;

// Where the privacy button leads: to the options of adverts, else to the policy.
namespace PrivacyPage {

bool Exists(const IUIContext& uiContext);

} // namespace PrivacyPage

} // namespace kt7
