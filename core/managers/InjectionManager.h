#pragma once

#include "core/managers/IInjectionManager.h"

#include <unordered_map>
#include <vector>

namespace kt7 {

// Filled once at start-up on the main thread, in an order that is behaviour: a manager finds only
// what was registered before it. Afterwards any thread may look things up.
class InjectionManager final : public IInjectionManager {
public:
    InjectionManager();
    ~InjectionManager() override;

    // Stops the workers, then lets go of everything: last registered first, but logging, data bindings
    // and threading at the very end, because what is going may still use them.
    void ShutDown();

protected:
    void* Find(Key key) const override;
    std::shared_ptr<void> Store(Key key, std::shared_ptr<void> object, IInjectable* injectable) override;

private:
    void Release(Key key);

    std::unordered_map<Key, std::shared_ptr<void>> registeredObjects_;
    std::vector<Key> order_;
};

} // namespace kt7
