#pragma once

#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields; // which derived classes describe
}

namespace kt7 {

// The life of all scene components of the game: one hook for each moment, DestroyInternal exactly once.
class ComponentExtensionBaseAbstractNoInjection : public platform::Component {
public:
    ~ComponentExtensionBaseAbstractNoInjection() override;

    void OnCreated() override;
    void OnStart() final;
    void OnEnabled() final;
    void OnDisabled() final;
    void OnAppQuit() final;
    void OnDestroyed() final;

protected:
    // Whether StartInternal had its turn. Only ExecuteNowOrAfterStarted asks.
    bool HasStarted() const { return started_; }

    virtual void AwakeInternal() = 0;
    virtual void StartInternal() = 0;
    // The first time comes before the start.
    virtual void EnableInternal(bool started) = 0;
    virtual void DisableInternal() = 0;
    // At the end of the component or of the application, whichever comes first.
    virtual void DestroyInternal() = 0;

private:
    void DestroyOnce();

    bool started_ = false;
    bool destroyCalled_ = false;
};

// For components outside the UI: a subclass overrides the hooks that it needs.
class ComponentExtensionBaseNoInjection : public ComponentExtensionBaseAbstractNoInjection {
protected:
    void AwakeInternal() override {}
    void StartInternal() override {}
    void EnableInternal(bool started) override {}
    void DisableInternal() override {}
    void DestroyInternal() override {}
};

} // namespace kt7
