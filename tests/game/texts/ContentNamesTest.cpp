#include "contracts/items/NameTraits.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxCreaturePrototypeDummies.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "game/headless/GfxItemPrototypeDummies.h"
#include "support/game/SpeakingManagers.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(ContentNames, StandInBothFullLanguages) {
    tests::SpeakingManagers managers(CONTENT_FOLDER);
    ConnectionToGfxDummy connection;
    GfxGameRealPrototypeDummy catalogue(connection);
    std::vector<IFixedNamed*> named;
    const auto add = [&](const auto& prototypes) { named.insert(named.end(), prototypes.begin(), prototypes.end()); };
    add(catalogue.GetAvailablePureCreaturePrototypes());
    add(catalogue.GetAvailableDecorationPrototypes());
    add(catalogue.GetAvailableGravelPrototypes());
    add(catalogue.GetAvailableScatteredPrototypes());
    add(catalogue.GetAvailableBackgroundPrototypes());
    add(catalogue.GetAvailableLightPrototypes());
    EXPECT_GT(named.size(), 50u);
    for (const auto language : {SupportedLanguages::English, SupportedLanguages::German}) {
        managers.Speak(language);
        for (IFixedNamed* one : named) EXPECT_NE(one->GetFixedName(managers.ui)->Value(), "");
    }
}

} // namespace
} // namespace kt7
