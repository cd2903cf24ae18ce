#pragma once

#include "core/binding/IDataBindingManager.h"
#include "core/collections/Dictionary.h"
#include "core/managers/ManagerBase.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

// Holds the bindings of observables that have listeners. Must be registered right after the threading manager, as the
// managers that follow may have observables.
class DataBindingManager final : public ManagerBase<IDataBindingManager> {
public:
    DataBindingManager();
    ~DataBindingManager() override;

    const DataBindingContext& Context() override;
    std::shared_ptr<BindingHelper> Find(const std::string& bindingName) const override;
    std::shared_ptr<BindingHelper> Add(std::string bindingName, std::type_index type,
                                       std::shared_ptr<IDataBinding<>> binding) override;
    void Release(std::shared_ptr<BindingHelper> helper) override;

private:
    std::optional<DataBindingContext> context_;
    Dictionary<std::string, std::shared_ptr<BindingHelper>> mapping_;
};

} // namespace kt7
