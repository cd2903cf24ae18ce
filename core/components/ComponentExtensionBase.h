#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBaseNoInjection.h"
#include "core/engine/IEngineManager.h"
#include "core/ui/IUIContext.h"
#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"

#include <string_view>
#include <vector>

namespace kt7 {

// What UI components have besides: the context through which they reach the managers, taken from the root canvas
// above them.
class ComponentExtensionBaseAbstract : public ComponentExtensionBaseAbstractNoInjection {
public:
    ~ComponentExtensionBaseAbstract() override;

    void OnCreated() final;

    void SetUIContext(IUIContext* uiContext) { uiContext_ = uiContext; }

protected:
    // None while there is no root canvas above, or none with a context.
    IUIContext* UIContext();
    virtual void ProvideUIContext();

    // A subclass that overrides it calls it too, or the actions below never run.
    void StartInternal() override;
    // Nothing uses it so far. Runs the action at once when the component has started. Actions from before run in their
    // order in the frame after the start, or before a later one; those of a component that ends first are dropped.
    void ExecuteNowOrAfterStarted(Action<> action);

    // For whoever hears that the program pauses or goes on: nothing calls it by itself.
    void MyOnApplicationPause(bool pauseStatus) { OnApplicationPauseInternal(pauseStatus); }
    virtual void OnApplicationPauseInternal(bool pauseStatus) = 0;

private:
    void RunActionsOnStart();

    IUIContext* uiContext_ = nullptr;
    std::vector<Action<>> actionsOnStart_;
};

// The base of views, widgets, windows and other parts of the UI: a subclass overrides the hooks that it needs.
class ComponentExtensionBase : public ComponentExtensionBaseAbstract {
protected:
    void AwakeInternal() override {}
    void EnableInternal(bool started) override {}
    void DisableInternal() override {}
    void DestroyInternal() override {}
    void OnApplicationPauseInternal(bool) override {}

    // Fills an empty field with the component of the object of that name, this one or one below. Answers whether it
    // had to look, successfully or not.
    template <class T>
    bool GetInChildrenIfNeeded(platform::Ref<T>& field, std::string_view name) {
        if (field) return false;
        field = UIContext()->EngineUIManager()->template GetComponentInChildrenWithName<T>(Owner(), name);
        return true;
    }
};

} // namespace kt7
