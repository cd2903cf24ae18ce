#pragma once

namespace platform {

// From now on, keeps freed memory for the program's next use. Software rendering frees and allocates tens of megabytes
// in each frame; getting them anew from the system would take most of the frame. Without glibc, both functions
// of this file do nothing.
void KeepFreedMemory();

// Returns unused memory to the system. Call it after work that needed much, such as loading a scene.
void GiveBackFreedMemory();

} // namespace platform
