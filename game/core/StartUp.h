#pragma once

#include "core/managers/IInjectionManager.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace kt7 {

class IUIContext;

// Creates and registers all managers in a fixed order, since a new manager may need those before it.
class StartUp {
public:
    // Prepares the managers that need no scene, and stand-ins for some that the UI layer replaces later.
    explicit StartUp(IUIContext& uiContext);
    const IUIContext& UIContext() const { return uiContext_; }

    // Sets the manager for a type, in place of an earlier one. Throws if the type isn't in the constructor's list.
    template <class T>
    void Use(std::function<std::shared_ptr<T>()> make) {
        MakerOf(KeyOf<T>()) = [make = std::move(make)](IInjectionManager& injectionManager) {
            injectionManager.Register<T>(make());
        };
    }
    template <class T>
    void Use(std::shared_ptr<T> manager) {
        Use<T>([manager = std::move(manager)] { return manager; });
    }
    // Sets the manager for a type, but doesn't own it: the manager may be a component of a scene.
    template <class T>
    void UseUnowned(T& manager) {
        Use<T>(std::shared_ptr<T>(std::shared_ptr<void>(), &manager));
    }

    void RegisterAll(IInjectionManager& injectionManager) const;

private:
    using Key = const void*;
    using Maker = std::function<void(IInjectionManager&)>;
    struct Place {
        Key Type;
        Maker Make;
    };

    template <class T>
    static Key KeyOf() {
        static char key;
        return &key;
    }
    template <class... T>
    void AddPlaces() {
        (places_.push_back({KeyOf<T>(), {}}), ...);
    }
    Maker& MakerOf(Key type);

    const IUIContext& uiContext_;
    std::vector<Place> places_;
};

} // namespace kt7
