#include "ui/manager/PrivacyPage.h"

#include "contracts/managers/IAdManager.h"
#include "core/ui/IUIContext.h"

#include <string_view>

namespace kt7 {

bool PrivacyPage::Exists(const IUIContext& ui) {
    IAdManager* const adverts = ui.AdManager();
    return (adverts && adverts->NeedsPrivacyOptions()) || !std::string_view(AddressOfPolicy()).empty();
}

const char* PrivacyPage::AddressOfPolicy() { return PRIVACY_POLICY; }

} // namespace kt7
