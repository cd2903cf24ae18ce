/*
 * Turns live values of creatures and containers, or a fixed number, into the icon, text, fraction
 * and warning that a progress indicator reads. The factory functions at the end build a subclass
 * of Base and, where it refers to a creature or container, wrap it in WhileAlive, which cuts off
 * calls once one of them is gone. Values are pulled: a getter reads the creature at the moment of
 * the call, and the throttles set up by the first Listen merely tell listeners to read again.
 * GetShowType picks the value that the combined specification WhatMattersMost shows.
 */
#include "ui/widgets/displays/ProgressSpecifications.h"

#include "contracts/creatures/BreedStates.h"
#include "contracts/creatures/CreatureTraits.h"
#include "contracts/creatures/HappinessStates.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/items/Selectables.h"
#include "contracts/texts/ILidManager.h"
#include "core/base/Shared.h"
#include "core/observables/ObservableObjectDelayer.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/IContainerWithCreatures.h"

#include <algorithm>
#include <vector>

namespace kt7::ProgressSpecifications {
namespace {

using Versions = ProgressIndicatorV2Versions;
using ZeroOptions = ILidManagerZeroOptions;
using ShowTypes = SpecificationMaturityStatedAndBreedableAndHappinessableShowTypes;

// The comparison with WarningFrom is strict: 0.19 warns, 0.2 does not.
constexpr float NotifyAllSeconds = 1, WarningFrom = 0.2f;

// Base of specifications. Notifies its listeners at most once a second for each observed value.
class Base : public ProgressIndicatorV2ISpecification {
public:
    // The context is kept by reference and WhileAlive does not watch it, so it must outlive the
    // specification.
    explicit Base(const IUIContext& context) : context_(context) {}

    void Listen(const Action<>& onChange, bool invokeNow) override {
        // Throttles are made here and not in the constructor, where a virtual call would not reach
        // the subclass's MakeThrottles. They stay after Unlisten and serve later listeners. A
        // subclass that watches nothing leaves the list empty.
        if (throttles_.empty()) MakeThrottles();
        // Passing false and calling onChange once below gives a single immediate call, however
        // many throttles there are; Breeding, with two, would otherwise cause two.
        for (const auto& throttle : throttles_) throttle->Listen(onChange, false);
        if (invokeNow) onChange();
    }
    void Unlisten(const Action<>& onChange) override {
        for (const auto& throttle : throttles_) throttle->Unlisten(onChange);
    }
    bool IsEnabled() override { return true; }
    bool IsWarning() override { return false; }

protected:
    virtual void MakeThrottles() {}
    template <class T>
    void Watch(IObservableObject<T>& value) {
        // Each watched value gets its own throttle, so the limit does not hold for the
        // specification as a whole: with five watched values, a listener may be called five times
        // in one second.
        throttles_.push_back(std::make_shared<ObservableObjectDelayer<T>>(context_, value, NotifyAllSeconds));
    }

    std::string Phrase(std::string_view lid) const { return context_.LidManager()->GetLocalizedString(lid)->Value(); }
    std::string Time(float seconds, ZeroOptions zero) const {
        return context_.LidManager()->GetAllComponentsFromSeconds(seconds, ILidManagerTimeUnitOptions::Short, zero);
    }
    std::string Percent(float value) const {
        return context_.LidManager()->GetDoubleFrom0To1AsPercentString(value, 0,
                                                                       ILidManagerPercentageOptions::Unspaced);
    }
    // Shared by Food and WhatMattersMost, so that both word hunger alike. The creature decides
    // whether that is a percentage or a time.
    std::string FoodText(IFeedable& creature) const {
        return creature.UsePercentageForFeedingInUI()
                   ? Percent(creature.AmountFedBetween0And1Derived().Get())
                   : Time(creature.HungerInSecondsDerivedFromAmountFed(), ZeroOptions::ReplaceByNow);
    }
    std::string NotApplicable() const { return context_.LidManager()->GetNotApplicable(false)->Value(); }

    const IUIContext& context_;

private:
    std::vector<std::shared_ptr<DelayerCore>> throttles_;
};

// The size belongs to another interface of the same object. The cast is to a reference, so a
// creature without ILogicVirtuallySized raises std::bad_cast instead of yielding null.
IObservableObject<float>& SizeOf(ILogicMaturityStated& creature) {
    return dynamic_cast<ILogicVirtuallySized&>(creature).VirtualSizeBetween0And1();
}

class TimeToNextState final : public Base {
public:
    TimeToNextState(const IUIContext& context, IMaturityStated& creature, IBeautifiable* container)
        : Base(context), creature_(creature), container_(container) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Size; }
    float ValueFrom0To1() override { return SizeOf(creature_).Get(); }
    std::string GetText(Versions) override {
        // An adult gets a fixed phrase, and the time to a next state is not asked for.
        if (MaturityStateExtensions::IsAdult(creature_.MaturityState().Get())) return Phrase("creature.state.grown");
        return Time(creature_.GetSecondsToNextMaturityState(true, container_), ZeroOptions::ReplaceByEmpty);
    }

private:
    // Only the size is watched: the state and the time in the text are read again when the size
    // notifies.
    void MakeThrottles() override { Watch(SizeOf(creature_)); }

    IMaturityStated& creature_;
    IBeautifiable* container_;
};

// Only the egg state shows real progress. In any later state the fraction is fixed at 1 and the
// text is a phrase, while the icon still follows the current state's nursery suitability.
class InNursery final : public Base {
public:
    InNursery(const IUIContext& context, IMaturityStated& creature) : Base(context), creature_(creature) {}
    IconTypesV2 IconTypeV2() override {
        return NurserySuitabilityExtensions::GetIconTypeV2(
            MaturityStateExtensions::GetNurserySuitability(creature_.MaturityState().Get()));
    }
    float ValueFrom0To1() override { return IsEgg() ? SizeOf(creature_).Get() : 1; }
    std::string GetText(Versions) override {
        return IsEgg() ? Time(creature_.GetSecondsToNextMaturityState(true, nullptr), ZeroOptions::Keep)
                       : Phrase("creature.state.hatched");
    }

private:
    bool IsEgg() const { return creature_.MaturityState().Get() == MaturityStates::Egg; }
    void MakeThrottles() override { Watch(SizeOf(creature_)); }

    IMaturityStated& creature_;
};

class Happiness final : public Base {
public:
    Happiness(const IUIContext& context, IHappinessable& creature) : Base(context), creature_(creature) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Happy; }
    float ValueFrom0To1() override { return creature_.HappinessBetween0And1().Get(); }
    std::string GetText(Versions) override { return Percent(ValueFrom0To1()); }
    bool IsWarning() override { return ValueFrom0To1() < WarningFrom; }

private:
    void MakeThrottles() override { Watch(creature_.HappinessBetween0And1()); }

    IHappinessable& creature_;
};

class Food final : public Base {
public:
    Food(const IUIContext& context, IFeedable& creature, bool showWarning)
        : Base(context), creature_(creature), showWarning_(showWarning) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Eat; }
    float ValueFrom0To1() override { return creature_.AmountFedBetween0And1Derived().Get(); }
    std::string GetText(Versions) override { return FoodText(creature_); }
    // showWarning_ switches off just the warning; the fraction and the text stay the same without
    // it.
    bool IsWarning() override { return showWarning_ && ValueFrom0To1() < WarningFrom; }

private:
    void MakeThrottles() override { Watch(creature_.AmountFedBetween0AndMax()); }

    IFeedable& creature_;
    bool showWarning_;
};

// Covers two phases with one bar: the wait until a creature can breed, and before that, the growth
// of a juvenile toward its next maturity state. CanBreedAtAll selects the phase, and both
// ValueFrom0To1 and GetText must test it first to stay in step.
class Breeding final : public Base {
public:
    Breeding(const IUIContext& context, IBreedable& breedable, IMaturityStated& maturityStated,
             IHappinessable& happinessable, IContainerWithCreatures& container)
        : Base(context),
          breedable_(breedable),
          maturityStated_(maturityStated),
          happinessable_(happinessable),
          container_(container) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Heart; }
    bool IsEnabled() override { return breedable_.CanBreedPotentiallyInContainer(container_); }

    float ValueFrom0To1() override {
        if (CanBreedAtAll())
            return breedable_.CanBreedPotentially()
                       ? breedable_.CanBreedInFrom0To1DerivedFromBreedInSecondsConsideringSkills()
                       : 0;
        // Creatures that are neither able to breed nor juvenile, and juveniles in a container that
        // rules out breeding, get an empty bar.
        if (!IsJuvenile() || !IsEnabled()) return 0;
        const float whole =
            maturityStated_.GetSecondsInMaturityState(maturityStated_.MaturityState().Get(), true, Beautifiable());
        // With a state of 200 seconds and 50 left, the bar is at 1 - 50 / 200 = 0.75. A state
        // without duration counts as complete, which also avoids a division by zero.
        return whole > 0 ? 1 - SecondsToNextState() / whole : 1;
    }
    std::string GetText(Versions) override {
        if (CanBreedAtAll())
            return breedable_.CanBreedPotentially()
                       ? Time(breedable_.CanBreedInSecondsConsideringSkills().Get(), ZeroOptions::ReplaceByNow)
                       : std::string();
        // This test comes before the next so that an unsuitable container gives no text at all,
        // rather than the "not applicable" text.
        if (!IsEnabled()) return {};
        // Unhappiness that revokes breeding replaces the juvenile's time here, but does not change
        // the fraction.
        if (!IsJuvenile() || HappinessStateExtensions::RevokeBreeding(happinessable_.HappinessState()))
            return NotApplicable();
        return Time(SecondsToNextState(), ZeroOptions::ReplaceByNow);
    }

private:
    bool CanBreedAtAll() const { return BreedStateExtensions::CanBreedAtAll(breedable_.BreedState().Get()); }
    bool IsJuvenile() const { return maturityStated_.MaturityState().Get() == MaturityStates::Juvenile; }
    // The pointer form of the cast gives null for a container that is not IBeautifiable, and the
    // maturity calls receive that null.
    IBeautifiable* Beautifiable() const { return dynamic_cast<IBeautifiable*>(&container_); }
    float SecondsToNextState() const { return maturityStated_.GetSecondsToNextMaturityState(true, Beautifiable()); }
    // Both phases need a source: the breeding time drives the first, the size drives the
    // juvenile's growth.
    void MakeThrottles() override {
        Watch(breedable_.CanBreedInSecondsConsideringSkills());
        Watch(SizeOf(maturityStated_));
    }

    IBreedable& breedable_;
    IMaturityStated& maturityStated_;
    IHappinessable& happinessable_;
    IContainerWithCreatures& container_;
};

// Holds a plain copy of the number and watches nothing, so its listeners hear only the immediate
// call that Listen makes on request.
class FishCount final : public Base {
public:
    FishCount(const IUIContext& context, float value) : Base(context), value_(value) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Gauge; }
    float ValueFrom0To1() override { return value_; }
    std::string GetText(Versions) override { return Percent(value_); }

private:
    float value_;
};

class Beauty final : public Base {
public:
    Beauty(const IUIContext& context, float value) : Base(context), value_(value) {}
    IconTypesV2 IconTypeV2() override { return IconTypesV2::Beauty; }
    float ValueFrom0To1() override { return value_; }
    std::string GetText(Versions) override { return GetBeautyValueText(context_, value_); }

private:
    float value_;
};

// Nothing is cached: each getter asks GetShowType again, so the icon, fraction and text can switch
// from one value to another between two reads without a new specification.
class WhatMattersMost final : public Base {
public:
    using Creature = IMaturityStatedAndBreedableAndHappinessableAndFeedable;

    WhatMattersMost(const IUIContext& context, Creature& creature, IBeautifiable* container)
        : Base(context), creature_(creature), container_(container) {}

    IconTypesV2 IconTypeV2() override {
        switch (GetShowType(creature_)) {
        case ShowTypes::BreedIn: return IconTypesV2::Heart;
        case ShowTypes::Size: return IconTypesV2::Size;
        case ShowTypes::Happiness: return IconTypesV2::Happy;
        default: return IconTypesV2::Eat;
        }
    }
    float ValueFrom0To1() override {
        switch (GetShowType(creature_)) {
        case ShowTypes::BreedIn: return creature_.CanBreedInFrom0To1DerivedFromBreedInSecondsConsideringSkills();
        case ShowTypes::Size: return SizeOf(creature_).Get();
        case ShowTypes::Happiness: return creature_.HappinessBetween0And1().Get();
        default: return creature_.AmountFedBetween0And1Derived().Get();
        }
    }
    std::string GetText(Versions) override {
        switch (GetShowType(creature_)) {
        case ShowTypes::BreedIn:
            return BreedStateExtensions::CanBreedAtAll(creature_.BreedState().Get())
                       ? Time(creature_.CanBreedInSecondsConsideringSkills().Get(), ZeroOptions::ReplaceByNow)
                       : NotApplicable();
        case ShowTypes::Size:
            return Time(creature_.GetSecondsToNextMaturityState(true, container_), ZeroOptions::ReplaceByEmpty);
        case ShowTypes::Happiness: return Percent(creature_.HappinessBetween0And1().Get());
        default: return FoodText(creature_);
        }
    }
    bool IsWarning() override {
        // Relies on the order of the enum, BreedIn, Size, Happiness, Feed: the comparison selects
        // the last two. A happiness of 0.1 warns, a size of 0.1 does not. Reordering the enum
        // would change which values can warn.
        return GetShowType(creature_) >= ShowTypes::Happiness && ValueFrom0To1() < WarningFrom;
    }

private:
    // Watches the sources of all four show types, not just the current one, because a change in a
    // value that is not displayed may make it the one to display.
    void MakeThrottles() override {
        Watch(SizeOf(creature_));
        Watch(creature_.CanBreedInSecondsConsideringSkills());
        Watch(creature_.BreedState());
        Watch(creature_.HappinessBetween0And1());
        Watch(creature_.AmountFedBetween0AndMax());
    }

    Creature& creature_;
    IBeautifiable* container_;
};

// Passes calls on to another specification as long as its creature and container exist.
class WhileAlive final : public ProgressIndicatorV2ISpecification {
public:
    // The wrapped bar holds plain references, so every object it refers to must be passed here as
    // well. The weak pointers do not prolong any lifetime, and their void type lets different
    // interfaces share one vector.
    template <class... T>
    explicit WhileAlive(Ptr bar, T&... shown) : bar_(std::move(bar)), shown_{Watch(&shown)...} {}

    IconTypesV2 IconTypeV2() override { return AreThere() ? bar_->IconTypeV2() : IconTypesV2::None; }
    std::string GetText(Versions version) override { return AreThere() ? bar_->GetText(version) : std::string(); }
    float ValueFrom0To1() override { return AreThere() ? bar_->ValueFrom0To1() : 0; }
    void Listen(const Action<>& onChange, bool invokeNow) override {
        if (AreThere()) bar_->Listen(onChange, invokeNow);
    }
    void Unlisten(const Action<>& onChange) override {
        if (AreThere()) bar_->Unlisten(onChange);
    }
    bool IsEnabled() override { return AreThere() && bar_->IsEnabled(); }
    bool IsWarning() override { return AreThere() && bar_->IsWarning(); }

private:
    // One expired object is enough to cut the bar off, since its getters may touch any of them.
    bool AreThere() const {
        return std::ranges::none_of(shown_, [](const auto& each) { return each.expired(); });
    }

    const Ptr bar_;
    const std::vector<std::weak_ptr<const void>> shown_;
};

// The container may be null. It is then left out of the watched objects, as dereferencing it would
// be invalid, but the bar still receives the null pointer. TBar's constructor must take context,
// creature and container in this order.
template <class TBar, class TCreature>
Ptr In(IBeautifiable* container, const IUIContext& context, TCreature& creature) {
    const auto bar = std::make_shared<TBar>(context, creature, container);
    return container ? std::make_shared<WhileAlive>(bar, creature, *container)
                     : std::make_shared<WhileAlive>(bar, creature);
}

} // namespace

Ptr MaturityStatedTimeToNextState(const IUIContext& uiContext, IMaturityStated& creature, IBeautifiable* container) {
    return In<TimeToNextState>(container, uiContext, creature);
}
Ptr MaturityStatedNursery(const IUIContext& uiContext, IMaturityStated& creature) {
    return std::make_shared<WhileAlive>(std::make_shared<InNursery>(uiContext, creature), creature);
}
Ptr Happinessable(const IUIContext& uiContext, IHappinessable& creature) {
    return std::make_shared<WhileAlive>(std::make_shared<Happiness>(uiContext, creature), creature);
}
Ptr Feedable(const IUIContext& uiContext, IFeedable& creature, bool showWarning) {
    return std::make_shared<WhileAlive>(std::make_shared<Food>(uiContext, creature, showWarning), creature);
}
Ptr Breedable(const IUIContext& uiContext, IBreedable& breedable, IMaturityStated& maturityStated,
              IHappinessable& happinessable, IContainerWithCreatures& container) {
    // All four references that Breeding keeps are repeated for WhileAlive. A reference added to
    // Breeding has to be added here too.
    return std::make_shared<WhileAlive>(
        std::make_shared<Breeding>(uiContext, breedable, maturityStated, happinessable, container), breedable,
        maturityStated, happinessable, container);
}
Ptr FishCountInPercentManualUpdateNeeded(const IUIContext& uiContext, float valueFrom0To1) {
    // No WhileAlive is needed, because the specification refers to no creature or container.
    return std::make_shared<FishCount>(uiContext, valueFrom0To1);
}
Ptr BeautyValueManualUpdateNeeded(const IUIContext& uiContext, float beautyValueFrom0To1) {
    return std::make_shared<Beauty>(uiContext, beautyValueFrom0To1);
}
// Beauty uses this function too, so text shown without a bar matches the text on one.
std::string GetBeautyValueText(const IUIContext& uiContext, float beautyValueFrom0To1) {
    return uiContext.LidManager()->GetBeautyValueAsMultiplier(beautyValueFrom0To1, 1)->Value();
}
Ptr MaturityStatedAndBreedableAndHappinessable(const IUIContext& uiContext,
                                               IMaturityStatedAndBreedableAndHappinessableAndFeedable& creature,
                                               IBeautifiable* container) {
    return In<WhatMattersMost>(container, uiContext, creature);
}

ShowTypes GetShowType(IMaturityStatedAndBreedableAndHappinessableAndFeedable& creature) {
    // The order of the tests is the priority: a creature that is both hungry and unhappy yields
    // Feed, and Happiness only once it is no longer considered hungry. With neither problem, a
    // maturity state that can breed yields BreedIn, any other Size.
    if (creature.ConsideredAsHungry()) return ShowTypes::Feed;
    if (HappinessStateExtensions::ConsiderAsUnhappyInUI(creature.HappinessState())) return ShowTypes::Happiness;
    return MaturityStateExtensions::CanBreed(creature.MaturityState().Get()) ? ShowTypes::BreedIn : ShowTypes::Size;
}

} // namespace kt7::ProgressSpecifications
