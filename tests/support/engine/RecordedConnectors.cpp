/*
 * Connects the recording twins with their engine objects and runs the loading functions that tests
 * put in the fields. SetConnected marks the start and the end of a connection. The loading calls
 * of the aquarium and the habitat are noted first and then passed to the test's function, if there
 * is one.
 */
#include "support/engine/RecordedConnectors.h"

#include "engine/contract/animals/ICreature.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IHabitat.h"

#include <utility>

namespace tests {

using namespace Shoalcore;

// When called with null, SetConnected also disconnects the engine object from this twin (but not in RecordedHabitat).

void RecordedCreature::SetConnected(ICreature* creature) {
    // The field changes before the engine object is told, so a call back into SetConnected with
    // null finds no former object and ends there. An object that has meanwhile got another twin is
    // left alone.
    ICreature* former = std::exchange(Creature, creature);
    if (!creature && former && former->gfxCreature() == this) former->SetGfxCreature(nullptr);
}

void RecordedDecoration::SetConnected(IDecoration* decoration) {
    IDecoration* former = std::exchange(Decoration, decoration);
    if (!decoration && former && former->gfxDecoration() == this) former->SetGfxDecoration(nullptr);
}

void RecordedGravel::SetConnected(IGravel* gravel) {
    IGravel* former = std::exchange(Gravel, gravel);
    if (!gravel && former && former->gfxGravel() == this) former->SetGfxGravel(nullptr);
}

void RecordedBackground3D::SetConnected(IBackground3D* background) {
    IBackground3D* former = std::exchange(Background, background);
    if (!background && former && former->gfxBackground() == this) former->SetGfxBackground(nullptr);
}

void RecordedAquarium::SetConnected(IAquarium* aquarium) {
    // Noted before anything else, so repeated calls show up in the record too.
    Note(aquarium ? "Connected" : "Disconnected");
    IAquarium* former = std::exchange(Aquarium, aquarium);
    if (!aquarium && former && former->gfxAquarium() == this) former->SetGfxAquarium(nullptr);
}

IGravel* RecordedAquarium::InitGravel(PendingLoads& loads) {
    Note("InitGravel");
    return MakeGravel ? MakeGravel(loads) : nullptr;
}

void RecordedAquarium::InitDecorations(PendingLoads& loads) {
    Note("InitDecorations");
    if (MakeDecorations) MakeDecorations(loads);
}

IBackground3D* RecordedAquarium::InitBackground3D(PendingLoads& loads) {
    Note("InitBackground3D");
    return MakeBackground ? MakeBackground(loads) : nullptr;
}

platform::Routine RecordedAquarium::CreateCreatures(std::vector<LoadTicket> tickets) {
    Note("CreateCreatures");
    // The tickets are moved on, so the test's function decides when they end.
    if (MakeCreatures) co_await MakeCreatures(std::move(tickets));
}

void RecordedHabitat::SetConnected(IHabitat* habitat) {
    Note(habitat ? "Connected" : "Disconnected");
    Habitat = habitat;
}

platform::Routine RecordedHabitat::CreateCreatures() {
    Note("CreateCreatures");
    // A test's function must call AllCreaturesAdded itself, as this branch does not.
    if (MakeCreatures)
        co_await MakeCreatures();
    else if (Habitat)
        Habitat->AllCreaturesAdded();
}

} // namespace tests
