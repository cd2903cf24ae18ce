#pragma once

namespace kt7 {

class IUIContext;

// The privacy button leads to the privacy policy and, if the adverts have any, to their privacy options.
namespace PrivacyPage {

bool Exists(const IUIContext& uiContext);

} // namespace PrivacyPage

} // namespace kt7
