#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Makes the components of this layer that templates can hold known.
void RegisterCoreTypes(platform::Content& content);

} // namespace kt7
