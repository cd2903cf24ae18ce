#pragma once

#include <pthread.h>

#include <cstddef>

namespace tests {

// No thread can start while this exists, as on a phone that is short of memory: none gets such a large stack.
class NoThreads {
public:
    NoThreads() {
        pthread_attr_t huge;
        pthread_getattr_default_np(&usual_);
        pthread_attr_init(&huge);
        pthread_attr_setstacksize(&huge, size_t{1} << 47);
        pthread_setattr_default_np(&huge);
        pthread_attr_destroy(&huge);
    }
    ~NoThreads() {
        pthread_setattr_default_np(&usual_);
        pthread_attr_destroy(&usual_);
    }

private:
    pthread_attr_t usual_;
};

} // namespace tests
