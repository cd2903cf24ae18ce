#pragma once

// Where memory stays that is no longer in use.
namespace platform {

// With the program, for its next use. Software drawing takes and gives back tens of megabytes in each frame, and each
// picture that loads a few. If the C library handed them to the system each time, fetching them again would take most
// of the frame and half of the load.
void KeepFreedMemory();

// Once, to the system: after something large, such as a place that has loaded.
void GiveBackFreedMemory();

} // namespace platform
