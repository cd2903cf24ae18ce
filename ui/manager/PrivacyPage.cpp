/*
 * Tells whether there are privacy options or a policy to show; without an advert manager, only the
 * policy counts.
 */
#include "ui/manager/PrivacyPage.h"

#include "contracts/services/IAdManager.h"
#include "contracts/settings/WebPages.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

bool PrivacyPage::Exists(const IUIContext& ui) {
    IAdManager* const adverts = ui.AdManager();
    return (adverts && adverts->NeedsPrivacyOptions()) || !WebPages::PrivacyPolicy.empty();
}

} // namespace kt7
