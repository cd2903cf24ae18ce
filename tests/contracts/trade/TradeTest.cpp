/*
 * Checks that the trade contexts pass an item to the function for its type, that selling options
 * carry over to buying, and that results convert between enumerations. The test contexts derive
 * from the generic bases and override the typed functions; callers use the public callbacks, which
 * take an item of any kind and pick the typed function. An item of no suitable type arrives there
 * as null, which the test contexts answer with ErrorNull.
 */
#include "contracts/creatures/BreedResults.h"
#include "contracts/trade/ISellable.h"

#include <gtest/gtest.h>

#include <string>

using namespace kt7;

namespace {

struct Fish : IBuyableBase, ISellableBase {};
struct FishKind : IBuyableBase {};
// Can be traded like a fish, but belongs to none of the types that the contexts below are made
// for.
struct Stone : IBuyableBase, ISellableBase {};

// Records which of its functions was called, and with what.
class Counter final : public IBuyableBaseContextImplBase2<Fish, FishKind> {
public:
    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }
    std::string called;

protected:
    Result<BuyResults> BuyCallbackInternal(Fish* fish) override { return Note("fish", fish); }
    Result<BuyResults> BuyCallbackInternal(FishKind* kind) override { return Note("kind", kind); }
    Result<BuyResults> CanBuyCallbackInternal(Fish* fish) override { return Note("can fish", fish); }
    Result<BuyResults> CanBuyCallbackInternal(FishKind* kind) override { return Note("can kind", kind); }

private:
    // Takes a void pointer so that one function serves both item types. The suffix " none" shows
    // that the typed function was reached without an item.
    Result<BuyResults> Note(const char* name, const void* item) {
        called = std::string(name) + (item ? "" : " none");
        return Result<BuyResults>::Of(item ? BuyResults::Success : BuyResults::ErrorNull);
    }
};

class SellCounter final : public ISellableBaseContextImplBase<Fish> {
public:
    explicit SellCounter(ISellableBaseSellOptions option) : option_(option) {}
    ISellableBaseSellOptions SellOption() const override { return option_; }

protected:
    Result<SellResults> SellCallbackInternal(Fish* fish) override {
        return Result<SellResults>::Of(fish ? SellResults::Success : SellResults::ErrorNull);
    }
    // Asking and selling share one answer here, as this context changes nothing when it sells.
    Result<SellResults> CanSellCallbackInternal(Fish* fish) override { return SellCallbackInternal(fish); }

private:
    ISellableBaseSellOptions option_;
};

TEST(TradeContexts, HandEachItemToItsOwnOperation) {
    Counter counter;
    Fish fish;
    FishKind kind;
    Stone stone;
    EXPECT_EQ(counter.BuyCallback(&fish).Value(), BuyResults::Success);
    EXPECT_EQ(counter.called, "fish");
    EXPECT_EQ(counter.CanBuyCallback(&kind).Value(), BuyResults::Success);
    EXPECT_EQ(counter.called, "can kind");
    // A stone is neither a fish nor a kind. The call ends in the function for the last type, with
    // null in place of the item.
    EXPECT_EQ(counter.BuyCallback(&stone).Value(), BuyResults::ErrorNull);
    EXPECT_EQ(counter.called, "kind none");
    EXPECT_EQ(counter.BuyCallback(nullptr).Value(), BuyResults::ErrorNull);

    SellCounter sell(ISellableBaseSellOptions::Standard);
    EXPECT_EQ(sell.SellCallback(&fish).Value(), SellResults::Success);
    EXPECT_EQ(sell.SellCallback(&stone).Value(), SellResults::ErrorNull);
}

TEST(TradeContexts, AFreeSaleAsksFreePrices) {
    // A sale context also provides a context for buying, and the option for free must survive that
    // step.
    EXPECT_EQ(SellCounter(ISellableBaseSellOptions::ForFree).AsBuyableContext().BuyOption(),
              IBuyableBaseBuyOptions::ForFree);
    EXPECT_EQ(ISellableBaseContextBaseImpl::Standard().AsBuyableContext().BuyOption(),
              IBuyableBaseBuyOptions::Standard);
    // 5 stands for an option that doesn't exist; it falls back to standard prices instead of free
    // ones.
    EXPECT_EQ(BuyableContextFor(static_cast<ISellableBaseSellOptions>(5)).BuyOption(),
              IBuyableBaseBuyOptions::Standard);
}

TEST(TradeResults, Convert) {
    // The same code can convert differently for each target: already added becomes already bought
    // for a purchase, but has no counterpart among the breed results and turns into the unknown
    // error.
    EXPECT_EQ(AddResultExtensions::ToBuyResult(AddResults::ErrorAlreadyAdded), BuyResults::ErrorAlreadyBought);
    EXPECT_EQ(AddResultExtensions::ToBreedResult(AddResults::ErrorAlreadyAdded), BreedResults::ErrorUnknown);
    EXPECT_EQ(AddResultExtensions::ToBreedResult(AddResults::ErrorIncompatible),
              BreedResults::ErrorNoSuitableNurseryFound);
    EXPECT_EQ(MoveToResultExtensions::ToBuyResult(MoveToResults::ErrorMaturityState),
              BuyResults::ErrorCurrentlyNotAllowed);
    // A lock isn't passed on to the buyer as such, unlike the maturity state above, which becomes
    // currently not allowed.
    EXPECT_EQ(MoveToResultExtensions::ToBuyResult(MoveToResults::ErrorLocked), BuyResults::ErrorUnknown);
    // A number without a code converts to the unknown error too.
    EXPECT_EQ(AddResultExtensions::ToBuyResult(static_cast<AddResults>(-1)), BuyResults::ErrorUnknown);
}

} // namespace
