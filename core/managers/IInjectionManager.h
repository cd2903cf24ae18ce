#pragma once

#include <memory>
#include <type_traits>

namespace kt7 {

class IInjectable;

// The one place where managers and their settings are found, each by the type written at the call:
// what was registered as IEventManager is found under IEventManager alone.
class IInjectionManager {
public:
    virtual ~IInjectionManager();

    template <class T>
    bool Has() const {
        return Find(KeyOf<T>()) != nullptr;
    }

    // Null when nothing was registered under T. T may be a mere forward declaration.
    template <class T>
    T* Get() const {
        return static_cast<T*>(Find(KeyOf<T>()));
    }

    // Keeps the object, lets it wire itself at once, and returns what stood under T before.
    template <class T>
    std::shared_ptr<T> Register(std::shared_ptr<T> object) {
        IInjectable* injectable = object.get();
        return std::static_pointer_cast<T>(Store(KeyOf<T>(), std::move(object), injectable));
    }

    // The same for an object that belongs to somebody else, such as a scene component.
    template <class T>
    std::shared_ptr<T> RegisterUnowned(T& object) {
        return Register<T>(std::shared_ptr<T>(std::shared_ptr<void>(), &object));
    }

protected:
    using Key = const void*;

    template <class T>
    static Key KeyOf() {
        static char key;
        return &key;
    }

    virtual void* Find(Key key) const = 0;
    virtual std::shared_ptr<void> Store(Key key, std::shared_ptr<void> object, IInjectable* injectable) = 0;
};

} // namespace kt7
