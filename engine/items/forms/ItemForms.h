#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// Register shapes that the mesh recipes of items can name.
void RegisterStoneForms(platform::Content& content);
void RegisterCoralForms(platform::Content& content);
void RegisterPlantForms(platform::Content& content); // moss, dry leaves
void RegisterThingForms(platform::Content& content); // pots, shells, sculpted things

} // namespace Shoalcore
