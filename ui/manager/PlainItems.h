/*
 * Declares the builders for windows about one thing, each returning a finished PlainContent. Those
 * for creatures, decorations and stored items take shared pointers because their buttons go on
 * using the objects later; the ones for kinds only read, so a reference is enough.
 */
#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <vector>

namespace kt7 {

class ContainerBase;
class CreaturePrototypeEncapsulation;
class DecorationPrototypeEncapsulation;
class EditAquariumEncapsulation;
class EditCreatureEncapsulation;
class EditDecorationEncapsulation;
class IContainerWithCreatures;
class IContainerWithDecorations;
class Storage;
class StorageItemEncapsulation;

// Plain windows of one thing.
namespace PlainItems {

// Those that some containers have: information, skipped time, filters. Empty for all others.
PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, const IUIContext& ui);

// With basicOnly the content has the same facts but a single Okay button.
PlainContent OfCreature(IContainerWithCreatures& container, const std::shared_ptr<EditCreatureEncapsulation>& creature,
                        bool basicOnly, const IUIContext& ui);
PlainContent OfDecoration(IContainerWithDecorations& container,
                          const std::shared_ptr<EditDecorationEncapsulation>& decoration, const IUIContext& ui);
// The storage is shared as well, since the buttons act on it.
PlainContent OfStored(const std::shared_ptr<Storage>& storage, const std::shared_ptr<StorageItemEncapsulation>& item,
                      const IUIContext& ui);

// Kinds
PlainContent OfKind(CreaturePrototypeEncapsulation& kind, const IUIContext& ui);
PlainContent OfKind(DecorationPrototypeEncapsulation& kind, const IUIContext& ui);

} // namespace PlainItems

} // namespace kt7
