#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <vector>

// What the windows of this folder are opened with.
namespace kt7 {

class ContainerBase;
class CreatureCollectionMission;
class CreaturePrototype;
class Decoration;
class DecorationPrototype;
class EditDecorationEncapsulation;
class GameBase;
class Storage;
class StorageItemEncapsulation;

struct StoredDecorationWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    std::shared_ptr<kt7::Storage> Storage;
    Pages<StorageItemEncapsulation> Items;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// A kind; for a collection also its mission
struct CreatureKindWindow {
    ModalWindowTypes Kind;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<CreaturePrototype> Creature;
    CreatureCollectionMission* Mission = nullptr;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct DecorationKindWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationPrototypeInfo;
    std::shared_ptr<DecorationPrototype> Kind;
    std::shared_ptr<kt7::Decoration> Decoration; // of that kind; none: the kind in general
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct DecorationInfoWindow {
    static constexpr auto Type = ModalWindowTypes::DecorationInfoAquarium;
    std::shared_ptr<ContainerBase> Container;
    Pages<EditDecorationEncapsulation> Decorations;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// Choices. The function answers whether the window closes.
struct SelectCreatureKindWindow {
    static constexpr auto Type = ModalWindowTypes::SelectCreaturePrototype;
    std::vector<std::shared_ptr<CreaturePrototype>> Kinds;
    std::shared_ptr<CreaturePrototype> Initial, Exclusion; // may be none
    Func<bool, CreaturePrototype&> OnSelect;
    PlainContent Plain(const IUIContext& uiContext) const;
};

} // namespace kt7
