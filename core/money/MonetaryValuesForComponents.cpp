#include "core/money/MonetaryValuesForComponents.h"

#include "core/texts/ILidManager.h"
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
    ILidManager& texts = *uiContext.LidManager();
    switch (componentType) {
    case Types::Aquarium: return texts.AquariumTank();
    case Types::Nursery: return texts.NurseryTank();
    case Types::Creature: return texts.Creatures();
    case Types::Decoration: return texts.Decorations();
    case Types::EquipmentFilter: return texts.EquipmentFilters();
    case Types::Habitat: return texts.Habitat();
    default: return texts.Other();
    }
}

} // namespace kt7
