#pragma once
#include <string>

class XmlNode;

// Tells whoever edits the game's data what is wrong with a file: a line on the error output, once. From any thread.
// Expected failures, such as a missing optional file, are not reported.
void TellProblem(const std::string& file, const std::string& problem);
void TellProblem(const XmlNode& where, const std::string& problem);  // names its file and line, or its parent's
