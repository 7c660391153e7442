// As long as it lives, no file of this process grows beyond that size.
#pragma once

#include <sys/resource.h>

#include <csignal>
#include <cstddef>

namespace corvanth {

class FullDisk {
public:
    explicit FullDisk(std::size_t mostBytes = 0) {
        getrlimit(RLIMIT_FSIZE, &_before);
        const rlimit full{mostBytes, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
        _isFull = true;
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, _handler);
        _isFull = false;
    }
    static bool isFull() { return _isFull; }
    FullDisk(const FullDisk&) = delete;

private:
    static inline bool _isFull = false;
    rlimit _before{};
    void (*_handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

}  // namespace corvanth
