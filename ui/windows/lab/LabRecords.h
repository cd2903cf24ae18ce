#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "ui/windows/CommonRecords.h"

#include <memory>

// Records with which the windows of this folder are opened.
namespace kt7 {

class GameBase;

using LabWindow = GameWindow<ModalWindowTypes::Lab>;

struct BreedLabWindow {
    static constexpr auto Type = ModalWindowTypes::BreedLab;
    std::shared_ptr<GameBase> Game;
};

} // namespace kt7
