#pragma once

// What the build tells the program of itself.
namespace platform::Build {

extern const char* const Version;
extern const char* const WayToContent; // from the folder of the installed program

} // namespace platform::Build
