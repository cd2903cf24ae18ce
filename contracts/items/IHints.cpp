#include "contracts/items/IHints.h"

#include "core/texts/IString.h"

namespace kt7 {

IHints::~IHints() = default;

IHintsHintsData IHintsHintsData::None() { return {DirectString::Empty(), IHintsHintActions::None}; }

bool IHintsHintsData::IsNone() const { return !Text || Text->Value().empty(); }

} // namespace kt7
