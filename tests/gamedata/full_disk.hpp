#pragma once
// While one lives, no file takes more than some words. Nothing may be printed meanwhile.
#include <signal.h>
#include <sys/resource.h>

struct FullDisk {
  FullDisk() {
    getrlimit(RLIMIT_FSIZE, &usual_);
    rlimit tight{200, usual_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &tight);
  }
  ~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &usual_);
    signal(SIGXFSZ, handler_);
  }
  FullDisk(const FullDisk&) = delete;

 private:
  rlimit usual_{};
  void (*handler_)(int) = signal(SIGXFSZ, SIG_IGN);
};
