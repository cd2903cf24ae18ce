/*
 * Turns the records of three list windows into plain content by passing their fields to
 * PlainLists.
 */
#include "ui/windows/containers/ContainerRecords.h"

#include "game/containers/habitats/Habitat.h"
#include "game/core/GameBase.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent AquariumListWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Aquariums(*Game, Nurseries, ui);
}

PlainContent HabitatListWindow::Plain(const IUIContext& ui) const {
    auto type = AbstractedType;
    // A type given in the record wins. Otherwise the selected habitat decides, so that the list
    // fits it; with neither, the type stays empty.
    if (!type && InitialSelection)
        type = HabitatTypeExtensions::GetAbstractedType(InitialSelection->HabitatPrototype()->HabitatType());
    PlainContent content = PlainLists::Habitats(*Game, type, ui);
    // Null if no habitat is selected.
    content.StartAt = static_cast<const ContainerBase*>(InitialSelection.get());
    return content;
}

PlainContent SelectContainerWindow::Plain(const IUIContext& ui) const {
    return PlainLists::Containers(*Game, Choice, ui);
}

} // namespace kt7
