#pragma once

#include "core/backkey/BackKeyManagerBase.h"

namespace platform {
class InputAction;
class InputActionAsset;
} // namespace platform

namespace kt7 {

class IBackKeyManagerSettings : public IManagerSettings {
public:
    // That of the back key; none: the key is never heard.
    virtual platform::InputAction* BackAction() const = 0;
};

class BackKeyManagerSettings final : public ManagerSettingsBase<IBackKeyManagerSettings> {
public:
    // Switches the action "Back" of the map "Own" on; throws when there is none.
    explicit BackKeyManagerSettings(platform::InputActionAsset& inputActions);
    platform::InputAction* BackAction() const override { return backAction_; }

private:
    platform::InputAction* backAction_;
};

// Hears the key from its registration on.
class BackKeyManager final : public BackKeyManagerBase {
public:
    using BackKeyManagerBase::BackKeyManagerBase;
    ~BackKeyManager() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;
};

} // namespace kt7
