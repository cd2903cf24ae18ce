/*
 * Switches a whole widget through one scene object: UI if it is set, otherwise the component's
 * Owner().
 */
#include "ui/widgets/compounds/WithUI.h"

#include "platform/content/ComponentFields.h"

namespace kt7 {

WithUI::~WithUI() = default;

void WithUI::Describe(platform::Fields<WithUI>& fields) { fields("UI", &WithUI::UI).Mark("OrSelf"); }

void WithUI::SetEnabled(bool enabled) const { (UI ? *UI : Owner()).SetActive(enabled); }

} // namespace kt7
