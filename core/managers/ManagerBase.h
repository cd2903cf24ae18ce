#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/managers/IInjectable.h"

namespace kt7 {

// The base of every manager; it derives from the interface that the manager implements:
//     class EventManager : public ManagerBase<IEventManager>
template <class TInterface = IManager>
class ManagerBase : public TInterface, public CallbackTarget {
public:
    IInjectionManager* InjectionManager() const override { return injectionManager_; }

    void SetInjectionManagerCalledOnceOnly(IInjectionManager* injectionManager) override {
        injectionManager_ = injectionManager;
        InjectionManagerSetCalledOnceOnly();
    }

protected:
    // Here a manager looks up what was registered before it and adds its handlers.
    // What comes later it looks up at first use.
    virtual void InjectionManagerSetCalledOnceOnly() {}

private:
    IInjectionManager* injectionManager_ = nullptr;
};

// The base of the values that the start-up sets for one manager.
template <class TInterface = IManagerSettings>
class ManagerSettingsBase : public TInterface {
public:
    IInjectionManager* InjectionManager() const override { return injectionManager_; }
    void SetInjectionManagerCalledOnceOnly(IInjectionManager* injectionManager) override {
        injectionManager_ = injectionManager;
    }

private:
    IInjectionManager* injectionManager_ = nullptr;
};

} // namespace kt7
