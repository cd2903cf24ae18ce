// Preloaded into the game, this lets each picture of the content take up to a second to open, as on a phone that has
// just been switched on. Files then arrive in another order than usual, which must make no difference.
#define _GNU_SOURCE
#include <dlfcn.h>
#include <stdio.h>
#include <string.h>
#include <unistd.h>

// The same file always takes as long.
static void wait_for(const char* path) {
    const char* name = strstr(path, "/content/pictures/");
    if (!name) return;
    unsigned number = 2166136261u;
    for (; *name; ++name) number = (number ^ (unsigned char)*name) * 16777619u;
    usleep(number % 1000000);
}

FILE* fopen64(const char* path, const char* mode) {
    FILE* (*open)(const char*, const char*) = dlsym(RTLD_NEXT, "fopen64");
    wait_for(path);
    return open(path, mode);
}

FILE* fopen(const char* path, const char* mode) { return fopen64(path, mode); }
