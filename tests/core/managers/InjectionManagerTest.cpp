/*
 * Checks how the container finds, replaces and ends its managers. Each Part writes to one shared
 * string when it is registered and when it is destroyed, so comparing that string shows the order
 * of both.
 */
#include "core/managers/InjectionManager.h"
#include "core/managers/ManagerBase.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

struct IFilter : IManager {};
struct IPump : IManager {};

// Destructors write here as well, so each test clears it first, as parts from an earlier test may
// have added to it.
std::string events;

template <class TInterface>
struct Part : ManagerBase<TInterface> {
    explicit Part(std::string name) : name(std::move(name)) {}
    ~Part() override { events += "-" + name; }
    void InjectionManagerSetCalledOnceOnly() override {
        events += "+" + name + (this->InjectionManager()->template Has<IPump>() ? "(pump)" : "");
    }
    std::string name;
};

TEST(InjectionManager, FindsByTheTypeOfTheRegistration) {
    events.clear();
    InjectionManager injection;
    EXPECT_FALSE(injection.Has<IFilter>());
    const auto first = std::make_shared<Part<IFilter>>("a"), second = std::make_shared<Part<IFilter>>("b");
    EXPECT_EQ(injection.Register<IFilter>(first), nullptr);
    EXPECT_EQ(injection.Get<IFilter>(), first.get());
    // Lookup goes by the type named at registration, so the concrete class of the same object
    // isn't found.
    EXPECT_EQ(injection.Get<Part<IFilter>>(), nullptr);
    EXPECT_EQ(injection.Register<IFilter>(second), first);
    EXPECT_EQ(injection.Get<IFilter>(), second.get());
    // Replacing a doesn't write "-a", because the local pointer still holds it.
    EXPECT_EQ(events, "+a+b");
}

TEST(InjectionManager, EndsInReverseOrder) {
    events.clear();
    {
        InjectionManager injection;
        Part<IManager> outside("outside");
        injection.Register<IPump>(std::make_shared<Part<IPump>>("pump"));
        injection.Register<IFilter>(std::make_shared<Part<IFilter>>("filter"));
        injection.RegisterUnowned<IManager>(outside);
        injection.ShutDown();
        // A manager can already be found inside its own callback, hence "+pump(pump)". The filter
        // ends before the pump it may depend on, and the unowned part isn't destroyed by ShutDown.
        EXPECT_EQ(events, "+pump(pump)+filter(pump)+outside(pump)-filter-pump");
        EXPECT_FALSE(injection.Has<IPump>());
    }
}

} // namespace
} // namespace kt7
