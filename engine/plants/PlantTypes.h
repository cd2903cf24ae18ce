/*
 * Lets callers register the plant types with a Content without including its header.
 */
#pragma once

namespace platform {
class Content;
}

namespace QVPlantEditor {

void RegisterPlantTypes(platform::Content& content);

} // namespace QVPlantEditor
