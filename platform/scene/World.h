#pragma once

#include "platform/scene/Component.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Content;
class Random;
class Scene;
class SceneObject;
class SceneWorks;
class Transform;

struct WorldSettings {
    int Seed = 0;                        // of World::Chance
    std::filesystem::path ContentFolder; // none: that of the program
    int LoadThreads = 0;                 // 0: everything loads in the frame, in the order of the requests
};

// The times of the present frame.
struct Clock {
    // Sum of all FrameSeconds. Stands still while the program is in the background.
    double Seconds() const { return seconds_; }
    // Sum of all real time, for input and time-outs.
    double RealSeconds() const { return realSeconds_; }
    float FrameSeconds() const { return frameSeconds_; } // 0.0001 to 0.1
    static constexpr float StepSeconds() { return 0.02f; }
    // How far the picture lies between the last two physics steps, 0 to 1.
    float StepFraction() const { return stepFraction_; }
    int FrameNumber() const { return frameNumber_; } // from 1
    // Milliseconds of a steady clock, wrapping in 32 bits. From any thread.
    static int32_t TickMs();

private:
    friend class World;
    double seconds_ = 0, realSeconds_ = 0;
    float frameSeconds_ = 1.0f / 60, stepFraction_ = 0;
    int frameNumber_ = 0;
    int64_t physicsNanoseconds_ = 0; // not yet stepped
};

// Where packages join the frame, in its order. Components get OnPhysicsStep before PushPoses, OnFrame before Tweens,
// OnLateFrame before Layout. Destroyed objects are freed between Layout and Release.
enum class FrameStep {
    Devices,
    Loads,
    Pointers,
    BeforePhysics, // once per frame, also when it has no physics step
    PushPoses,     // this and the next three: for each physics step
    Solve,
    PullPoses,
    Contacts,
    AfterPhysics, // once per frame
    Tweens,
    Layout,
    Release, // assets that nobody needs any more
    Effects,
    Draw,
};

// Everything alive. One at a time; every test makes its own.
class World {
public:
    explicit World(const WorldSettings& settings = {});
    World(const World&) = delete;
    World& operator=(const World&) = delete;
    ~World();

    static World& Now();
    static bool Exists();

    // Runs one frame. The host passes the real time since the last one, a test what it likes.
    void Frame(double seconds);

    const WorldSettings& Settings() const { return settings_; }
    const Clock& Time() const { return clock_; }
    // The shared generator. Its sequence is content wherever it is seeded: the engine layer never draws from it.
    Random& Chance();
    Content& Files();

    Scene& Main();
    Scene& ActiveScene();
    Scene& CreateScene(std::string name, bool ownPhysics = false);
    // Parent of the trees that are only there to be copied: never active, found by no look-up of the world.
    SceneObject& Templates();

    // The oldest one.
    template <class T>
    T* FindFirst(bool inactiveToo = false);
    // The oldest first.
    template <class T>
    std::vector<T*> FindAll(bool inactiveToo = false);
    // Like FindFirst, but remembers its find until that is destroyed.
    template <class T>
    T* Single();
    // Rises whenever an object with a rectangle, on itself or below, has got another parent, place among its siblings,
    // activity or component. What only 3D objects do leaves it alone.
    static uint32_t RectTreeVersion();
    // An active object.
    SceneObject* FindByName(std::string_view name);

    // The watched transforms that have changed since the last call. For the physics package alone.
    void TakeMoved(std::vector<Transform*>& into);

    // Each world anew: packages join it by one function, AddPhysics(World&) and the like.
    void AddStep(FrameStep step, std::function<void()> run);
    // What a package keeps per world, made by T(World&) at first use. Ends after all objects, the newest first; its
    // OnWorldEnd, if it has one, runs before: when the scenes are gone, and meshes, textures and the like still there.
    template <class T>
    T& Service();

    void Pause(bool paused);
    // Tells all components, then destroys everything. During a frame it waits for its end. The world's end does it too.
    void Quit();
    bool HasQuit() const { return hasQuit_; }

private:
    friend class SceneWorks;

    struct AnyService {
        virtual ~AnyService();
        virtual void WorldEnds() {}
    };
    template <class T>
    struct ServiceOf : AnyService {
        explicit ServiceOf(World& world) : Value(world) {}
        void WorldEnds() override {
            if constexpr (requires { Value.OnWorldEnd(); }) Value.OnWorldEnd();
        }
        T Value;
    };

    static size_t NextServiceNumber();
    AnyService* FindService(size_t number) const { return number < services_.size() ? services_[number] : nullptr; }
    AnyService& KeepService(size_t number, std::unique_ptr<AnyService> service);
    // All components that `fits` accepts, or the oldest alone.
    std::vector<Component*> Find(bool (*fits)(Component&), bool inactiveToo, bool firstOnly);
    Ref<Component>& SingleOf(size_t number);
    static size_t NextSingleNumber();

    void RunStep(FrameStep step);

    WorldSettings settings_;
    Clock clock_;
    bool hasQuit_ = false;
    bool quitWanted_ = false;
    std::vector<AnyService*> services_; // by number
    std::vector<std::unique_ptr<AnyService>> madeServices_;
    std::vector<Ref<Component>> singles_;
    std::unique_ptr<SceneWorks> works_;
};

template <class T>
T* World::FindFirst(bool inactiveToo) {
    const auto found = Find([](Component& component) { return As<T>(component) != nullptr; }, inactiveToo, true);
    return found.empty() ? nullptr : As<T>(*found.front());
}

template <class T>
std::vector<T*> World::FindAll(bool inactiveToo) {
    std::vector<T*> all;
    for (Component* found : Find([](Component& component) { return As<T>(component) != nullptr; }, inactiveToo, false))
        all.push_back(As<T>(*found));
    return all;
}

template <class T>
T* World::Single() {
    static const size_t number = NextSingleNumber();
    Ref<Component>& known = SingleOf(number);
    if (Component* component = known.Get()) return As<T>(*component);
    const auto found = Find([](Component& component) { return As<T>(component) != nullptr; }, false, true);
    if (found.empty()) return nullptr;
    known = found.front();
    return As<T>(*found.front());
}

template <class T>
T& World::Service() {
    static const size_t number = NextServiceNumber();
    AnyService* service = FindService(number);
    if (!service) service = &KeepService(number, std::make_unique<ServiceOf<T>>(*this));
    return static_cast<ServiceOf<T>*>(service)->Value;
}

} // namespace platform
