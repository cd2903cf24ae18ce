#pragma once

#include "contracts/game/ILogicGame.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/minigames/MiniGameContainers.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/creatures/BreedLibrary.h"

namespace kt7 {

// Gives the graphics layer access to a game, through the interfaces of the game's objects.
template <class TLogicGame, class TGame>
class LogicGameView : public TLogicGame {
public:
    explicit LogicGameView(TGame& game) : game_(game) {}

    ILogicBreedLibrary& BreedLibrary() override { return game_.BreedLibrary(); }
    ILogicAquariums& Aquariums() override { return game_.Aquariums(); }
    ILogicNurseries& Nurseries() override { return game_.Nurseries(); }
    ILogicHabitats& Habitats() override { return game_.Habitats(); }
    ILogicStorages& Storages() override { return game_.Storages(); }
    ILogicMiniGameContainers& MiniGameContainers() override { return game_.MiniGameContainers(); }
    ILogicContainer* ContainerWorkingOn() override { return game_.ContainerWorkingOn().Get().get(); }
    bool HasReachedLevel(int32_t levelOneBased) override { return game_.HasReachedLevel(levelOneBased); }
    int32_t Level() override { return game_.Level(); }
    ITextureFileSystemStorage& GetStorageTextures() override { return game_.GetStorageTextures(); }
    ITextureFileSystemStorage& GetStorageBackgrounds() override { return game_.GetStorageBackgrounds(); }
    GameEvolutions GameEvolution() override { return game_.GameEvolution(); }

protected:
    TGame& game_;
};

} // namespace kt7
