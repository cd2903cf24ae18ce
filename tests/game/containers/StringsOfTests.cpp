#include <string>

// Keeps linkers from taking containers out of the library for the strings that the test framework needs.
// Goes away as soon as all items have their bodies.
template class std::basic_string<char>;
