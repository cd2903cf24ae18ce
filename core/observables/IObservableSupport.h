#pragma once

namespace kt7 {

class ObservableObjectBaseContext;
template <class T>
class ObservableObjectHelper;

// An object that can be watched as a whole. Its observable holds a plain pointer to it, so it never keeps itself alive.
template <class TType>
class IObservableSupport {
public:
    virtual ~IObservableSupport() = default;
    // The same one at every call; the context counts at the first. See ObserveSelf.
    virtual ObservableObjectHelper<TType*>& GetObservable(const ObservableObjectBaseContext& context) = 0;
};

template <class TType>
class IObservableSupportInjectionAware {
public:
    virtual ~IObservableSupportInjectionAware() = default;
    virtual ObservableObjectHelper<TType*>& GetObservable() = 0;
};

} // namespace kt7
