#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Registers the UI's components, the short forms of its templates and its mappings, so that content can use them.
void RegisterUiTypes(platform::Content& content);

} // namespace kt7
