#pragma once

namespace Shoalcore {

struct TexFill;

// The fills with which a skin is painted, by index: those of the species and, from 10000 on, those that all species
// share.
class ITexFillLibrary {
public:
    virtual ~ITexFillLibrary() = default;

    virtual const TexFill* GetFillPattern(int idx) const = 0; // null if there is no such fill
};

} // namespace Shoalcore
