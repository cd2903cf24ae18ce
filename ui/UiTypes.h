#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Makes the components of this layer, the short forms of its views and its mappings known.
void RegisterUiTypes(platform::Content& content);

} // namespace kt7
