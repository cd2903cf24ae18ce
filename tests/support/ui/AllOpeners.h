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

// The objects for which windows are opened. All of them belong to `Career`.
struct OpenerPlaces {
    std::shared_ptr<kt7::GameReal> Career;
    std::shared_ptr<kt7::CreaturePrototype> Kind;
    kt7::Decoration* Ornament = nullptr;
    kt7::CreatureCollectionMission* Collection = nullptr;
    kt7::MainMissionTimeBased* Mission = nullptr;
    // The following pointers may be null.
    kt7::Aquarium* Tank = nullptr;
    kt7::Habitat* Dive = nullptr;
    kt7::Nursery* Cradle = nullptr;
    kt7::Storage* Shelf = nullptr;
    std::shared_ptr<kt7::EditCreatureEncapsulation> Fish = {};
    std::shared_ptr<kt7::EditDecorationEncapsulation> Stone = {};
    std::shared_ptr<kt7::StorageItemEncapsulation> Stored = {}, StoredStone = {};

    // Returns the objects of a career that StartFullCareer has created. Makes its first tank the current one.
    static OpenerPlaces InFullCareer(kt7::GameReal& career);
};

// A function of the UI that opens a window, and the windows that it opens in different games.
struct Opener {
    static constexpr auto Same = kt7::ModalWindowTypes(-1);

    const char* Name;
    std::function<void()> Show;
    kt7::ModalWindowTypes Full; // the window that opens in a career that has everything
    bool Once = false;          // when it is called twice, there is still only one window
    // The windows that open instead in a new career and in a sandbox; `Same` means the same as `Full`.
    kt7::ModalWindowTypes New = Same, Sandbox = Same;
};

// Returns all functions that open a window. They read `places` when they are called, so it must live as long.
std::vector<Opener> AllOpeners(kt7::UIManager& ui, const OpenerPlaces& places);

} // namespace tests
