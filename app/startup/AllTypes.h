#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Registers the records and components of all layers above `platform`, and their content checks.
void RegisterAllTypes(platform::Content& content);

} // namespace kt7
