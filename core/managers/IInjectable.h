#pragma once

namespace kt7 {

class IInjectionManager;

// Whoever can tell the locator that it belongs to.
class IInjectionAware {
public:
    virtual ~IInjectionAware() = default;

    // Null before the registration.
    virtual IInjectionManager* InjectionManager() const = 0;
};

// What every object registered with the locator implements.
class IInjectable : public IInjectionAware {
public:
    // For the locator alone, which calls it inside the registration.
    virtual void SetInjectionManagerCalledOnceOnly(IInjectionManager* injectionManager) = 0;
};

class IManager : public IInjectable {};
class IManagerSettings : public IInjectable {};

} // namespace kt7
