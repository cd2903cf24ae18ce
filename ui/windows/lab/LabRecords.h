#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "ui/windows/CommonRecords.h"

#include <memory>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;

using LabWindow = GameWindow<ModalWindowTypes::Lab>;

// Where creatures are changed
struct BreedLabWindow {
    static constexpr auto Type = ModalWindowTypes::BreedLab;
    std::shared_ptr<GameBase> Game;
};

} // namespace kt7
