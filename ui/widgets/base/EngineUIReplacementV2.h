#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/maths/Vector.h"
#include "platform/scene/SceneObject.h"

namespace kt7 {

// A place in a view that turns into the control of its style: when it first wakes, or when it is first asked for it.
// From then on it hands on what it is configured with. Its own component is off by then.
class EngineUIReplacementV2Base : public ComponentExtensionBase {
public:
    ~EngineUIReplacementV2Base() override;

    // The owner's switch. A control without callbacks hides itself besides: it shows when both are on.
    void SetEnabled(bool enabled);
    void SetContainingSceneObjectActiveNonManually(bool nonManualActive);

    bool HasInstance() const { return static_cast<bool>(instance_); }
    void ProvideInstanceIfNeeded();

    platform::Vector2 ChildPivot() const { return childPivot_; }

    static void Describe(platform::Fields<EngineUIReplacementV2Base>& fields);

protected:
    // The tree that the present style stands for.
    virtual platform::SceneObject* TemplateObject() = 0;
    // Applies the overwrites to the instance.
    virtual void Style() = 0;
    // Shows the last callbacks in the instance.
    virtual void Configure() = 0;
    virtual void OnInflated() {}

    void AwakeInternal() override { ProvideInstanceIfNeeded(); }
    // Configures now, or as soon as there is an instance.
    void ConfigureSafely();
    // Puts another instance in place of the present one, if there is one.
    void ReplaceInstance();

    platform::SceneObject* InstanceObject() const { return instance_; }

private:
    void SetContainingSceneObjectActive();

    platform::Ref<platform::SceneObject> instance_;
    platform::Vector2 childPivot_{0.5f, 0.5f};
    bool configurationWaits_ = false;
    bool enabledManually_ = true, enabledNonManually_ = true;
};

// T: the component at the root of the templates.
template <class T>
class EngineUIReplacementV2 : public EngineUIReplacementV2Base {
public:
    // None before it was made.
    T* Instance() const { return InstanceObject() ? InstanceObject()->template Get<T>() : nullptr; }
    // Makes it if needed. None when the style has no template. A change of style ends it, so nobody keeps it.
    T* GetInstanceThinkTwiceBeforeUsing() {
        ProvideInstanceIfNeeded();
        return Instance();
    }
};

} // namespace kt7
