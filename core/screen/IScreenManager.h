#pragma once

#include "core/managers/IInjectable.h"

namespace platform {
struct Vector2;
}

namespace kt7 {

template <class T>
class IObservableObject;

// What the UI has to know of the screen.
class IScreenProperties {
public:
    virtual ~IScreenProperties() = default;

    // From canvas units to pixels, per axis.
    virtual platform::Vector2 ScreenScale() const = 0;
};

class IScreenManager : public IManager {
public:
    virtual IObservableObject<const IScreenProperties*>& ScreenProperties() = 0;
};

} // namespace kt7
