#pragma once
#include <string>

// Where the time goes between StartProfiling and StopProfiling. Main thread only.
void StartProfiling();
void StopProfiling();
bool IsProfiling();
std::string GetProfileReport();  // of the last stopped run

void AddProfileSample(const char* section, bool begin);  // keeps the pointer until the run stops
void MarkProfileSection(bool enter);                     // counts nesting only; never reported
