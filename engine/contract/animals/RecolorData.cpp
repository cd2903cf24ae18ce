/*
 * Writes the six replacement colours as text for people to read, one per line, with a label and
 * four components to three decimals.
 */
#include "engine/contract/animals/RecolorData.h"

#include <fmt/core.h>

namespace Shoalcore {

std::string RecolorData::ToString() const {
    const auto text = [](platform::Color c) {
        return fmt::format("({:.3f}, {:.3f}, {:.3f}, {:.3f})", c.r, c.g, c.b, c.a);
    };
    return "Red:" + text(redReplace) + "\nGreen:" + text(greenReplace) + "\nBlue:" + text(blueReplace) +
           "\nYellow:" + text(yellowReplace) + "\nLila:" + text(lilaReplace) + "\nCyan:" + text(cyanReplace);
}

} // namespace Shoalcore
