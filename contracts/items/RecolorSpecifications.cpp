#include "contracts/items/RecolorSpecifications.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"

#include <cmath>

namespace kt7 {

void RecolorSpecification::Persist(ValueWriter& writer) const {
    writer.WriteByteOrThrow(LatestVersion);
    writer.WriteColor32OrThrow(Source);
    writer.WriteColor32OrThrow(Target);
    writer.WriteFloatOrThrow(StrengthBetween0And1);
}

RecolorSpecification RecolorSpecification::Create(ValueReader& reader) {
    if (reader.ReadByteOrThrow() != LatestVersion) return None();
    RecolorSpecification specification;
    specification.Source = reader.ReadColor32OrThrow();
    specification.Target = reader.ReadColor32OrThrow();
    const float strength = reader.ReadFloatOrThrow();
    specification.StrengthBetween0And1 = std::isfinite(strength) ? strength : 0;
    return specification;
}

RecolorSpecifications::RecolorSpecifications(const RecolorSpecification& specification1,
                                             const RecolorSpecification& specification2,
                                             const RecolorSpecification& specification3, int maximumCount) {
    if (maximumCount >= 1) Specification1 = specification1;
    if (maximumCount >= 2) Specification2 = specification2;
    if (maximumCount >= 3) Specification3 = specification3;
}

void RecolorSpecifications::Persist(ValueWriter& writer) const {
    writer.WriteByteOrThrow(LatestVersion);
    Specification1.Persist(writer);
    Specification2.Persist(writer);
    Specification3.Persist(writer);
}

RecolorSpecifications RecolorSpecifications::Create(ValueReader& reader) {
    if (reader.ReadByteOrThrow() != LatestVersion) return None();
    RecolorSpecifications specifications;
    specifications.Specification1 = RecolorSpecification::Create(reader);
    specifications.Specification2 = RecolorSpecification::Create(reader);
    specifications.Specification3 = RecolorSpecification::Create(reader);
    return specifications;
}

} // namespace kt7
