#pragma once
#include <malloc.h>

/// What the process has allocated just now. The address sanitizer has an allocator of its own.
#if __has_feature(address_sanitizer)
extern "C" size_t __sanitizer_get_current_allocated_bytes();
inline size_t BytesInUse() { return __sanitizer_get_current_allocated_bytes(); }
#else
inline size_t BytesInUse() { return mallinfo2().uordblks; }
#endif
