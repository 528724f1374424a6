#include "framework/app/basics/Ratio.h"

void Ratio::Set(int newNum, int newDen) {
    long a = newNum, b = newDen;
    while (b != 0) {
        long rest = a % b;
        a = b;
        b = rest;
    }
    num = a ? int(newNum / a) : 0;
    den = a ? int(newDen / a) : 0;
}
