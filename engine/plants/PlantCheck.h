#pragma once

namespace platform {
class Content;
}

namespace QVPlantEditor {

// Adds a content check that reports plants, stems and leaves that can't grow.
void AddPlantCheck(platform::Content& content);

} // namespace QVPlantEditor
