#pragma once

// How the calls of a game's life travel: from the game to its collections, from these to every container and item,
// and from each of them to its graphics twin.

namespace kt7 {

class ContainerBase;
class GameBase;
class IMainMission;
class IMission;
class ITimeProgressedGameInfo;

// The life of the game being played. P is what the time step brings along: the game, or for items their container.
template <class P = GameBase>
class ILifeCycleCallbacksGame {
public:
    virtual ~ILifeCycleCallbacksGame() = default;

    virtual void PlayGame() = 0;
    virtual void StopPlayingGame() = 0;
    virtual void InfrequentGameLoop() = 0; // about once a second
    virtual void DestroyGame() = 0;
    virtual void TimeProgressedGame(const ITimeProgressedGameInfo& info, P* parameterOrNull) = 0;
};

// The same on the graphics side of the game.
class ILifeCycleCallbacksGfxGame : public virtual ILifeCycleCallbacksGame<> {
public:
    ~ILifeCycleCallbacksGfxGame() override;
};

// Received by the game for one container.
class ILifeCycleCallbacksWithContainer {
public:
    virtual ~ILifeCycleCallbacksWithContainer();

    virtual void WorkOnContainer(ContainerBase& container) = 0;
    virtual void StopWorkingOnContainer(ContainerBase& container) = 0;
    virtual void DestroyContainer(ContainerBase& container) = 0;
};

// Received by the game for one mission.
class ILifeCycleCallbacksWithMission {
public:
    virtual ~ILifeCycleCallbacksWithMission();

    virtual void PlayMission(IMainMission& mission) = 0;
    virtual void StopPlayingMission(IMainMission& mission) = 0;
    virtual void DestroyMission(IMission& mission) = 0;
};

// The container that holds the object becomes the one shown, stops being it, or is destroyed.
class ILifeCycleCallbacksContainer {
public:
    virtual ~ILifeCycleCallbacksContainer();

    virtual void WorkOnContainer() = 0;
    virtual void StopWorkingOnContainer() = 0;
    virtual void DestroyContainer() = 0;
};

// The item itself is worked on, no longer worked on, or destroyed.
class ILifeCycleCallbacksItem {
public:
    virtual ~ILifeCycleCallbacksItem();

    virtual void WorkOnItem() = 0;
    virtual void StopWorkingOnItem() = 0;
    virtual void DestroyItem() = 0;
};

// The twin of a container is shown, hidden, or destroyed. Stop and destroy may come twice, without a start, and in
// either order.
class ILifeCycleCallbacksGfxContainer {
public:
    virtual ~ILifeCycleCallbacksGfxContainer();

    virtual void WorkOnContainer() = 0;
    virtual void StopWorkingOnContainerOrPlayingGame() = 0;
    virtual void DestroyContainerOrGame() = 0;
};

// The same for the twin of an item.
class ILifeCycleCallbacksGfxItem {
public:
    virtual ~ILifeCycleCallbacksGfxItem();

    virtual void WorkOnItemContainer() = 0;
    virtual void StopWorkingOnItemContainerOrPlayingGame() = 0;
    virtual void DestroyItemOrContainerOrGame() = 0;
};

} // namespace kt7
