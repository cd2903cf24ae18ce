#pragma once

#include "core/managers/IInjectionManager.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace kt7 {

class IUIContext;

// Makes and registers all managers. The order of the table is behaviour: a manager finds at once only what stands above
// it. Places without a maker stay empty, and what isn't registered reads as none.
class StartUp {
public:
    // With everything that needs no scene, and stand-ins for the managers to come. The context is that of the UI.
    explicit StartUp(IUIContext& uiContext);
    const IUIContext& UIContext() const { return uiContext_; }

    // Puts a manager in its place. Throws for a type that has none.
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
    // One that belongs to somebody else, such as a scene component.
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
