/*
 * Declares a window that shows kinds as cards and lets one be picked. The public references are
 * the widgets that Describe lists by name, while list_ runs the cards, the filter and the
 * selection.
 */
#pragma once

#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/kinds/KindRecords.h"

#include <memory>
#include <vector>

namespace kt7 {

class ModalWindowFullscreenCommonUIV2;

// Lets the player choose a kind as a parent in the lab.
class ModalWindowSelectCreaturePrototypeUI final : public ModalWindowUI<SelectCreatureKindWindow> {
public:
    ~ModalWindowSelectCreaturePrototypeUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass;
    static void Describe(platform::Fields<ModalWindowSelectCreaturePrototypeUI>& fields);

protected:
    void Configure() override;
    // Counterpart of the memory that Configure passes to list_.
    void OnClosing() override { list_.Remember(); }

private:
    using Item = SelectCreaturePrototypeEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;

    // Makes new wrappers at each call, so callers must not expect the same pointers twice.
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);

    WindowList<Item> list_;
};

} // namespace kt7
