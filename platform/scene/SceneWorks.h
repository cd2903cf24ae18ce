#pragma once

#include "platform/maths/Random.h"
#include "platform/scene/Component.h"
#include "platform/scene/HookLists.h"
#include "platform/scene/Routines.h"
#include "platform/scene/Scene.h"
#include "platform/scene/World.h"

#include <array>
#include <functional>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <thread>
#include <vector>

namespace platform {

class SceneObject;
class Transform;

// The next object's id is 1 again.
void CountObjectsAnew();
// Other components have no id. Each class has one more, which tells its usual values: it is made once in a run, when
// content first speaks of the class, and must not change what happens in that world.
Component* MakeCounted(const ComponentType& type);

// What a World does behind its face: the tree's changes, the lives of objects, and who gets which hook.
// Objects are freed in one place, FreeMemory, so plain pointers stay good until the frame has done its work.
class SceneWorks {
public:
    SceneWorks(World& world, int seed);
    ~SceneWorks();

    static SceneWorks& Now();
    static SceneWorks* NowOrNone();
    bool OnMainThread() const { return std::this_thread::get_id() == thread_; }

    // The tree
    SceneObject& Make(std::string name, std::unique_ptr<Transform> transform, Transform* parent);
    SceneObject& Copy(const SceneObject& source, Transform* parent);
    Component& AddComponent(SceneObject& owner, const ComponentType& type);
    // The transform hangs at its new place already.
    void Moved(SceneObject& root, Scene& to);
    void UpdateActivity(SceneObject& object);
    // OnCreated for those that are active for the first time, then OnEnabled.
    void Wake(std::span<Component* const> components);
    void UpdateOn(Component& component);

    // Lives
    void Adopt(Object& made);
    size_t AdoptedCount() const { return adopted_.size(); } // assets made by code that still live
    static void End(Object& object, bool now);
    void RunDestroyHooks();
    void FreeMemory();
    void DestroyEverything();
    void FreeLeftovers();

    // Scenes
    Scene& MakeScene(std::string name, Scene::Uses use, bool ownPhysics);
    void Unload(Scene& scene);

    std::vector<Component*> Find(bool (*fits)(Component&), bool inactiveToo, bool firstOnly) const;
    // Those with a hook, in the order of a step.
    std::vector<Component*> WithHook(HookBits hook) const;

    World& world;
    Random chance;
    Scene* main = nullptr;
    Scene* active = nullptr;
    Scene* kept = nullptr;
    Scene* templates = nullptr;
    SceneObject* templateRoot = nullptr;
    std::vector<std::unique_ptr<Scene>> scenes;
    HookLists hooks;
    Routines routines;
    std::array<std::vector<std::function<void()>>, static_cast<size_t>(FrameStep::Draw) + 1> steps;
    std::vector<Transform*> moved; // of the watched ones
    static inline uint32_t rectVersion = 1;
    bool paused = false;
    bool inFrame = false;

private:
    void Place(SceneObject& made, Transform* parent);
    void Enlist(Component& component);
    void EndComponent(Component& component, bool now);
    void EndTree(SceneObject& root, bool now);
    static void EndPlain(Object& object, bool now);
    void Close(Component& component);
    void RunDestroyHooksNow(Object& ended);
    void RunDestroyHooksBelow(const SceneObject& root);
    void RunDestroyHooksOf(Object& ended);

    std::thread::id thread_ = std::this_thread::get_id();
    std::vector<std::vector<Component*>> byType_; // oldest first; none where one was destroyed
    std::vector<Object*> adopted_;                // made by New
    std::vector<Object*> ended_;                  // wait for their destroy hooks
    std::vector<Object*> dead_;                   // wait to be freed
    std::vector<std::unique_ptr<Scene>> deadScenes_;
    std::set<int> unknown_; // types whose copies were empty
};

} // namespace platform
