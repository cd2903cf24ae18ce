#pragma once

#include "core/managers/IInjectable.h"

namespace kt7 {

class Background;
class ContainerBase;
class Creature;
class Decoration;
class Gravel;
class IGame;
class IGameSessionManagerIUIData;
class IGameSessionManagerIVariousLogic;
class Light;
class Scattered;
class WindowsData;
template <class T>
class IListOfCallbacks;

// What the UI knows of the game being played.
class IGameSessionManager : public IManager {
public:
    using IUIData = IGameSessionManagerIUIData;
    using IVariousLogic = IGameSessionManagerIVariousLogic;

    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
    virtual void StopWorkingOnContainer(ContainerBase& container) = 0;
    virtual void WorkOnContainer(ContainerBase& container) = 0;

    virtual IGameSessionManagerIUIData& UIData() = 0;
    virtual IGameSessionManagerIVariousLogic& VariousLogic() = 0;
    virtual WindowsData& WindowData() = 0; // what windows remember while the game is played

    // Listeners for changes to the lists of the container that is shown.
    virtual IListOfCallbacks<Decoration>& ListOfDecorationsCallbacksForCurrentContainer() = 0;
    virtual IListOfCallbacks<Creature>& ListOfCreaturesCallbacksForCurrentContainer() = 0;
    virtual IListOfCallbacks<Background>& ListOfBackgroundsCallbacksForCurrentContainer() = 0;
    virtual IListOfCallbacks<Light>& ListOfLightsCallbacksForCurrentContainer() = 0;
    virtual IListOfCallbacks<Gravel>& ListOfGravelsCallbacksForCurrentContainer() = 0;
    virtual IListOfCallbacks<Scattered>& ListOfScatteredsCallbacksForCurrentContainer() = 0;
};

} // namespace kt7
