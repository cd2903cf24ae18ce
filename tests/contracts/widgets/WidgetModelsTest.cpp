/*
 * Drives the models behind toggles, sliders, lists, selectors, operations and the virtual stick
 * without any visible widget. Most tests change a model, then compare what it returned with what
 * its listeners were told. The models get their observable context from the fixture's managers,
 * whose Frame lets time pass for the stick.
 */
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "contracts/widgets/VirtualStick.h"
#include "support/contracts/StandInUIContext.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

using namespace kt7;

namespace {

class WidgetModels : public testing::Test {
protected:
    tests::CoreManagers managers;
    // Must stay below `managers`, from which it is made: members are initialized in the order of
    // their declaration.
    const ObservableObjectBaseContext context = managers.ObservableContext();
};

TEST_F(WidgetModels, AToggleOverAnObservableRefusesWhatTheOperationRefuses) {
    WritableObservableObject<int> level(0, context);
    bool allowed = false;
    // The toggle has no state of its own here: it is on while `level` is above 3. Switching it on
    // writes 5 and switching it off writes 0, if the operation is allowed.
    ToggleEncapsulationV2CallbacksAdvanced<int> toggle(
        context, OperationWithMethodAndPermission<bool>(Fn([&](bool on) { level.Set(on ? 5 : 0); }), Fn([&](bool) {
                                                            return allowed;
                                                        })),
        &level, Fn([](int value) { return value > 3; }), Fn([&] { return allowed; }));
    std::vector<bool> told;
    toggle.Listen(Fn([&](bool on) { told.push_back(on); }), false);

    EXPECT_FALSE(toggle.SetAndReturnIfSet(true));
    EXPECT_FALSE(toggle.Get());
    EXPECT_FALSE(toggle.IsInteractable().Get());
    allowed = true;
    // `allowed` is a plain variable that can't announce its change, so the toggle has to be told
    // to ask again.
    toggle.ResetInteractable();
    EXPECT_TRUE(toggle.IsInteractable().Get());
    EXPECT_TRUE(toggle.SetAndReturnIfSet(true));
    EXPECT_TRUE(toggle.Get());
    // 1 is not above 3, so the toggle goes off and tells its listener, although nobody operated
    // it.
    level.Set(1);
    EXPECT_EQ(told, (std::vector<bool>{true, false}));
}

TEST_F(WidgetModels, ASliderAnswersWhetherItsSetterKeptTheValue) {
    float size = 2;
    // The slider offers 0 to 20, but the setter keeps at most 10. This gap makes it possible to
    // set values that are not kept.
    SliderEncapsulationV2CallbacksImplFloat slider(Fn([&] { return size; }),
                                                   Fn([&](float value) { size = std::clamp(value, 0.0f, 10.0f); }),
                                                   {0, 20}, true, context);
    std::vector<float> told;
    slider.Listen(Fn([&](float value) { told.push_back(value); }), false);

    EXPECT_TRUE(slider.SetAndReturnIfSet(7));
    // 15 ends as 10. The answer is false because the value differs from the wish, but the listener
    // still hears of the 10.
    EXPECT_FALSE(slider.SetAndReturnIfSet(15));
    EXPECT_EQ(slider.Get(), 10);
    // 12 ends as 10 again, so nothing changes and the listener isn't told a third time.
    EXPECT_FALSE(slider.SetAndReturnIfSet(12));
    EXPECT_EQ(told, (std::vector<float>{7, 10}));
}

TEST_F(WidgetModels, AListTakesOnlySupportedEntries) {
    const ValueListEntryV2 one({}, 1), two({}, 2), three({}, 3);
    // `two` is in the list but not among the supported entries, so it can be chosen neither as an
    // entry nor by its value.
    ValueListEncapsulationV2CallbacksBounded list(true, {one, two, three}, {one, three}, one, context);
    EXPECT_FALSE(list.SetAndReturnIfSet(two));
    EXPECT_FALSE(list.SetExternallyAndReturnIfSet(2));
    EXPECT_TRUE(list.Get().IsSameObject(one));
    EXPECT_TRUE(list.SetExternallyAndReturnIfSet(3));
    EXPECT_EQ(list.Get().GetObject<int>(), 3);
}

TEST_F(WidgetModels, SelectorsStepToTheEndsOfTheirValues) {
    struct UpTo3 final : SelectorV2SelectorHelperImplIHelper<int> {
        std::shared_ptr<const IString> GetText(const IUIContext&, const int& value) override {
            return AsDirectString(std::to_string(value));
        }
        int GetNext(const int& value) override { return value + 1; }
        int GetPrevious(const int& value) override { return value - 1; }
        bool HasNext(const int& value) override { return value < 3; }
        bool HasPrevious(const int& value) override { return value > 1; }
        int32_t TotalCount() override { return 3; }
    };
    const auto values = std::make_shared<UpTo3>();
    // Both selectors start at 2 of 1 to 3, one computing its neighbours and the other looking them
    // up, so the same steps must give the same results.
    SelectorV2SelectorHelperImpl<int> counted(2, values);
    SelectorV2SelectorHelperBasedOnAllEntries listed({{{}, 1}, {{}, 2}, {{}, 3}});
    listed.SetCurrentEntry({{}, 2}, {});
    for (SelectorV2ISelectorHelper* const selector :
         {static_cast<SelectorV2ISelectorHelper*>(&counted), static_cast<SelectorV2ISelectorHelper*>(&listed)}) {
        std::vector<int> released;
        const auto release = Fn([&](const ValueListEntryV2& entry) { released.push_back(entry.GetObject<int>()); });
        // The step from 2 to 3 releases 2, the refused step beyond 3 releases nothing, and the
        // step back releases 3.
        EXPECT_TRUE(selector->SetNextEntry(release));
        EXPECT_FALSE(selector->SetNextEntry(release));
        EXPECT_EQ(selector->CurrentEntry().GetObject<int>(), 3);
        EXPECT_TRUE(selector->SetPreviousEntry(release));
        EXPECT_EQ(released, (std::vector<int>{2, 3}));
    }

    // Without a current value there is nothing to step from.
    SelectorV2SelectorHelperImpl<int> empty(std::nullopt, values);
    EXPECT_FALSE(empty.SetNextEntry({}));
    EXPECT_EQ(empty.CurrentEntry().GetText(tests::StandInUIContext())->Value(), "");
}

TEST_F(WidgetModels, AnOperationFollowsItsPermission) {
    int coins = 2;
    const auto buy =
        std::make_shared<OperationWithMethodAndPermission<>>(Fn([&] { --coins; }), Fn([&] { return coins > 0; }));
    const auto can = buy->GetObservableCan(context);
    std::vector<bool> told;
    can->Listen(Fn([&](bool now) { told.push_back(now); }), true);
    // Two calls use up the coins; the other two are refused, or the count would end at -2.
    for (int i = 0; i < 4; ++i) buy->Operation();
    EXPECT_EQ(coins, 0);
    coins = 1;
    // The coin was added outside the operation, which therefore has to check its permission again.
    buy->Recalculate();
    // The first true comes at once on listening, the false when the coins run out, and the last
    // true from Recalculate.
    EXPECT_EQ(told, (std::vector<bool>{true, false, true}));
}

TEST_F(WidgetModels, AStickGlidesAfterTheFingerAndBackToZero) {
    VirtualStick stick(VirtualStickTypes::HabitatMove, true, false);
    // The stick follows the finger gradually, so it takes several frames to come near 1.
    for (int i = 0; i < 30; ++i) {
        stick.MoveTo({1, 1});
        managers.Frame();
    }
    EXPECT_GT(stick.Up(), 0.9f);
    EXPECT_EQ(stick.Right(), 0); // this stick can't move sideways
    EXPECT_EQ(stick.NormalizedDirection(), platform::Vector2(0, 1));
    // Without a further MoveTo the stick starts back to zero. After 0.15 it must still be on its
    // way, and after another 0.3 it must have arrived.
    managers.Frame(0.15);
    const float onTheWay = stick.Up();
    EXPECT_GT(onTheWay, 0);
    EXPECT_LT(onTheWay, 1);
    managers.Frame(0.3);
    EXPECT_EQ(stick.Direction(), platform::Vector2());
    EXPECT_FALSE(stick.IsInUse());
}

} // namespace
