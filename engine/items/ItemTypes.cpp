/*
 * Registers the item records, the forms of stones, corals, plants and things, and the decoration
 * library with the content, then adds the check that reads such records.
 */
#include "engine/items/ItemTypes.h"

#include "engine/items/ItemCheck.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/forms/ItemForms.h"
#include "engine/items/records/ItemRecords.h"
#include "platform/content/Content.h"

namespace Shoalcore {

void RegisterItemTypes(platform::Content& content) {
    RegisterItemRecords(content);
    RegisterStoneForms(content);
    RegisterCoralForms(content);
    RegisterPlantForms(content);
    RegisterThingForms(content);
    content.AddType<DecorationLibrary>();
    AddItemCheck(content);
}

} // namespace Shoalcore
