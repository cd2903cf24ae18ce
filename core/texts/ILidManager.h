#pragma once

#include "core/managers/IInjectable.h"
#include "core/texts/IString.h"

#include <memory>
#include <string>
#include <string_view>

namespace kt7 {

class SimpleMonetaryValueStructBased;

// The texts of the game by name, for the UI.
class ILidManager : public IManager {
public:
    virtual std::shared_ptr<const IString> GetLocalizedString(std::string_view textId) = 0;

    virtual std::string GetMonetaryValue(const SimpleMonetaryValueStructBased& value, bool includeCurrency,
                                         bool forceSigns = false) = 0;

    std::shared_ptr<const IString> AquariumTank() {
        return GetLocalizedString("general.aquarium_theglasscontaineronly");
    }
    std::shared_ptr<const IString> NurseryTank() { return GetLocalizedString("general.nursery_theglasscontaineronly"); }
    std::shared_ptr<const IString> Creatures() { return GetLocalizedString("general.creatures"); }
    std::shared_ptr<const IString> Decorations() { return GetLocalizedString("general.decorations"); }
    std::shared_ptr<const IString> EquipmentFilters() { return GetLocalizedString("general.equipmentfilters"); }
    std::shared_ptr<const IString> Habitat() { return GetLocalizedString("general.habitat"); }
    std::shared_ptr<const IString> Other() { return GetLocalizedString("general.other"); }
};

} // namespace kt7
