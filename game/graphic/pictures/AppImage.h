#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/DDImage.h"

// A fresh picture from a file, never a shared one. Null for an empty path, and when loading fails, which is reported.
Lumo::Ref<Lumo::DDImage> LoadAppImage(const std::string& path, bool commit);
inline Lumo::Ref<Lumo::DDImage> LoadAppImageDefault(const std::string& path) { return LoadAppImage(path, true); }
Lumo::Ref<Lumo::DDImage> TryAppImage(const std::string& path, bool commit = true);  // for a picture that may be missing
