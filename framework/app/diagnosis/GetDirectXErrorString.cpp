#include "framework/app/basics/Helpers.h"
#include "platform/system/ResultCodes.h"

std::string GetDirectXErrorString(int32_t result) {
#define NAME_OF(name, value) \
    case int32_t(value): return #name;
    switch (result) { ALL_RESULT_CODES(NAME_OF) }
#undef NAME_OF
    return StrFormat("%x", unsigned(result));
}
