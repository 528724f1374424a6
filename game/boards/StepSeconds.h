#pragma once

constexpr float cStepSeconds = 0.01f;  // the time that one Update stands for
