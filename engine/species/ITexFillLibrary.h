#pragma once

#include "engine/fish/textures/TextureEnums.h"

namespace Shoalcore {

class SeededRandom;
struct TexFill;

// The fills that a creature is painted with, by their numbers: its own, and from 10000 on those that all share.
class ITexFillLibrary {
public:
    virtual ~ITexFillLibrary() = default;

    virtual int fillPatternCount() const = 0;                 // own ones
    virtual const TexFill* GetFillPattern(int idx) const = 0; // none when there is no such fill
    virtual TextureTag defaultTexTag() const = 0;
    // Gives the own ones the colours of one creature.
    virtual void PrepareFillPatternsForRendering(SeededRandom& random) = 0;
};

} // namespace Shoalcore
