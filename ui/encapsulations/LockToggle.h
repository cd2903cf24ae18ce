#pragma once

#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"

#include <memory>

namespace kt7 {

class Creature;
class Decoration;
class GameBase;
class IConnectionToGfxIUI;
class ILockable;

// A toggle that locks and unlocks an item. It also follows changes of the lock that are made elsewhere.
class LockToggle final : public ToggleEncapsulationV2CallbacksSimpleBase, public CallbackTarget {
public:
    explicit LockToggle(std::shared_ptr<Creature> creature);
    explicit LockToggle(std::shared_ptr<Decoration> decoration);
    ~LockToggle() override;

    bool Get() override;
    bool SetAndReturnIfSet(bool value) override;

private:
    using Report = Action<IConnectionToGfxIUI&, bool>;

    LockToggle(GameBase& game, std::shared_ptr<ILockable> item, Report report);
    void OnLockStateChanged();

    GameBase& game_;
    std::shared_ptr<ILockable> item_;
    Report report_;
};

} // namespace kt7
