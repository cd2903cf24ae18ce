#pragma once

namespace kt7 {

class IUIContext;

// What the privacy button opens: the privacy options for adverts if there are any, else the privacy policy.
namespace PrivacyPage {

bool Exists(const IUIContext& uiContext);

} // namespace PrivacyPage

} // namespace kt7
