#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Register the shapes that mesh recipes of items use by name
void RegisterStoneForms(platform::Content& content);
void RegisterCoralForms(platform::Content& content);
void RegisterPlantForms(platform::Content& content); // moss, leaves, roots
void RegisterThingForms(platform::Content& content); // pots, shells

} // namespace Shoalcore
