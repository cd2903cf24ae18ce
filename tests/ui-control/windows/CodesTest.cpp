#include "contracts/creatures/BreedResults.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/services/PlayerInfo.h"
#include "contracts/trade/TradeResults.h"
#include "core/results/CodeOf.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace kt7 {
namespace {

TEST(Codes, WhatBrokeDownIsNeverASuccess) {
    EXPECT_EQ(CodeOf(Result<BuyResults>::Of(BuyResults::Success)), BuyResults::Success);
    EXPECT_EQ(CodeOf(Result<BuyResults>()), BuyResults::ErrorUnknown);
    EXPECT_EQ(CodeOf(Result<BreedResults>::Fail("broken")), BreedResults::ErrorUnknown);
    EXPECT_EQ(CodeOf(Result<BuyResults>::Of(BuyResults::ErrorNoCapacity, ResultException("full"))),
              BuyResults::ErrorNoCapacity);
    EXPECT_EQ(CodeOf(Result<ICloudStoreManagerGetAquariumResults>()),
              ICloudStoreManagerGetAquariumResults::ErrorInternal);
    EXPECT_EQ(CodeOf(Result<MoveFractionOnlyResults, int>()), MoveFractionOnlyResults::ErrorOther);
}

TEST(Codes, NamesOfPlayersComeBackAsTheirIds) {
    const Guid id = *Guid::FromString("8c41a0fe-0d2b-4c6e-9f3a-5b7d1e2f4a60");
    const auto player = ICloudStoreManagerPlayerInfo::FromGameId(id);
    EXPECT_EQ(player.GameName.size(), 20u);
    EXPECT_EQ(ICloudStoreManagerPlayerInfo::FromGameName(player.GameName).GameId, id);
    EXPECT_EQ(GUIDToBase85Mapping::GuidToBase85({}), std::string(20, 'A'));
    EXPECT_THROW(GUIDToBase85Mapping::Base85ToGuid("short"), std::invalid_argument);
    EXPECT_THROW(GUIDToBase85Mapping::Base85ToGuid(std::string(20, ' ')), std::invalid_argument);
    EXPECT_THROW(GUIDToBase85Mapping::Base85ToGuid(std::string(20, '~')), std::invalid_argument); // too large for an id
}

} // namespace
} // namespace kt7
