#include "core/persistence/files/FileLayer.h"

#include "core/results/Failures.h"
#include "platform/base/Log.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <utility>

namespace kt7 {
namespace {

class OpenFile {
public:
    OpenFile(const std::string& path, int flags) : path_(path), number_(open(path.c_str(), flags | O_CLOEXEC, 0600)) {
        Check(number_);
    }
    ~OpenFile() {
        if (number_ >= 0) close(number_);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    int Number() const { return number_; }
    template <class T>
    T Check(T answer) const {
        if (answer < 0) ThrowSystemFailure(errno, path_);
        return answer;
    }
    void Flush() const { Check(fsync(number_)); }
    void Close() { Check(close(std::exchange(number_, -1))); }

private:
    const std::string& path_;
    int number_;
};

class SystemFileLayer final : public IFileLayer {
public:
    Bytes Read(const std::string& path) override {
        const OpenFile file(path, O_RDONLY);
        struct stat status {};
        file.Check(fstat(file.Number(), &status));
        if (!S_ISREG(status.st_mode)) throw IOException(path + ": not a file");
        Bytes bytes(static_cast<std::size_t>(status.st_size));
        std::size_t done = 0;
        while (done < bytes.size()) {
            const ssize_t got = read(file.Number(), bytes.data() + done, bytes.size() - done);
            if (got < 0 && errno == EINTR) continue;
            if (file.Check(got) == 0) break;
            done += static_cast<std::size_t>(got);
        }
        bytes.resize(done);
        return bytes;
    }

    bool Exists(const std::string& path) override {
        struct stat status {};
        if (stat(path.c_str(), &status) == 0) return S_ISREG(status.st_mode);
        if (errno != ENOENT && errno != ENOTDIR) ThrowSystemFailure(errno, path);
        return false;
    }

    void CreateFolders(const std::string& path) override {
        if (path.empty() || std::filesystem::is_directory(path)) return;
        const std::string parent = FolderOf(path);
        CreateFolders(parent);
        std::filesystem::create_directory(path);
        FlushFolder(parent);
    }

    void Write(const std::string& path, std::span<const uint8_t> bytes) override {
        OpenFile file(path, O_WRONLY | O_CREAT | O_TRUNC);
        while (!bytes.empty()) {
            const ssize_t written = write(file.Number(), bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            bytes = bytes.subspan(static_cast<std::size_t>(file.Check(written)));
        }
        file.Flush();
        file.Close();
    }

    void Rename(const std::string& from, const std::string& to) override {
        if (std::rename(from.c_str(), to.c_str()) != 0) ThrowSystemFailure(errno, from);
    }

    void Remove(const std::string& path) override {
        if (unlink(path.c_str()) != 0 && errno != ENOENT) ThrowSystemFailure(errno, path);
    }

    void FlushFolder(const std::string& path) override {
        const OpenFile folder(path, O_RDONLY | O_DIRECTORY);
        // EINVAL: the file system can't flush folders, as with the shared folders of some virtual machines.
        if (fsync(folder.Number()) != 0 && errno != EINVAL) ThrowSystemFailure(errno, path);
    }
};

} // namespace

IFileLayer::~IFileLayer() = default;

IFileLayer& SystemFiles() {
    static SystemFileLayer files;
    return files;
}

std::string FolderOf(const std::string& path) {
    const std::string folder = std::filesystem::path(path).parent_path().string();
    return folder.empty() ? "." : folder;
}

void RemoveQuietly(IFileLayer& files, const std::string& path) {
    try {
        files.Remove(path);
    } catch (const std::exception& e) {
        platform::Log(platform::LogLevel::Warning, path + " stays: " + e.what());
    }
}

std::string WriteBeside(IFileLayer& files, const std::string& path, std::span<const uint8_t> bytes) {
    const std::string beside = path + ".new";
    files.CreateFolders(FolderOf(path));
    try {
        files.Write(beside, bytes);
    } catch (...) {
        RemoveQuietly(files, beside);
        throw;
    }
    return beside;
}

void ReplaceFile(IFileLayer& files, const std::string& path, std::span<const uint8_t> bytes) {
    const std::string beside = WriteBeside(files, path, bytes);
    try {
        files.Rename(beside, path);
    } catch (...) {
        RemoveQuietly(files, beside);
        throw;
    }
    files.FlushFolder(FolderOf(path));
}

} // namespace kt7
