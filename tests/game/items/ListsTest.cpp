/*
 * Checks how a list of tradable items adds, moves, replaces, buys, sells and clears, and how it
 * passes life cycle calls on to its items. The toys answer buying and selling questions as the
 * test has set them, and a diary writes what the list tells its listeners and its owner into one
 * text. The tests drive the list and then compare that text with an exact string, so the order of
 * the notifications is tested along with the results. Taking the text empties it, so each
 * comparison covers just the steps since the one before.
 */
#include "core/base/Shared.h"
#include "game/lists/ListOfTradables.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <string>

// Tests the item lists with toys instead of creatures.
namespace kt7 {

class IToy {
public:
    virtual ~IToy() = default;
};

// A test scripts this item through its public fields. The life cycle methods all run the same
// hook, so a test can watch or disturb them in one place.
class Toy final : public Shared,
                  public virtual IToy,
                  public virtual ITradable,
                  public virtual ILifeCycleCallbacksGame<ContainerBase>,
                  public virtual ILifeCycleCallbacksContainer,
                  public virtual ILifeCycleCallbacksItem {
public:
    // Two toys with the default price add up to 20 coins, which the sums in the test of SellAll
    // rely on.
    explicit Toy(std::string name, SimpleMonetaryValueStructBased price = {Currencies::Coin, 10})
        : Name(std::move(name)), Price(std::move(price)) {}

    const std::string Name;
    const SimpleMonetaryValueStructBased Price;
    // Given by both CanBuy and Buy, so a toy can't agree to one and refuse the other. SellAnswer
    // works the same way for selling.
    BuyResults BuyAnswer = BuyResults::Success;
    SellResults SellAnswer = SellResults::Success;
    // Counts calls of CanBuy but not of Buy. A test can tell from it whether the list refused
    // before asking the toy.
    int Asked = 0;
    // May stay empty, which makes the life cycle calls do nothing. It may also change the list or
    // throw while the list is going through its items.
    std::function<void()> OnCall;

    int GetGamePointsBuy(bool, const IBuyableBaseIContextBase&) override { return 1; }
    int GetBubblesBuy(bool, const IBuyableBaseIContextBase&) override { return 0; }
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase&) override { return Price; }
    Result<BuyResults> Buy(IBuyableBaseIContext&) override { return Result<BuyResults>::Of(BuyAnswer); }
    Result<BuyResults> CanBuy(IBuyableBaseIContext&) override {
        ++Asked;
        return Result<BuyResults>::Of(BuyAnswer);
    }
    // One point for each toy, so a sum of game points equals the number of toys in it.
    int GetGamePointsSell(bool, const ISellableBaseIContextBase&) override { return 1; }
    int GetBubblesSell(bool, const ISellableBaseIContextBase&) override { return 0; }
    SimpleMonetaryValueStructBased GetPriceSell(bool, const ISellableBaseIContextBase&) override { return Price; }
    Result<SellResults> Sell(ISellableBaseIContext&) override { return Result<SellResults>::Of(SellAnswer); }
    Result<SellResults> CanSell(ISellableBaseIContext&) override { return Result<SellResults>::Of(SellAnswer); }

    void PlayGame() override { Call(); }
    void StopPlayingGame() override { Call(); }
    void InfrequentGameLoop() override { Call(); }
    void DestroyGame() override { Call(); }
    void TimeProgressedGame(const ITimeProgressedGameInfo&, ContainerBase*) override { Call(); }
    void WorkOnContainer() override { Call(); }
    void StopWorkingOnContainer() override { Call(); }
    void DestroyContainer() override { Call(); }
    void WorkOnItem() override { Call(); }
    void StopWorkingOnItem() override { Call(); }
    void DestroyItem() override { Call(); }

private:
    void Call() {
        // Calling an empty std::function would throw std::bad_function_call, and most tests here
        // set no hook.
        if (OnCall) OnCall();
    }
};

namespace {

class Toys final : public ListOfTradablesWithLifeCycleItem<Toy, IToy> {
public:
    // Read again at each call of MaxCapacity, so a test can make a list full by lowering it
    // instead of adding toys.
    int Capacity = 3;
    int MaxCapacity() const override { return Capacity; }
};

// Records the notifications of a list's listeners and of its owner.
class Diary final : public IListOfCallbacks<Toy> {
public:
    // Registers for both kinds of notification, which end up in the same text and so show their
    // order. The list keeps using this object, so the diary must not be copied or moved
    // afterwards. Registering alone writes nothing: the first expected text starts with the first
    // added toy.
    explicit Diary(Toys& toys) {
        toys.SetCallbacks(this);
        toys.Listen(Fn([this] { Text += "changed "; }), false);
    }
    std::string Text;
    // Returns the text so far and leaves an empty one behind.
    std::string Take() { return std::exchange(Text, ""); }

    void OnAdded(Toy& item) override { Text += "+" + item.Name + " "; }
    void OnRemoved(Toy& item) override { Text += "-" + item.Name + " "; }
    void OnSwapped(Toy& item1, Toy& item2) override { Text += item1.Name + "<>" + item2.Name + " "; }
    void OnMovedLeft(Toy& item) override { Text += "left:" + item.Name + " "; }
    void OnMovedRight(Toy& item) override { Text += "right:" + item.Name + " "; }
    void OnReplaced(Toy& oldItem, Toy& newItem) override { Text += oldItem.Name + ">" + newItem.Name + " "; }
    // Writes one entry for the whole list, with the names run together: clearing d and b gives
    // "cleared:db ", not two removals.
    void OnCleared(const std::vector<Toy*>& items) override {
        Text += "cleared:";
        for (const Toy* item : items) Text += item->Name;
        Text += " ";
    }
};

// The callbacks return a default-constructed result, and the tests expect the outcome to come from
// the list and the toy alone.
class PlainBuyContext final : public IBuyableBaseIContext {
public:
    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }
    Result<BuyResults> BuyCallback(IBuyableBase*) override { return {}; }
    Result<BuyResults> CanBuyCallback(IBuyableBase*) override { return {}; }
};
class PlainSellContext final : public ISellableBaseIContext {
public:
    ISellableBaseSellOptions SellOption() const override { return ISellableBaseSellOptions::Standard; }
    // Derived from the sell option, so the buying view of this context can't disagree with the
    // selling one.
    const IBuyableBaseIContextBase& AsBuyableContext() const override { return BuyableContextFor(SellOption()); }
    Result<SellResults> SellCallback(ISellableBase*) override { return {}; }
    Result<SellResults> CanSellCallback(ISellableBase*) override { return {}; }
};

class ItemLists : public testing::Test {
protected:
    // Joins the names in list order without separators, such as "dcb".
    std::string Order() const {
        std::string names;
        for (const auto& toy : toys.TheItems()) names += toy->Name;
        return names;
    }

    Toys toys;
    // Must be declared after the list, because members are built in the order of declaration and
    // the diary registers with the list in its constructor.
    Diary diary{toys};
    // The fixture shares ownership of the toys, so one that has left the list can still be
    // inspected, passed in as unknown or added again.
    std::shared_ptr<Toy> a = std::make_shared<Toy>("a"), b = std::make_shared<Toy>("b"), c = std::make_shared<Toy>("c"),
                         d = std::make_shared<Toy>("d");
    PlainBuyContext buy;
    PlainSellContext sell;
};

TEST_F(ItemLists, TellListenersThenTheOwnerAndRefuseInOrder) {
    EXPECT_EQ(toys.Add(nullptr), AddResults::ErrorNull);
    for (const auto& toy : {a, b}) EXPECT_EQ(toys.Add(toy), AddResults::Success);
    // Two of the three places are taken here, so the list has room and the refusal comes from the
    // duplicate.
    EXPECT_EQ(toys.Add(a), AddResults::ErrorAlreadyAdded);
    toys.Add(c);
    // The capacity is checked first, even for a toy that is in the list.
    EXPECT_EQ(toys.Add(a), AddResults::ErrorNoCapacity);
    // Each successful Add tells the listeners first and the owner second. The three refused calls
    // have left no trace.
    EXPECT_EQ(diary.Take(), "changed +a changed +b changed +c ");

    // Turns "abc" into "acb". The owner hears of the swap first, with the moved toy named first,
    // and then of the direction.
    EXPECT_TRUE(toys.MoveLeft(c.get()));
    EXPECT_EQ(diary.Take(), "changed c<>b left:c ");
    // Three refusals: a is already leftmost, d isn't in the list, and b can't replace a because it
    // would then be in the list twice.
    EXPECT_FALSE(toys.MoveLeft(a.get()));
    EXPECT_FALSE(toys.MoveRight(d.get()));
    EXPECT_FALSE(toys.Replace(a.get(), b));
    // The new toy takes over the position of the old one, so "acb" becomes "dcb".
    EXPECT_TRUE(toys.Replace(a.get(), d));
    EXPECT_EQ(diary.Take(), "changed a>d ");
    EXPECT_EQ(Order(), "dcb");

    EXPECT_EQ(toys.Remove(a.get()), RemoveResults::ErrorNotFound);
    EXPECT_EQ(toys.Remove(c.get()), RemoveResults::Success);
    // Returns the number of toys removed, here d and b, and therefore 0 for a list that is already
    // empty.
    EXPECT_EQ(toys.Clear(), 2);
    EXPECT_EQ(toys.Clear(), 0);
    EXPECT_EQ(diary.Take(), "changed -c cleared:db ");
}

TEST_F(ItemLists, BuyOnlyWhatListAndItemAgreeTo) {
    const auto code = [&](const std::shared_ptr<Toy>& toy) { return toys.Buy(toy, buy).Value(); };
    EXPECT_EQ(code(nullptr), BuyResults::ErrorNull);
    b->BuyAnswer = BuyResults::ErrorInsufficientFunds;
    EXPECT_EQ(code(b), BuyResults::ErrorInsufficientFunds);
    // Neither the null nor the toy's own refusal has changed the list.
    EXPECT_EQ(diary.Take(), "");
    EXPECT_EQ(code(a), BuyResults::Success);
    EXPECT_EQ(diary.Take(), "changed +a ");
    EXPECT_EQ(code(a), BuyResults::ErrorAlreadyBought);
    // With a in the list, a capacity of 1 makes it full.
    toys.Capacity = 1;
    EXPECT_EQ(code(c), BuyResults::ErrorNoCapacity);
    // A full list refuses before it asks the toy.
    EXPECT_EQ(c->Asked, 0);

    // The toy is asked before the list looks for it: c isn't in the list, but once it answers
    // ErrorLocked, that answer wins over ErrorNotFound.
    EXPECT_EQ(toys.Sell(c.get(), sell).Value(), SellResults::ErrorNotFound);
    c->SellAnswer = SellResults::ErrorLocked;
    EXPECT_EQ(toys.Sell(c.get(), sell).Value(), SellResults::ErrorLocked);
    EXPECT_EQ(diary.Take(), "");
    EXPECT_EQ(toys.Sell(a.get(), sell).Value(), SellResults::Success);
    EXPECT_EQ(diary.Take(), "changed -a ");
}

TEST_F(ItemLists, SellAllThatCanBeSold) {
    // Selling an empty list is no error and yields a price of zero.
    EXPECT_EQ(toys.SellAll(sell).Value().PriceAll, SimpleMonetaryValueStructBased::Free());
    const auto dear = std::make_shared<Toy>("dear", SimpleMonetaryValueStructBased(Currencies::Diamond, 5));
    for (const auto& toy : {a, dear, b}) toys.Add(toy);
    diary.Take();
    b->SellAnswer = SellResults::ErrorLocked;

    EXPECT_EQ(toys.CanSellAll(sell).Value().CountSold(), 2);
    // CanSellAll reports what a sale would bring but leaves the list alone.
    EXPECT_EQ(diary.Take(), "");
    const auto sold = toys.SellAll(sell).Value();
    // A sale of several toys tells the listeners once, then the owner once for each toy sold.
    EXPECT_EQ(diary.Take(), "changed -a -dear ");
    EXPECT_EQ(Order(), "b");
    EXPECT_EQ(sold.CountAll(), 3);
    EXPECT_EQ(sold.GamePointsNotSold, 1);
    // The toys a and b cost 10 coins each. The 5 diamonds of "dear" are left out.
    EXPECT_EQ(sold.PriceAll.Amount, 20); // counts only the prices in the currency of the first toy
    // Only a counts here: b is locked, and "dear" has another currency.
    EXPECT_EQ(sold.PriceSold.Amount, 10);

    b->SellAnswer = SellResults::Success;
    toys.Add(a);
    diary.Take();
    static_cast<void>(toys.SellAll(sell));
    // When nothing stays behind, the owner gets one entry for the clearing instead of single
    // removals. The order is "ba" because b stayed in the list and a was added after it.
    EXPECT_EQ(diary.Take(), "changed cleared:ba ");
}

TEST_F(ItemLists, HandCallsOnToEveryItemWhateverTheOthersDo) {
    tests::RecordingLog log;
    std::string called;
    for (const auto& toy : {a, b, c}) {
        toys.Add(toy);
        toy->OnCall = [&called, name = toy->Name] { called += name; };
    }
    // Replaces the hook from the loop. Removing the current item shifts the ones behind it, so a
    // plain walk by index would skip b.
    a->OnCall = [&] {
        called += "a";
        toys.Remove(a.get()); // b must still be called
    };
    // The exception must neither keep c from being called nor reach the caller of StopPlayingGame.
    b->OnCall = [&] {
        called += "b";
        throw std::runtime_error("broken toy");
    };
    toys.StopPlayingGame();
    EXPECT_EQ(called, "abc");
    // The exception that was held back has to appear in the log, exactly once.
    EXPECT_EQ(log.Count("broken toy"), 1);
    // PlayGame passes exceptions on, as the host has to know that the game can't start.
    EXPECT_THROW(toys.PlayGame(), std::runtime_error);
}

} // namespace
} // namespace kt7
