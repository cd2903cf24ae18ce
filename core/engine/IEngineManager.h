#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/MaximumFramerateOptions.h"
#include "core/enums/SystemFolders.h"
#include "core/managers/IInjectable.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform {
class Object;
class Routine;
class RoutineHandle;
class SceneObject;
class Transform;
} // namespace platform

namespace kt7 {

template <class T>
class QueryOnceInChildrenHelper;
template <class T>
class IObservableObject;

// What every layer may ask of the engine. Main thread.
class IEngineAllManager {
public:
    virtual ~IEngineAllManager() = default;

    // None and destroyed objects are ignored by all three.
    virtual void DestroySceneObject(platform::SceneObject* anObject) = 0;
    virtual void DestroyEngineObject(platform::Object* anObject) = 0;
    virtual void DestroyEngineObjectImmediate(platform::Object* anObject) = 0;

    virtual void CollectGarbage() = 0;
    virtual void UnloadUnunsedAssets() = 0;
    virtual void FreeMemory(bool collectGarbage, bool unloadUsedAssets) = 0;
    // Run around the clean-up when memory is short.
    virtual void RegisterLowMemoryHandlers(Action<> actionPreUnload, Action<> actionPostUnload) = 0;
    virtual void UnregisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) = 0;

    virtual void SetMaximumFrameRate(MaximumFramerateOptions maximumFramerateOption) = 0;
    virtual std::string PasteFromClipboard() = 0;
    // Such as "de-DE".
    virtual std::string GetSystemLanguage() = 0;
    virtual void OpenUrl(const std::string& url) = 0;
    virtual IObservableObject<bool>& IsOnline() = 0;
};

// The side that the UI sees.
class IEngineUIManager : public virtual IEngineAllManager {
public:
    virtual void RemoveAllChildren(platform::Transform& transform) = 0;
    virtual void CopyToClipboard(const std::string& text) = 0;
    virtual void OpenEMail(const std::string& receiver, const std::string& subject, const std::string& body) = 0;
    virtual std::string AppVersion() = 0;

    // The first component of that type on an object of that name: the given one or one below it, inactive ones
    // included. The caller includes the scene object's header.
    template <class T, class TSceneObject>
    T* GetComponentInChildrenWithName(const TSceneObject& sceneObject, std::string_view name) const {
        return sceneObject.template GetInChildren<T>(name);
    }
    // Looks for the component when it is first read. The caller includes QueryOnceInChildrenHelper.h.
    template <class T, class TSceneObject>
    QueryOnceInChildrenHelper<T> GetQueryOnceInChildrenHelper(TSceneObject& sceneObject) const {
        return QueryOnceInChildrenHelper<T>(sceneObject);
    }
    template <class T, class TSceneObject>
    std::vector<T*> GetComponentsInChildrenWithName(const TSceneObject& sceneObject, std::string_view name) const {
        std::vector<T*> found = sceneObject.template GetAllInChildren<T>();
        std::erase_if(found, [name](T* component) { return component->Owner().Name() != name; });
        return found;
    }
};

// The side that everything else sees.
class IEngineNonUIManager : public virtual IEngineAllManager {
public:
    virtual bool RunInBackground() const = 0;
    virtual void SetRunInBackground(bool runInBackground) = 0;
    // Empty for None. From any thread.
    virtual std::string GetSystemFolder(SystemFolders folder) = 0;
    virtual void QuitApp() = 0;

    // Handles the link with which the application was opened, if there was one.
    virtual void HandleDeepLinkNow() = 0;
    virtual void RegisterDeepLinkHandler(Action<std::string> handler) = 0;
    virtual void DeregisterDeepLinkHandler(const Action<std::string>& handler) = 0;

    // Once a frame, in the order of registration.
    virtual void RegisterUpdateHandler(Action<> handler) = 0;
    virtual void DeregisterUpdateHandler(const Action<>& handler) = 0;
    // Once a frame, after all update handlers and components.
    virtual void RegisterLateUpdateHandler(Action<> handler) = 0;
    virtual void DeregisterLateUpdateHandler(const Action<>& handler) = 0;
    // Told true when the application goes to the background, false when it comes back.
    virtual void RegisterApplicationPauseHandler(Action<bool> handler) = 0;
    virtual void DeregisterApplicationPauseHandler(const Action<bool>& handler) = 0;

    virtual void SetKeepScreenOn(bool keepOn) = 0;
    // A routine that belongs to nobody else.
    virtual platform::RoutineHandle StartRoutine(platform::Routine routine) = 0;
};

class IEngineManager : public IManager, public virtual IEngineNonUIManager, public virtual IEngineUIManager {};

class IEngineManagerSettings : public IManagerSettings {
public:
    virtual MaximumFramerateOptions MaximumFramerateFallback() const = 0;
    virtual MaximumFramerateOptions MaximumFramerateUIOnlyFallback() const = 0;
};

} // namespace kt7
