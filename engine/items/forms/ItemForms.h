#pragma once

namespace platform {
class Content;
}

namespace Shoalcore {

// The forms that recipes of this package name
void RegisterStoneForms(platform::Content& content);
void RegisterCoralForms(platform::Content& content);
void RegisterPlantForms(platform::Content& content); // moss, leaves, roots
void RegisterThingForms(platform::Content& content); // pots, shells

} // namespace Shoalcore
