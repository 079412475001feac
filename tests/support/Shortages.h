#pragma once

#include <pthread.h>
#include <sys/resource.h>

#include <cstddef>

namespace Ashvane::Engine {

// While one of these exists, the system refuses to start threads, or to open files.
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

class NoFileLeft {
public:
    NoFileLeft() {
        getrlimit(RLIMIT_NOFILE, &m_Usual);
        const rlimit none{0, m_Usual.rlim_max};
        setrlimit(RLIMIT_NOFILE, &none);
    }
    ~NoFileLeft() { setrlimit(RLIMIT_NOFILE, &m_Usual); }
    NoFileLeft(const NoFileLeft&) = delete;
    NoFileLeft& operator=(const NoFileLeft&) = delete;

private:
    rlimit m_Usual{};
};

}  // namespace Ashvane::Engine
