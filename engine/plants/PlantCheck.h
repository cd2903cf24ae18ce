#pragma once

namespace platform {
class Content;
}

namespace QVPlantEditor {

// Lets the content check look for leaves and stems that can't grow.
void AddPlantCheck(platform::Content& content);

} // namespace QVPlantEditor
