#include "contracts/managers/ModalWindowTypes.h"
#include "core/texts/IString.h"
#include "game/core/StartUp.h"
#include "game/hints/HintsImpl.h"
#include "game/modes/GameReal.h"
#include "game/texts/LidManager.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <string>

namespace kt7 {
namespace {

using Windows = ModalWindowTypes;

// With the game's own phrases.
struct HintsTest : testing::Test {
    std::string Next(Windows window) {
        const IHintsHintsData hint = hints->GetNextHintData(window);
        return hint.IsNone() ? "" : hint.Text->Value();
    }

    tests::CareerStage stage{
        {.Configure = [](StartUp& startUp) {
            startUp.Use<ILidManager>(std::shared_ptr<ILidManager>(std::make_shared<LidManager>()));
        }}};
    GameReal& game = stage.Game();
    std::unique_ptr<HintsImpl> hints = HintsImpl::Create(game);
};

TEST_F(HintsTest, WindowsShowTheirHintsInTurn) {
    const std::string first = Next(Windows::PersonalizeCreature), second = Next(Windows::PersonalizeCreature);
    EXPECT_FALSE(first.empty());
    EXPECT_NE(first, second);
    EXPECT_EQ(Next(Windows::PersonalizeCreature), first);

    const HintsCreationData saved = hints->GetCreationData();
    hints = HintsImpl::Create(game);
    hints->MixInSafely(saved);
    EXPECT_EQ(Next(Windows::PersonalizeCreature), second);
    hints->MixInSafely({.NextHintIndexesToShow = {-7, 900, 3},
                        .NextHintIndexesToShowModalWindowTypes = {static_cast<int32_t>(Windows::PersonalizeCreature),
                                                                  static_cast<int32_t>(Windows::BuyGravel)}});
    EXPECT_EQ(Next(Windows::PersonalizeCreature), first);
    EXPECT_FALSE(Next(Windows::BuyGravel).empty());
}

} // namespace
} // namespace kt7
