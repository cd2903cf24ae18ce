#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/maths/Vector.h"
#include "platform/scene/SceneObject.h"

namespace kt7 {

// A placeholder in a template, which creates a control in one of the styles and configures it. That happens when the
// placeholder awakes, or earlier if code asks for the control.
class EngineUIReplacementV2Base : public ComponentExtensionBase {
public:
    ~EngineUIReplacementV2Base() override;

    // Each of these functions can hide the control: it is visible only while both permit it. SetEnabled is for the
    // control's owner. SetContainingSceneObjectActiveNonManually is for Reconfigure, which hides a control that gets no
    // callbacks, and an image that gets no picture.
    void SetEnabled(bool enabled);
    void SetContainingSceneObjectActiveNonManually(bool nonManualActive);

    bool HasInstance() const { return static_cast<bool>(instance_); }
    void ProvideInstanceIfNeeded();

    platform::Vector2 ChildPivot() const { return childPivot_; }

    static void Describe(platform::Fields<EngineUIReplacementV2Base>& fields);

protected:
    // Returns the template of the control in the current style, or null.
    virtual platform::SceneObject* TemplateObject() = 0;
    // Applies the placeholder's Overwrites to the control.
    virtual void Style() = 0;
    // Passes the last callbacks on to the control.
    virtual void Configure() = 0;

    virtual void OnInflated() {}

    void AwakeInternal() override { ProvideInstanceIfNeeded(); }
    // Calls Configure now, or as soon as the control exists.
    void ConfigureSafely();
    // Creates the control anew after a change of style.
    void ReplaceInstance();

    platform::SceneObject* InstanceObject() const { return instance_; }

private:
    void SetContainingSceneObjectActive();

    platform::Ref<platform::SceneObject> instance_;
    platform::Vector2 childPivot_{0.5f, 0.5f};
    bool configurationWaits_ = false;
    bool enabledManually_ = true, enabledNonManually_ = true;
};

// Adds typed access to the control. `T` is the class of the component at the root of each style's template.
template <class T>
class EngineUIReplacementV2 : public EngineUIReplacementV2Base {
public:
    // Returns the control, or null if it isn't created yet.
    T* Instance() const { return InstanceObject() ? InstanceObject()->template Get<T>() : nullptr; }
    // Returns the control, which is created if necessary, or null if the style has no template. Don't keep the pointer:
    // a change of style destroys the control.
    T* GetInstanceThinkTwiceBeforeUsing() {
        ProvideInstanceIfNeeded();
        return Instance();
    }
};

} // namespace kt7
