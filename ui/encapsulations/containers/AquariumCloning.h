#pragma once

#include "core/callbacks/Action.h"

#include <memory>

namespace kt7 {

class Aquarium;
class IUIContext;

// Buys a copy of an aquarium, without its creatures and its filter.
class AquariumCloning {
public:
    using Callback = Action<std::shared_ptr<Aquarium>>;

    explicit AquariumCloning(std::shared_ptr<Aquarium> source);
    ~AquariumCloning();

    bool CanClone() const;
    void ShowUI(const IUIContext& ui, const Callback& onCloned) const; // asks the player, or tells him what is missing

private:
    const std::shared_ptr<Aquarium> source_;
};

} // namespace kt7
