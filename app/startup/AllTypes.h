#pragma once

namespace platform {
class Content;
}

namespace kt7 {

// Makes the records and components of all layers known, and the checks of content that go with them.
void RegisterAllTypes(platform::Content& content);

} // namespace kt7
