#pragma once

#include "contracts/windows/ModalWindowTypes.h"

#include <functional>
#include <memory>
#include <vector>

namespace kt7 {
class Aquarium;
class CreatureCollectionMission;
class CreaturePrototype;
class Decoration;
class EditCreatureEncapsulation;
class EditDecorationEncapsulation;
class GameReal;
class Habitat;
class MainMissionTimeBased;
class Nursery;
class Storage;
class StorageItemEncapsulation;
class UIManager;
} // namespace kt7

namespace tests {

// Where windows are asked to open, and what for. All of it belongs to the career.
struct OpenerPlaces {
    std::shared_ptr<kt7::GameReal> Career;
    std::shared_ptr<kt7::CreaturePrototype> Kind;
    kt7::Decoration* Ornament = nullptr;
    kt7::CreatureCollectionMission* Collection = nullptr;
    kt7::MainMissionTimeBased* Mission = nullptr;
    // These may be missing.
    kt7::Aquarium* Tank = nullptr;
    kt7::Habitat* Dive = nullptr;
    kt7::Nursery* Cradle = nullptr;
    kt7::Storage* Shelf = nullptr;
    std::shared_ptr<kt7::EditCreatureEncapsulation> Fish = {};
    std::shared_ptr<kt7::EditDecorationEncapsulation> Stone = {};
    std::shared_ptr<kt7::StorageItemEncapsulation> Stored = {};

    // In one of StartFullCareer, whose first tank is worked on then.
    static OpenerPlaces InFullCareer(kt7::GameReal& career);
};

struct Opener {
    static constexpr auto Same = kt7::ModalWindowTypes(-1);

    const char* Name;
    std::function<void()> Show;
    kt7::ModalWindowTypes Full; // the window in a career that has everything
    bool Once = false;          // asked for again, it is still the only window
    kt7::ModalWindowTypes New = Same, Sandbox = Same;
};

// Each way to open a window. They look at the places whenever they are called.
std::vector<Opener> AllOpeners(kt7::UIManager& ui, const OpenerPlaces& places);

} // namespace tests
