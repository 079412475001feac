#pragma once

#include <pthread.h>
#include <sys/resource.h>

#include <csignal>
#include <cstddef>
#include <filesystem>
#include <string>
#include <utility>

namespace Ashvane::Engine {

// While it exists, the system refuses to start threads.
class NoThreadLeft {
public:
    NoThreadLeft() {
        constexpr std::size_t TooLarge = std::size_t(1) << 46;
        pthread_getattr_default_np(&m_Usual);
        pthread_attr_t huge = m_Usual;
        pthread_attr_setstacksize(&huge, TooLarge);
        pthread_setattr_default_np(&huge);
    }
    ~NoThreadLeft() { pthread_setattr_default_np(&m_Usual); }
    NoThreadLeft(const NoThreadLeft&) = delete;
    NoThreadLeft& operator=(const NoThreadLeft&) = delete;

private:
    pthread_attr_t m_Usual;
};

// While it exists, this process can't write to files, as on a full disk.
class NoDiskSpaceLeft {
public:
    NoDiskSpaceLeft() {
        getrlimit(RLIMIT_FSIZE, &m_Usual);
        const rlimit none{0, m_Usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~NoDiskSpaceLeft() {
        setrlimit(RLIMIT_FSIZE, &m_Usual);
        std::signal(SIGXFSZ, m_Before);
    }
    NoDiskSpaceLeft(const NoDiskSpaceLeft&) = delete;
    NoDiskSpaceLeft& operator=(const NoDiskSpaceLeft&) = delete;

private:
    rlimit m_Usual{};
    void (*m_Before)(int) = std::signal(SIGXFSZ, SIG_IGN);  // writes then fail with an error of their own
};

// While it exists, the file can't be read, by root neither: a link to itself stands in its place.
class UnreadableFile {
public:
    explicit UnreadableFile(std::string path) : m_Path(std::move(path)) {
        std::filesystem::rename(m_Path, m_Path + " (away)");
        std::filesystem::create_symlink(m_Path, m_Path);
    }
    ~UnreadableFile() {
        // A file that was written over the link stays, so that the test sees it.
        if (std::filesystem::is_symlink(m_Path)) std::filesystem::rename(m_Path + " (away)", m_Path);
    }
    UnreadableFile(const UnreadableFile&) = delete;
    UnreadableFile& operator=(const UnreadableFile&) = delete;

private:
    std::string m_Path;
};

}  // namespace Ashvane::Engine
