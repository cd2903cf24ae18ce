#pragma once

namespace Shoalcore {

struct TexFill;

// The fills that a skin is painted with, by their numbers: its own, and from 10000 on those that all share. A species
// has them in its authored colours, CreatureFills in those of one creature.
class ITexFillLibrary {
public:
    virtual ~ITexFillLibrary() = default;

    virtual const TexFill* GetFillPattern(int idx) const = 0; // none when there is no such fill
};

} // namespace Shoalcore
