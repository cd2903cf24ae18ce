#pragma once

#include "engine/fish/textures/TexFill.h"
#include "engine/species/ITexFillLibrary.h"

#include <vector>

namespace Shoalcore {

class FishData;

// The fills of a species (see TexFill), with their colours varied for one creature.
class CreatureFills : public ITexFillLibrary {
public:
    CreatureFills(const FishData& species, SeededRandom& random);
    ~CreatureFills() override;

    const TexFill* GetFillPattern(int idx) const override;

private:
    const FishData& species_;
    std::vector<TexFill> own_;
};

} // namespace Shoalcore
