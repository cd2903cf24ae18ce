#include "core/money/MonetaryValuesForComponents.h"

#include "core/texts/IPhrases.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

using Entry = SimpleMonetaryValueAndComponentType;
using Types = MonetaryValuesForComponentsComponentTypes;

Entry MonetaryValuesForComponents::Get(ComponentTypes componentType) const {
    return entries_.GetOr(componentType, Entry::GetNone(componentType));
}

Entry MonetaryValuesForComponents::Set(const Entry& entry) {
    const Entry before = Get(entry.ComponentType);
    entries_.Set(entry.ComponentType, entry);
    return before;
}

Entry MonetaryValuesForComponents::Add(ComponentTypes componentType, const SimpleMonetaryValueStructBased& value) {
    Entry* entry = entries_.TryGet(componentType);
    if (!entry) return Set({componentType, value});
    const Entry before = *entry;
    entry->MonetaryValue.AddWithConversion(value);
    return before;
}

SimpleMonetaryValueStructBased MonetaryValuesForComponents::GetSum() const {
    SimpleMonetaryValueStructBased sum;
    for (const auto& [type, entry] : entries_) sum.AddWithConversion(entry.MonetaryValue);
    return sum;
}

std::shared_ptr<const IString> MonetaryValuesForComponentsExtensions::GetText(Types componentType,
                                                                              const IUIContext& uiContext) {
    const auto text = [&](std::string_view id) { return uiContext.Phrases()->GetLocalizedString(id); };
    switch (componentType) {
    case Types::Aquarium: return text("general.aquarium_theglasscontaineronly");
    case Types::Nursery: return text("general.nursery_theglasscontaineronly");
    case Types::Creature: return text("general.creatures");
    case Types::Decoration: return text("general.decorations");
    case Types::EquipmentFilter: return text("general.equipmentfilters");
    case Types::Habitat: return text("general.habitat");
    default: return text("general.other");
    }
}

} // namespace kt7
