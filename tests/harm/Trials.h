#pragma once
#include <functional>
#include <string>
#include <vector>

// What the tests of this folder share.

struct SampleLevel {
    std::string name, type, file;
};

int GetWideRounds();  // what ORVESSA_HARM asks for; 0 without it, and then only a share of the cases runs
const std::vector<SampleLevel>& GetSampleLevels();
const std::vector<std::string>& GetSampleFiles();  // those worth damaging
std::string ToTestName(const std::string& text);

// In a process of its own, so that a crash, a hang or a huge allocation fails one test and hides no other. The game is
// only ever started there: its threads would not survive the fork.
void RunApart(const std::function<void()>& trial);
