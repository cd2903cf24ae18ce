#include "core/observables/ObservableObjectBase.h"

#include "core/binding/IDataBindingManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"

namespace kt7 {

ObservableObjectBaseContext::ObservableObjectBaseContext(const IInjectionManager& injectionManager)
    : dataBindingManager_(injectionManager.Get<IDataBindingManager>()),
      threadingManager_(injectionManager.Get<IThreadingManager>()) {}

ObservableObjectBase::~ObservableObjectBase() {
    if (helper_ && helper_->DataBinding) context_.DataBindingManager()->Release(helper_);
}

void ObservableObjectBase::ExecuteNextFrame(Action<> code) const {
    context_.ThreadingManager()->ExecuteOnMainThreadLater(Fn([life = life_.Watch(), code = std::move(code)] {
                                                              if (life.Alive()) code();
                                                          }),
                                                          0);
}

std::string ObservableObjectBase::BindingKey() const {
    return std::string(kind_.name) + ":" + std::to_string(instanceId_);
}

IDataBinding<>& ObservableObjectBase::Register(std::type_index type, std::shared_ptr<IDataBinding<>> binding) {
    IDataBindingManager& manager = *context_.DataBindingManager();
    helper_ = manager.Find(BindingKey());
    while (helper_ && helper_->Type != type) { // another type of the same name: take another number
        instanceId_ = kind_.next++;
        helper_ = manager.Find(BindingKey());
    }
    if (!helper_) helper_ = manager.Add(BindingKey(), type, std::move(binding));
    return *helper_->DataBinding;
}

void ObservableObjectBase::ReleaseUnused(IDataBindingManager& manager, const std::shared_ptr<BindingHelper>& helper) {
    manager.ReleaseUnused(helper);
}

const DataBindingContext& ObservableObjectBase::BindingContext() const {
    if (IDataBindingManager* manager = context_.DataBindingManager()) return manager->Context();
    throw InvalidOperationException("an observable was made before the data-binding manager");
}

} // namespace kt7
