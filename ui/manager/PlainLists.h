#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "ui/windows/PlainWindow.h"

#include <memory>

namespace kt7 {

class ContainerBase;
class EditAquariumEncapsulation;
class EditCreatureEncapsulation;
class EditDecorationEncapsulation;
class EditNurseryEncapsulation;
class GameBase;
class GameReal;
class IContainerWithCreatures;
class IContainerWithDecorations;
class MainMissionEncapsulation;
struct SelectAquariumOrHabitat;

// What plain windows show of the game: a button for each entry.
namespace PlainLists {

// All windows that show or sell what stands in one container.
PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, int32_t index, const IUIContext& ui);
PlainContent OfCreature(IContainerWithCreatures& container, const std::shared_ptr<EditCreatureEncapsulation>& creature,
                        const IUIContext& ui);
PlainContent OfDecoration(IContainerWithDecorations& container,
                          const std::shared_ptr<EditDecorationEncapsulation>& decoration, const IUIContext& ui);

PlainContent NewAquariums(GameBase& game, const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought,
                          const IUIContext& ui);
PlainContent NewNurseries(GameBase& game, const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought,
                          const IUIContext& ui);
PlainContent Containers(GameBase& game, const SelectAquariumOrHabitat& choice, const IUIContext& ui);

PlainContent Skills(GameReal& game, const IUIContext& ui);
PlainContent Missions(GameReal& game, const IUIContext& ui); // the dives, and what today asks for
PlainContent Achievements(GameReal& game, const IUIContext& ui);
PlainContent StartOfMission(const std::shared_ptr<MainMissionEncapsulation>& mission, bool isRunning,
                            const IUIContext& ui);
// Books the run once it is seen. Going on costs money; leaving ends the mission.
PlainContent EndOfMission(const std::shared_ptr<MainMissionEncapsulation>& mission, const IUIContext& ui);

} // namespace PlainLists

} // namespace kt7
