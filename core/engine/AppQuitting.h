#pragma once

namespace kt7 {

// Whether the application is on its way out: then nothing is released one by one any more.
class AppQuitting {
public:
    static bool Get() { return quitting_; }
    static void Set(bool quitting) { quitting_ = quitting; }

private:
    static inline bool quitting_ = false;
};

} // namespace kt7
