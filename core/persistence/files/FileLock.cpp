#include "core/persistence/files/FileLock.h"

#include "core/persistence/files/FileLayer.h"
#include "core/results/Failures.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace kt7 {

static int OpenLock(const std::string& path) {
    SystemFiles().CreateFolders(FolderOf(path));
    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) ThrowSystemFailure(errno, path);
    return file;
}

FileLock::FileLock(const std::string& path) : file_(OpenLock(path)) {
    while (flock(file_, LOCK_EX) != 0 && errno == EINTR) {
    }
}
FileLock::~FileLock() { close(file_); }

} // namespace kt7
