#pragma once

// For loops over pixels: the compiler makes a version for each width of the machine's registers, and the widest one
// that this machine has runs. The loop is written plainly, one pixel at a time, best without branches. It must not
// multiply and add fractions: their last bit would depend on the machine.
namespace platform {

#if defined(__x86_64__)
template <class Loop>
__attribute__((target("avx512f,avx512bw,avx512dq,avx512vl"), flatten)) void RunIn512Bits(Loop loop) {
    loop();
}

template <class Loop> __attribute__((target("avx2"), flatten)) void RunIn256Bits(Loop loop) { loop(); }
#endif

template <class Loop> void RunWide(Loop loop) {
#if defined(__x86_64__)
    if (__builtin_cpu_supports("avx512bw") && __builtin_cpu_supports("avx512dq") && __builtin_cpu_supports("avx512vl"))
        return RunIn512Bits(loop);
    if (__builtin_cpu_supports("avx2")) return RunIn256Bits(loop);
#endif
    loop();
}

}

// Marks the loop after it: target and source do not overlap.
#if defined(__clang__)
#define NO_OVERLAP _Pragma("clang loop vectorize(assume_safety)")
#else
#define NO_OVERLAP _Pragma("GCC ivdep")
#endif
