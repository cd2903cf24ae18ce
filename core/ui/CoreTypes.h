#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Registers the UI components of this layer, so that templates can contain them.
void RegisterCoreTypes(platform::Content& content);

} // namespace kt7
