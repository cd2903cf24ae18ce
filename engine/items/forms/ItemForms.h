#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Each registers shapes by name, for use in the mesh recipes of items.
void RegisterStoneForms(platform::Content& content);
void RegisterCoralForms(platform::Content& content);
void RegisterPlantForms(platform::Content& content); // moss, leaves, roots
void RegisterThingForms(platform::Content& content); // pots, shells

} // namespace Shoalcore
