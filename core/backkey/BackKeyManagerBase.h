#pragma once

#include "core/backkey/IBackKeyManager.h"
#include "core/managers/ManagerBase.h"

#include <vector>

namespace kt7 {

// The chain of handlers, whatever brings the key. Who registers takes itself out before its end.
class BackKeyManagerBase : public ManagerBase<IBackKeyManager> {
public:
    // The initial handler is asked last.
    explicit BackKeyManagerBase(IBackKeyCallbacks* initialHandler);
    ~BackKeyManagerBase() override;

    void SimulateBackPressed() override;
    void Register(IBackKeyCallbacks& callback) override;
    void Deregister(IBackKeyCallbacks& callback) override;
    void BlockBackKey() override { blocked_ = true; }
    void UnblockBackKey() override { blocked_ = false; }
    std::shared_ptr<int> HeldBlocks() override { return heldBlocks_; }

protected:
    // For presses of the real key.
    void OnKeyPressed();

private:
    std::vector<IBackKeyCallbacks*> callbacks_;
    bool blocked_ = false;
    const std::shared_ptr<int> heldBlocks_ = std::make_shared<int>(0);
};

} // namespace kt7
